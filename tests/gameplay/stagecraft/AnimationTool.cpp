#include "gameplay/stagecraft/AnimationTool.h"

#include "gameplay/Tally.h"
#include "stage/Character.h"
#include "stage/PropsFixture.h"

namespace {

class AnimationToolTest : public StageObjectTest {
 protected:
  AnimationToolTest() {
    for (const char* name : {"Otter", "Crab", "Toad", "Mirror"}) stage->Object().AddChild(name).Add<Character>();
    stage->myPlayer = stage->Object().Child("Otter")->Get<Character>();
    stage->opPlayer = stage->Object().Child("Crab")->Get<Character>();
    stage->girlFriendPlayer = stage->Object().Child("Toad")->Get<Character>();
    view->baseCameraSize = 5;
    view->baseMapScale = 1;
    tally->score = 1001;
  }

  // Runs a command in the same way as the animations of a stage do.
  void Call(const std::string& command) {
    SceneObject& prop = stage->Object().AddChild("Prop");
    prop.Add<AnimationTool>();
    const auto reader = MakeReader(prop, "test");
    const Json call = Json::Parse("[" + command + "]");
    FindCall(prop, "AnimationTool." + call[size_t{0}].AsText(), call[1], *reader).Run();
    prop.DestroyNow();
  }

  static std::string NameOf(const Ref<Character>& character) { return character ? character->Object().name : "nobody"; }
  std::string State() const {
    const MapData& map = *stage;
    return fmt::format("score {} health {} {}:{} looks at {} camera {:.4g} stage {:.4g}{}", tally->score,
                       health->currentHealth, NameOf(map.myPlayer), NameOf(map.opPlayer), NameOf(view->focusedCharacter),
                       view->mainCamera->size, map.Object().scale.x, HasTweens(map.Object()) ? " shaking" : "");
  }

  Ref<StageCamera> view = StageCamera::ins;
  Ref<Tally> tally = scene.Add<Tally>();
  Ref<HealthBar> health = HealthBar::ins;
};

struct Case {
  const char* command;
  const char* expected;
  int errors = 0;
  bool isSwapped = false;
};

const Case CASES[] = {
    {R"("AddGameScore", 500)", "score 500"},
    {R"("AddGameScore", 1.5)", "score 1501"},
    {R"("AddGameScore", "x2")", "score 2002"},
    {R"("AddGameScore", 1e30)", "score 2147483520"},
    {R"("AddGameScore", "xyz")", "score 1001", 1},
    {R"("ChangeMainPlayerHealth", 2)", "health 19"},
    {R"("ChangeMainPlayerHealth", -2.5)", "health 10"},
    {R"("ChangeBfHealth", 2)", "health 19"},
    {R"("ChangeBfHealth", 2)", "health 11", 0, true},
    {R"("ChangeMyPlayerInMap", "Mirror")", "Mirror:Crab"},
    {R"("ChangeMyPlayerInMap", "../Mirror")", "Mirror:Crab"},
    {R"("ChangeMyPlayerInMap", "Mirror")", "Otter:Mirror", 0, true},
    {R"("ChangeOpPlayerInMap", "Mirror")", "Otter:Mirror"},
    {R"("ChangeOpPlayerInMap", "Nobody")", "Otter:Crab"},
    {R"("FocusCharacter", 0)", "looks at Toad"},
    {R"("FocusCharacter", 1)", "looks at Otter"},
    {R"("FocusCharacter", 1)", "looks at Crab", 0, true},
    {R"("FocusCharacter", -1)", "looks at Crab"},
    {R"("SetCameraZoom", "0.25:0:9")", "camera 4 "},
    {R"("SetCameraZoom", "0.25")", "camera 5 ", 1},
    {R"("SetMapZoom", "0.5:0")", "stage 1.5"},
    {R"("SetMapZoom", "a lot:0")", "stage 1", 1},
    {R"("ScreenShakePosition", "0.5,1:0,0")", "shaking"},
    {R"("ScreenShakePosition", "0.5,1")", "stage 1", 1},
    {R"("ScreenShakeRotation", "0.5,1:now")", "shaking", 1},
    {R"("ShowTextGameController", 9)", "score 1001"},
    {R"("SetPlayerHealth2", 0)", "score 1001"},
    {R"("ChangeTapArea", null)", "score 1001"},
    {R"("MappingNote", null)", "score 1001"},
};

class AnimationToolCase : public AnimationToolTest, public testing::WithParamInterface<Case> {};

TEST_P(AnimationToolCase, CommandChangesSongAndDoesNothingWithoutOne) {
  const auto& [command, expected, errors, isSwapped] = GetParam();
  Session().isSwapCharacter = isSwapped;
  const std::string before = State();
  Tally::ins = nullptr;
  HealthBar::ins = nullptr;
  StageCamera::ins = nullptr;
  MapData::ins = nullptr;
  Call(command);
  EXPECT_EQ(State(), before) << command << " without a song";
  TakeErrors();

  Tally::ins = tally;
  HealthBar::ins = health;
  StageCamera::ins = view;
  MapData::ins = stage;
  Call(command);
  EXPECT_NE(State().find(expected), std::string::npos) << command << ": " << State();
  EXPECT_EQ(std::ssize(TakeErrors()), errors) << command;
}
INSTANTIATE_TEST_SUITE_P(Commands, AnimationToolCase, testing::ValuesIn(CASES));

TEST_F(AnimationToolTest, SongListIsOnlyChangedInStoryMode) {
  const std::string all = Names(Session().listSong);
  Call(R"("ChangeListSongWeekStoryMode", "all:c,a")");
  EXPECT_EQ(Names(Session().listSong), all);
  Session().SetGameMode(GameMode::StoryMode);
  Call(R"("ChangeListSongWeekStoryMode", "all:c,a")");
  EXPECT_EQ(Names(Session().listSong), "c1 a0");
  EXPECT_TRUE(Session().needUpdateListSong);
}

}  // namespace

#include "gameplay/stagecraft/AnimationTool.h"

#include "audio/MusicController.h"
#include "stage/Character.h"
#include "stage/PropsFixture.h"

namespace {

class AnimationToolTest : public PropsTest {
 protected:
  AnimationToolTest() {
    SceneObject& stage = song->mapData->Object();
    for (const char* name : {"Otter", "Crab", "Toad", "Mirror"}) stage.AddChild(name).Add<Character>();
    song->mapData->myPlayer = stage.Child("Otter")->Get<Character>();
    song->mapData->opPlayer = stage.Child("Crab")->Get<Character>();
    song->mapData->girlFriendPlayer = stage.Child("Toad")->Get<Character>();
    song->musicController = stage.Add<MusicController>();
    song->musicController->musicPlayer = stage.Add<MusicPlayer>();
    song->stageCamera->mapData = song->mapData;
    song->stageCamera->baseCameraSize = 5;
    song->stageCamera->baseMapScale = 1;
    song->score = 1001;
  }

  // As an animation would.
  void Call(const std::string& command) {
    SceneObject& prop = song->mapData->Object().AddChild("Prop");
    prop.Add<AnimationTool>();
    const auto reader = ReaderFor(prop, "test");
    const Json call = Json::Parse("[" + command + "]");
    FindCall(prop, "AnimationTool." + call[size_t{0}].AsText(), call[1], *reader).Run();
    prop.DestroyNow();
  }

  static std::string NameOf(const Ref<Character>& character) { return character ? character->Object().name : "nobody"; }
  std::string State() const {
    const MapData& map = *song->mapData;
    return fmt::format("score {} health {} {}:{} looks at {} camera {:.4g} stage {:.4g}{}", song->score,
                       song->healthBar->currentHealth, NameOf(map.myPlayer), NameOf(map.opPlayer),
                       NameOf(song->stageCamera->focusedCharacter), song->stageCamera->mainCamera->size,
                       map.Object().scale.x, HasTweens(map.Object()) ? " shaking" : "");
  }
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

TEST_P(AnimationToolCase, ACommandDoesWhatItSaysOrNothing) {
  const auto& [command, expected, errors, isSwapped] = GetParam();
  Session().isSwapCharacter = isSwapped;
  const std::string before = State();
  GameController::THIS = nullptr;
  StageCamera::ins = nullptr;
  Call(command);
  EXPECT_EQ(State(), before) << command << " without a song";
  TakeErrors();

  GameController::THIS = song.get();
  StageCamera::ins = song->stageCamera;
  Call(command);
  EXPECT_NE(State().find(expected), std::string::npos) << command << ": " << State();
  EXPECT_EQ(std::ssize(TakeErrors()), errors) << command;
}
INSTANTIATE_TEST_SUITE_P(Commands, AnimationToolCase, testing::ValuesIn(CASES));

TEST_F(AnimationToolTest, OnlyAStoryChangesItsWeek) {
  const std::string all = Names(Session().listSong);
  Call(R"("ChangeListSongWeekStoryMode", "all:c,a")");
  EXPECT_EQ(Names(Session().listSong), all);
  Session().SetGameMode(GameMode::StoryMode);
  Call(R"("ChangeListSongWeekStoryMode", "all:c,a")");
  EXPECT_EQ(Names(Session().listSong), "c1 a0");
  EXPECT_TRUE(Session().needUpdateListSong);
}

}  // namespace

// What further ways to play ask of the running song: no board, two boards, a stage and a song clock of their own.
#include <gmock/gmock.h>

#include "GameFixture.h"
#include "hud/GameUI.h"
#include "stage/StageShows.h"

using testing::ElementsAre;

namespace {

// Runs with the frames, in silence, until a second after the last note.
struct SilentClock : MusicController {
  float time = 0;
  bool isRunning = false;

  void LoadMusic(const SongPtr&) override {
    canStartGame = canGenerateNextNote = true;
    onReady.Raise(1);
  }
  void PlayMusic() override { isRunning = true; }
  void PauseMusic() override { isRunning = false; }
  void RunUp(float seconds) override { time -= seconds; }
  void SetTimePlayMusic(float newTime) override { time = newTime; }
  float GetCurrentTimePlay() override { return time; }
  bool CheckEndSong() override { return time > levelData->segments.back().notes.back().front().startTime + 1; }
  void OnUpdate() override {
    if (isRunning) time += engine->clock.delta;
  }
  static void Describe(Type<SilentClock>& type) { type.Base<MusicController>(); }
};
REGISTER_TYPE(SilentClock);

// Writes down what it is asked to do in its own way.
struct ModeController : GameController {
  std::vector<std::string> asked;

  void Write(const std::string& what, const Board& board) {
    asked.push_back(what + (&board == boards.front().get() ? " below" : " above"));
  }
  void PrepareMode() override { asked.push_back(isReadyToPlay ? "too late" : "prepare"); }
  void HandleTouchSuccessNote(BoxBase& box) override { Write("hit", *box.board); }
  void HandleMissNote(BoxBase& box) override { Write("missed", *box.board); }
  void MissPressButton(int, const Board& board) override { Write("wrong", board); }
  void ShowResult() override { asked.push_back("result"); }
  static void Describe(Type<ModeController>& type) { type.Base<GameController>(); }
};
REGISTER_TYPE(ModeController);

// Any finger takes the next note, whatever lane it is in.
struct WaitingController : ModeController {
  void HandleTouch() override {
    for (const Touch& touch : engine->input.Touches())
      if (touch.phase == Touch::Phase::BEGAN) timeline.BoxesOnTheirWay().front()->touchedBox();
  }
  static void Describe(Type<WaitingController>& type) { type.Base<ModeController>(); }
};
REGISTER_TYPE(WaitingController);

class ModesTest : public GameFixture {
 protected:
  ModesTest() : GameFixture(3) {}

  // A scene with the usual camera, bars and words, and what is its own.
  void Play(GameMode mode, const std::string& notes, const std::string& controller, const std::string& camera,
            const std::string& fields, const std::string& objects, const std::string& clock = "MusicController") {
    WriteChart(notes);
    Session().StartGame(mode, SONG, false);
    Build(
        R"({"name": "Mode", "GameStatic": {"currentScreen": "GAME_SCREEN"}, "MusicPlayer": {}, "StageShows": {},
              "StageCamera": {"mainCamera": "Camera", )" +
        camera + R"(}, ")" + clock + R"(": {"musicPlayer": "."}, ")" + controller +
        R"(": {"musicController": ".", "stageCamera": ".", "stageShows": ".",
              "worldGame": "Words", "textScoreBonusEffect": "notes/rating", "touchEffectTemplate": "notes/splash",
              "healthBar": "Screen/SafeArea/HealthBar", "gameUI": "Screen")" +
        fields + R"(}, "children": [{"name": "Camera", "position": [0, 0, -10], "Camera": {"size": 5.688889}},
              {"name": "Words"}, {"use": "templates/hud", "name": "Screen"})" +
        objects + "]}");
    Frames(1);
    Game().onGameState.Add(&Game(), [this](State state) { states.emplace_back(NameOf(state)); });
    Game().stageShows->SkipAnimationOld();
    for (int i = 0; i < 300 && !Game().isPlaying(); ++i) Frames(1);
  }
  void PlayToTheEnd() {
    for (int i = 0; i < 600 && Game().isPlaying(); ++i) Frames(1), watch.Look();
    Game().stageShows->SkipAnimationOld();
    EXPECT_THAT(states, ElementsAre("PLAYING", "PRE_GAME_OVER"));
  }
  static std::vector<std::string>& Asked() { return static_cast<ModeController&>(Game()).asked; }

  using State = GameController::GameState;
  std::vector<std::string> states;
  NoteWatch watch;
};

TEST_F(ModesTest, WithoutABoardThereIsOnlyTheSong) {
  Play(GameMode::SkipballFreePlay, "1 2", "GameController", R"("background": "Background")", "",
       R"(, {"name": "Background"})");
  PlayTo(0.5);
  game->input.Press(0, {270, 100});  // no lane, and no wrong tap
  PlayToTheEnd();
  EXPECT_EQ(Game().timeline.generatedNoteCount + Game().tally.missCount, 0);
  EXPECT_TRUE(Game().gameUI->gGameResult->IsActive());
}

TEST_F(ModesTest, ASceneMayBringItsStageAndItsClock) {
  Play(GameMode::FreePlay, "1 2, 2 0, 4 1", "WaitingController", R"("isStill": true)",
       R"(, "boards": ["Board"], "gDefaultTapArea": "notes/tap-area", "boxSquareTemplate": "notes/short",
            "boxSquareLongTemplate": "notes/long", "mapData": "Stage")",
       R"(, {"use": "templates/board", "name": "Board"},
            {"name": "Stage", "MapData": {"myPlayer": "Singer", "isAllowChangeCharacter": false},
             "children": [{"use": "chars/otter", "name": "Singer"}]})",
       "SilentClock");
  int tallied = 0;
  Game().tally.onTally.Add(&Game(), [&tallied] { ++tallied; });
  PlayTo(1), Tap(0);
  EXPECT_EQ(tallied, 2) << "the rated hit, and its points";
  PlayToTheEnd();
  EXPECT_NEAR(Game().GetCurrentTimePlay(), 5, 0.1) << "the song has no music that could end it";
  EXPECT_THAT(Asked(), ElementsAre("prepare", "hit below", "missed below", "missed below", "result"));
}

TEST_F(ModesTest, ADuelHasABoardForEachHalfOfTheScreen) {
  Session().isSelectPlayer1 = true;
  Play(GameMode::TwoBoppel, "0.5 0, 0.5 1 op, 1 2, 1 2 op, 1.5 3, 1.6 3 op, 2.2 0, 2.2 1 op", "ModeController",
       R"("background": "Background")",
       R"(, "boards": ["Lower", "Upper"], "gDefaultTapArea": "notes/tap-area", "boxSquareTemplate": "notes/short",
            "boxSquareLongTemplate": "notes/long", "isTwoBoppelMode": true, "opNoteSameWithPlayer": true)",
       R"(, {"name": "Background"}, {"use": "templates/board", "name": "Lower"},
            {"use": "templates/board-rising", "name": "Upper"},
            {"name": "UpperHalf", "position": [0, 10], "SpriteMask": {"size": [20, 20]}})");
  const auto tap = [&](const char* key) { game->input.PressKey(key), Frames(2), game->input.LiftKey(key), Frames(1); };
  Asked().clear();
  PlayTo(0.48), tap("D"), tap("Down");
  PlayTo(0.98), tap("Up");
  EXPECT_THAT(Asked(), ElementsAre("hit below", "hit above", "hit above"));
  Asked().clear();
  PlayTo(1.49), tap("Left"), tap("K");
  PlayToTheEnd();
  EXPECT_THAT(Asked(), ElementsAre("wrong above", "hit below", "missed below", "missed above", "missed below",
                                   "missed above", "result"));
  EXPECT_EQ(watch.notes, 2);
  EXPECT_LT(watch.furthest, 0.001);
  EXPECT_EQ(Game().tally.score, 0) << "a duel has a match in place of points";
}

}  // namespace

// Tests what a special game mode can change in a song. It can remove the board with the lanes or add a second board, and it
// can bring its own stage and its own song clock.
#include <gmock/gmock.h>

#include "ControllerFixture.h"
#include "hud/GameUI.h"
#include "stage/StageShows.h"

using testing::ElementsAre;

namespace {

// A song clock without sound. It adds up the lengths of the frames, and the song ends a second after its last note.
struct SilentClock : MusicController {
  float time = 0;
  bool isRunning = false;

  void LoadMusic(const SongPtr&) override {
    canStartGame = canGenerateNextNote = true;
    onReady.Raise(1);
  }
  void PlayMusic() override { isRunning = true; }
  void PauseMusic() override { isRunning = false; }
  void RewindSilently(float seconds) override { time -= seconds; }
  void SetTimePlayMusic(float newTime) override { time = newTime; }
  float GetCurrentTimePlay() override { return time; }
  bool CheckEndSong() override { return time > levelData->segments.back().notes.back().front().startTime + 1; }
  void OnUpdate() override {
    if (isRunning) time += engine->clock.delta;
  }
  static void Describe(Type<SilentClock>& type) { type.Base<MusicController>(); }
};
REGISTER_TYPE(SilentClock);

// Records the calls of functions that a mode can override.
struct ModeController : GameController {
  std::vector<std::string> calls;

  void Write(const std::string& what, const Board& board) {
    calls.push_back(what + (&board == timeline->boards.front().get() ? " below" : " above"));
  }
  void PrepareMode() override { calls.push_back(isReadyToPlay ? "too late" : "prepare"); }
  void HandleTouchSuccessNote(BoxBase& box) override { Write("hit", *box.board); }
  void HandleMissNote(BoxBase& box) override { Write("missed", *box.board); }
  void MissPressButton(int, const Board& board) override { Write("wrong", board); }
  void ShowResult() override { calls.push_back("result"); }
  static void Describe(Type<ModeController>& type) { type.Base<GameController>(); }
};
REGISTER_TYPE(ModeController);

// Lets a touch hit the next note, whatever lane the note is in.
struct WaitingController : ModeController {
  void HandleTouch() override {
    for (const Touch& touch : engine->input.Touches())
      if (touch.phase == Touch::Phase::BEGAN) timeline->ActiveBoxes().front()->touchedBox();
  }
  static void Describe(Type<WaitingController>& type) { type.Base<ModeController>(); }
};
REGISTER_TYPE(WaitingController);

class ModesTest : public ControllerFixture {
 protected:
  ModesTest() : ControllerFixture(3) {}

  // Plays a song in the usual scene. `own` is the additional JSON of the mode.
  void Play(GameMode mode, const std::string& notes, const std::string& own) {
    WriteChart(notes);
    Session().StartGame(mode, SONG, false);
    Build(R"({"use": "templates/song", "name": "Mode", )" + own + "}");
    Frames(2);  // until the stage is set up
    Game().onGameState.Add(&Game(), [this](State state) { states.emplace_back(EnumToName(state)); });
    Shows().SkipAnimationOld();
    for (int i = 0; i < 300 && !IsPlaying(); ++i) Frames(1);
  }
  void PlayToTheEnd() {
    for (int i = 0; i < 600 && IsPlaying(); ++i) Frames(1), watch.Look();
    Shows().SkipAnimationOld();
    EXPECT_THAT(states, ElementsAre("PLAYING", "PRE_GAME_OVER"));
  }
  static std::vector<std::string>& Calls() { return static_cast<ModeController&>(Game()).calls; }

  using State = GameController::GameState;
  std::vector<std::string> states;
  NoteSyncMeter watch;
};

TEST_F(ModesTest, SongWithoutBoardHasNoNotesOrMisses) {
  Play(GameMode::SkipballFreePlay, "1 2",
       R"("NoteTimeline": {"boards": []}, "children": [{"name": "Board", "active": false}])");
  PlayTo(0.5);
  game->input.Press(0, {270, 100});  // without lanes, no tap can be wrong
  PlayToTheEnd();
  EXPECT_EQ(NoteTimeline::ins->generatedNoteCount + Tally::ins->missCount, 0);
  EXPECT_TRUE(GameUI::ins->gGameResult->IsActive());
}

TEST_F(ModesTest, SceneCanReplaceStageAndSongClock) {
  Play(GameMode::FreePlay, "1 2, 2 0, 4 1",
       R"("MusicController": null, "SilentClock": {"musicPlayer": "."}, "StageCamera": {"isStill": true},
          "GameController": null, "WaitingController": {"mapData": "Stage"}, "children": [
            {"name": "Stage", "MapData": {"myPlayer": "Singer", "isAllowChangeCharacter": false},
             "children": [{"use": "chars/otter", "name": "Singer"}]}])");
  int tallied = 0;
  Tally::ins->onTally.Add(&Game(), [&tallied] { ++tallied; });
  PlayTo(1), Tap(0);
  EXPECT_EQ(tallied, 2) << "one call for the rated hit, and one for its points";
  PlayToTheEnd();
  EXPECT_NEAR(SongTime(), 5, 0.1) << "without music, SilentClock ends the song";
  EXPECT_THAT(Calls(), ElementsAre("prepare", "hit below", "missed below", "missed below", "result"));
}

TEST_F(ModesTest, DuelHasBoardInEachHalfOfScreen) {
  Session().isSelectPlayer1 = true;
  Play(GameMode::TwoBoppel, "0.5 0, 0.5 1 op, 1 2, 1 2 op, 1.5 3, 1.6 3 op, 2.2 0, 2.2 1 op",
       R"("GameController": null, "ModeController": {},
          "NoteTimeline": {"boards": ["Board", "Upper"], "isTwoBoppelMode": true, "opNoteSameWithPlayer": true},
          "children": [{"use": "templates/board-rising", "name": "Upper"},
                       {"name": "UpperHalf", "position": [0, 10], "SpriteMask": {"size": [20, 20]}}])");
  const auto tap = [&](const char* key) { game->input.PressKey(key), Frames(2), game->input.LiftKey(key), Frames(1); };
  Calls().clear();
  PlayTo(0.48), tap("D"), tap("Down");
  PlayTo(0.98), tap("Up");
  EXPECT_THAT(Calls(), ElementsAre("hit below", "hit above", "hit above"));
  Calls().clear();
  PlayTo(1.49), tap("Left"), tap("K");
  PlayToTheEnd();
  EXPECT_THAT(Calls(), ElementsAre("wrong above", "hit below", "missed below", "missed above", "missed below",
                                   "missed above", "result"));
  EXPECT_EQ(watch.notes, 2);
  EXPECT_LT(watch.furthest, 0.001);
  EXPECT_EQ(Tally::ins->score, 0) << "a duel doesn't count points";
}

}  // namespace

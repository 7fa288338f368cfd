#include "modes/duel/TwoBoppelGameController.h"

#include "engine/files/Preferences.h"
#include "engine/film/VideoSurface.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Element.h"
#include "gameplay/ControllerFixture.h"
#include "modes/duel/TwoBoppelGameResult.h"
#include "modes/duel/TwoBoppelHealthBar.h"
#include "stage/Character.h"

namespace {

// The real duel scene, with a short song.
class DuelTest : public ControllerFixture {
 protected:
  DuelTest() : ControllerFixture(4) {}

  void Duel(const std::string& notes) {
    WriteChart(notes);
    Session().StartGame(GameMode::TwoBoppel, SONG, false);
    game->scenes.Load("GameTwoBoppel");
    Frames(3);
    for (int i = 0; i < 400 && !(GameController::THIS && IsPlaying()); ++i) Frames(1);
    ASSERT_TRUE(IsPlaying());
  }
  static TwoBoppelGameController& Scene() { return dynamic_cast<TwoBoppelGameController&>(Game()); }
  static DuelPlayerStats& First() { return Scene().duelMatch->FirstPlayer; }
  static DuelPlayerStats& Second() { return Scene().duelMatch->SecondPlayer; }

  // Touches a lane on the board of one of the players. Lanes are counted as this player sees them.
  void Press(int finger, int board, int lane) {
    const Board& place = *NoteTimeline::ins->boards[static_cast<size_t>(board)];
    game->input.Press(finger, StageCamera::ins->mainCamera->ToScreen({place.LaneX(lane), place.LineY(), 0}));
  }
  void Finish() {
    for (int i = 0; i < 600 && !Scene().twoBoppelGameResult->Object().IsActive(); ++i) Frames(1);
  }
};

constexpr int BELOW = 0, OPPOSITE = 1;

TEST_F(DuelTest, HitsCountForTheirPlayerWhateverIsSwapped) {
  TestedSong().UnlockChar2();
  for (int choice = 0; choice < 8; ++choice) {
    const bool isBelow = Session().isSelectPlayer1 = choice & 1;
    const bool isSwapped = Session().isSwapCharacter = choice & 2;
    const bool isDataSwap = TestedSong().isDataSwap = choice & 4;
    // One side has two notes. The other has three, one of which is long.
    Duel("0.5 0, 0.5 1 op, 1 2, 1 2 op, 1.5 3 0.9 op");
    const bool isFirstChart = isSwapped == isDataSwap;
    EXPECT_EQ(First().Tag, isBelow ? "P1" : "P2");
    EXPECT_EQ(First().NoteCount, isFirstChart ? 2 : 3) << choice;
    EXPECT_EQ(Second().NoteCount, isFirstChart ? 3 : 2) << choice;

    PlayTo(0.5);
    const int firstBoard = isBelow ? BELOW : OPPOSITE;
    Press(1, firstBoard, isFirstChart ? 0 : 1), Frames(2), game->input.Lift(1);
    EXPECT_EQ(First().Perfect, 1) << choice;
    EXPECT_EQ(Second().Hit + Second().Miss, 0) << choice;
    Frames(20);
    Press(1, 1 - firstBoard, 3), Frames(2), game->input.Lift(1);
    EXPECT_EQ(First().Miss, 0) << choice;
    EXPECT_EQ(Second().Miss, 1) << choice << ": a tap without a note must count as a miss";

    const float mine = MapData::ins->myPlayer->GetCenterPosition().y;
    EXPECT_EQ(mine < 0, isBelow) << choice << ": the singer must stand at its player's end of the screen";
  }
}

// A song can change the speed of its notes, and with it the length of long notes on the screen.
TEST_F(DuelTest, LongNotesCountTheSameAtAnySpeed) {
  for (const float factor : {0.4f, 1.0f, 2.0f}) {
    Duel("0.5 0 1, 0.5 1 op");
    NoteTimeline::ins->ChangeScrollSpeed(factor, 0);
    PlayTo(0.5);
    Press(1, BELOW, 0), Frames(2), game->input.Lift(1);
    EXPECT_EQ(First().Hit, First().TotalNotes) << factor;
  }
}

TEST_F(DuelTest, NotesThatSongsOwnStageDropsAreSung) {
  NoteMappingData mapping;
  mapping.list = {{.id = 0, .mappingNoteType = -1}};
  game->resources.Load<SceneObject>("maps/" + SONG)->Need<MapData>().noteMappingData = mapping;
  Duel("0.5 0, 0.5 1 op");
  PlayTo(0.5);
  Press(1, BELOW, 0), Frames(2);
  EXPECT_EQ(First().Hit, First().TotalNotes) << "the totals count all notes of the chart";
}

TEST_F(DuelTest, MusicCanBeSoundOfFilmOnSongsOwnStage) {
  SceneObject& stage = *game->resources.Load<SceneObject>("maps/" + SONG);
  auto& film = stage.Add<VideoSurface>();
  film.video = "films/lamps-lit";
  stage.Need<MapData>().videoPlayer = film;
  Duel("1 0");
  EXPECT_EQ(MusicController::ins->musicPlayer->audioSource->clip.get(), film.Sound());
}

TEST_F(DuelTest, TallSingersStayInTheirHalfOfTheScreen) {
  game->preferences.SetText("InUseCharacter", "heron");
  game->preferences.SetText("OP-InUseCharacter", "heron");
  Duel("2 0, 2 1 op");
  EXPECT_LT(MapData::ins->myPlayer->crown->WorldPosition().y, 0.1f);
  EXPECT_GT(MapData::ins->opPlayer->crown->WorldPosition().y, -0.1f);
}

TEST_F(DuelTest, TenSimultaneousTouchesAllCount) {
  Duel("1 0 + 1 1 + 1 2 + 1 3 + 1 0 op + 1 1 op + 1 2 op + 1 3 op, 2 0 + 2 3 op, 3 0");
  PlayTo(1);
  for (int lane = 0; lane < 4; ++lane) Press(lane, BELOW, lane), Press(4 + lane, OPPOSITE, lane);
  Press(8, BELOW, 0), Press(9, OPPOSITE, 3);
  Frames(2);
  EXPECT_EQ(First().Perfect, 4);
  EXPECT_EQ(Second().Perfect, 4);
  EXPECT_EQ(First().Miss + Second().Miss, 0);
  for (int finger = 0; finger < 10; ++finger) game->input.Lift(finger);
  Frames(2);

  // On a desktop, both players see the screen from the same side. So the leftmost key of each player is for the leftmost
  // lane.
  PlayTo(2);
  for (const char* key : {"D", "Left"}) game->input.PressKey(key);
  Frames(2);
  for (const char* key : {"D", "Left"}) game->input.LiftKey(key);
  Frames(2);
  EXPECT_EQ(First().Perfect, 5);
  EXPECT_EQ(Second().Perfect, 5);

  // A tap on the pause button must not count as a miss.
  const glm::vec2 pause = glm::vec2(ToScreen(*game->world.FindObject("Pause"))[3]) - glm::vec2(10, 0);
  game->input.Press(1, pause), Frames(1), game->input.Lift(1), Frames(2);
  EXPECT_EQ(Game().gameState, GameController::GameState::PAUSE);
  EXPECT_EQ(First().Miss + Second().Miss, 0);
}

TEST_F(DuelTest, VoicesStayAudibleWhileAnyPlayerHoldsNote) {
  Duel("0.5 0 1.5, 1 1 op, 2.5 1 op");
  PlayTo(0.5), Press(1, BELOW, 0);
  const Ref<AudioSource> voices = MusicController::ins->musicPlayer->voiceAudioSource;
  PlayTo(1.8);
  EXPECT_EQ(voices->volume, 1);
  PlayTo(3.3);
  EXPECT_EQ(voices->volume, 0) << "the voices must be muted when no note is held";
}

TEST_F(DuelTest, HealthBarOnlyShowsTheBalance) {
  Duel("0.5 0, 0.5 1 op");
  auto& bar = dynamic_cast<TwoBoppelHealthBar&>(*HealthBar::ins);
  const MapData& stage = *MapData::ins;
  HealthBar& health = bar;
  health.Decrease(1000);
  health.Increase(3);
  EXPECT_TRUE(IsPlaying());
  EXPECT_EQ(bar.txtPlayerHealth->text + " " + bar.txtOpponentHealth->text, "0.50 0.50");
  const struct {
    float balance;
    const char* texts;
    bool isLosing, isWinning;
  } CASES[] = {{0.125f, "0.12 0.88", true, false},
               {0.25f, "0.25 0.75", true, false},
               {0.26f, "0.26 0.74", false, false},
               {0.74f, "0.74 0.26", false, false},
               {0.75f, "0.75 0.25", false, true}};
  for (const auto& [balance, texts, isLosing, isWinning] : CASES) {
    bar.UpdateBar(balance);
    EXPECT_EQ(bar.txtPlayerHealth->text + " " + bar.txtOpponentHealth->text, texts);
    EXPECT_EQ(bar.myIcon->sprite, isLosing ? stage.myPlayer->iconDie : stage.myPlayer->icon) << texts;
    EXPECT_EQ(bar.opIcon->sprite, isWinning ? stage.opPlayer->iconDie : stage.opPlayer->icon) << texts;
  }
}

TEST_F(DuelTest, ResultCardsAppearOneByOne) {
  for (const bool isWon : {false, true}) {
    Duel("0.5 0, 0.5 1 op");
    if (isWon) PlayTo(0.5), Press(1, BELOW, 0), Frames(2), game->input.Lift(1);
    Finish();
    EXPECT_EQ(Tally::ins->missCount, isWon ? 0 : 1) << "the tally must contain the first player's misses";
    const TwoBoppelGameResult& result = *Scene().twoBoppelGameResult;
    const auto shown = [&] {
      return result.firstPlayerContainer->IsActive() + result.secondPlayerContainer->IsActive() +
             result.buttonContainer->IsActive();
    };
    EXPECT_EQ(result.gameResult.front()->text, isWon ? "Win: Player 1" : "Draw");
    for (int step = 0; step < 4; ++step, Wait(0.5)) EXPECT_EQ(shown(), step);
    EXPECT_EQ(result.forBoth->IsActive(), !isWon);
    EXPECT_EQ(result.secondPlayerIcon->color == Color::WHITE, !isWon) << "only the loser's picture must be grey";
    EXPECT_FALSE(result.btnReplay->IsActive()) << "the song is unlocked for free play, but must stay locked for duels";
  }
}

}  // namespace

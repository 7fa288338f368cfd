#include <gmock/gmock.h>

#include "engine/draw/Screen.h"
#include "gameplay/ControllerFixture.h"

using testing::ElementsAre;

namespace {

using State = GameController::GameState;

// Tests the real practice mode (the boathouse), with notes that the test writes.
class WaitingSongTest : public ControllerFixture {
 protected:
  void Practise(const std::string& notes) {
    WriteChart(notes);
    Session().StartGame(GameMode::CharacterTest, SONG, false);
    game->scenes.Load("GameCharTestSimulator");
    Frames(3);
    for (int i = 0; i < 600 && Game().gameState != State::PAUSE_TUTORIAL; ++i) Frames(1);
    ASSERT_EQ(Game().gameState, State::PAUSE_TUTORIAL);
  }
  // Returns the lanes of the notes that have been touched but are still on the screen.
  static std::vector<int> Touched() {
    std::vector<int> lanes;
    for (const BoxBase* note : Notes())
      if (note->isTouched) lanes.push_back(note->lane);
    return lanes;
  }
  static float Waited() { return SongTime(); }
};

TEST_F(WaitingSongTest, SongWaitsForTapAndJumpsToTappedNote) {
  Practise("1 1, 2 3, 2.5 0, 9 2");
  const float before = 0.2f / NoteTimeline::ins->boxSpeed;
  Wait(20);
  EXPECT_FLOAT_EQ(Waited(), 1 - before) << "the song must stop just before the note";
  Tap(3);
  EXPECT_THAT(Touched(), ElementsAre(1)) << "a tap in any lane must hit the waiting note";
  EXPECT_EQ(Tally::ins->perfectCount, 1);
  EXPECT_GT(Waited(), 1);
  Tap(3);
  EXPECT_THAT(Touched(), ElementsAre(3)) << "an early tap must hit the next note";
  EXPECT_GE(Waited(), 2);
  EXPECT_EQ(Tally::ins->badCount, 1);
  Frames(20, 0.2);  // a very slow phone
  EXPECT_FLOAT_EQ(Waited(), 2.5f - before);
  EXPECT_EQ(Tally::ins->missCount, 0);
}

TEST_F(WaitingSongTest, EachFingerHoldsItsOwnNote) {
  Practise("1 0 2 + 1 2 2, 4 1");
  game->input.Press(7, {270, 900});  // on the singer, where it neither touches a note nor blocks other fingers
  Press(2), Frames(1);
  Press(0), Frames(1);
  EXPECT_THAT(Touched(), ElementsAre(0, 2)) << "each finger must hit its own note of the chord";
  game->input.Lift(7), Lift(2), Wait(0.5);
  const std::vector<BoxBase*> notes = Notes();
  EXPECT_TRUE(notes.at(1)->IsTouchEnd());
  EXPECT_TRUE(notes.at(0)->canTouchLong) << "the other finger must still hold its note";
  Lift(0), Frames(1);
  EXPECT_TRUE(notes.at(0)->IsTouchEnd());
}

TEST_F(WaitingSongTest, PausedSongIsCountedInAndWaitsAtSameNote) {
  Practise("1 1");
  const float time = Waited();
  Game().PauseGame();
  Wait(1);
  Game().ResumeGame();
  Wait(2);
  EXPECT_EQ(Game().gameState, State::PREPARING);
  Wait(1.2);
  EXPECT_EQ(Game().gameState, State::PAUSE_TUTORIAL);
  EXPECT_EQ(Waited(), time);
}

TEST_F(WaitingSongTest, WaitingNoteFollowsResizedWindow) {
  Practise("1 1");
  game->screen.Resize(540, 1200);
  Frames(2);
  EXPECT_NEAR(NoteTimeline::ins->boards.front()->DistanceToLine(*Notes().front()), 0.2, 0.001);
  EXPECT_NEAR(StageCamera::ins->mainCamera->size, 3.2 * 1200 / 540, 0.001);
}

}  // namespace

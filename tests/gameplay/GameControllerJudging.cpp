#include "GameFixture.h"
#include "engine/draw/Screen.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Find.h"
#include "gameplay/TapAreaGroupButton.h"
#include "gameplay/TouchEffect.h"
#include "hud/GameUI.h"
#include "stage/Character.h"
#include "ui/ImageAnimate.h"

namespace {

class JudgingTest : public GameFixture {
 protected:
  // Taps one frame early, because the game notices a finger one frame after it came down.
  void TapAt(double time, int lane) {
    PlayTo(time - 1 / 60.0);
    Tap(lane);
  }
  void PressButton(SceneObject& button) {
    button.Show(), Frames(1);
    game->input.Press(9, VisibleMiddle(button)), Frames(1);
  }
};

TEST_F(JudgingTest, HitRatingDependsOnDistanceToHitLine) {
  const struct {
    double late;
    float speed;
    int Tally::* count;
  } CASES[] = {
      {-0.2, 6.25f, &Tally::badCount},     {-0.141, 6.25f, &Tally::coolCount},
      {-0.115, 6.25f, &Tally::goodCount},  {-0.06, 6.25f, &Tally::perfectCount},
      {0.06, 6.25f, &Tally::perfectCount}, {0.09, 6.25f, &Tally::goodCount},
      {0.122, 6.25f, &Tally::coolCount},   {0.3, 6.25f, &Tally::badCount},
      {0.06, 12.5f, &Tally::perfectCount},  // at twice the usual speed, taps of the same lateness still get the same rating
      {0.06, 25, &Tally::coolCount},        // at four times the usual speed, they get a lower one
  };
  for (const auto& [late, speed, count] : CASES) {
    Play("1 2");
    NoteTimeline::ins->ChangeSpeed(speed);
    TapAt(1 + late, 2);
    EXPECT_EQ((*Tally::ins).*count, 1) << late;
    EXPECT_EQ(Tally::ins->combo, 1) << late;
  }
}

TEST_F(JudgingTest, FlashOfPerfectHitIsOnHitLine) {
  Play("1 2, 9 0");
  TapAt(1.06, 2);
  const TouchEffect* flash = game->world.Find<TouchEffect>();
  ASSERT_TRUE(flash);
  EXPECT_NEAR(flash->Object().WorldPosition().y, NoteTimeline::ins->boards.front()->LineY(), 0.01f);
}

TEST_F(JudgingTest, TouchHitsEarliestNoteInLane) {
  Play("1 2, 1.15 2");
  TapAt(1.1, 2);
  const std::vector<BoxBase*> notes = Notes();
  EXPECT_TRUE(notes[0]->isTouched);
  EXPECT_FALSE(notes[1]->isTouched);
}

// The mouse, fingers and the keyboard must all hit the same notes, in a window of any size.
TEST_F(JudgingTest, MouseFingersAndKeysHitSameNotes) {
  const auto touch = [&](int way, int lane) {
    const char* const keys[] = {"D", "F", "J", "K"};
    const int64_t finger = way == 0 ? Input::MOUSE : lane;
    way == 2 ? game->input.PressKey(keys[lane]) : game->input.Press(finger, OnLane(static_cast<float>(lane)));
    Frames(2);
    way == 2 ? game->input.LiftKey(keys[lane]) : game->input.Lift(finger);
  };
  for (const glm::ivec2 window : {glm::ivec2(540, 960), {720, 960}, {480, 1100}})
    for (int way = 0; way < 3; ++way) {
      Play("0.5 0, 1 1, 1.5 2, 2 3");
      game->screen.Resize(window.x, window.y);
      for (int lane = 0; lane < 4; ++lane) PlayTo(0.49 + 0.5 * lane), touch(way, lane);
      EXPECT_EQ(Tally::ins->perfectCount, 4) << way << " in " << window.x;
      EXPECT_EQ(Tally::ins->missCount, 0);
    }
}

// Two thumbs never touch at exactly the same moment. The second touch of a chord must neither count as a miss nor hit the
// next note.
TEST_F(JudgingTest, SecondFingerOfChordCausesNoMissOrExtraHit) {
  for (const int framesBetween : {0, 1, 8}) {
    Play("1 0 + 1 1 + 1 3, 1.3 1");
    PlayTo(0.98);
    Press(0), Frames(framesBetween);
    Press(1), Frames(2);
    EXPECT_EQ(Tally::ins->missCount, 0);
    EXPECT_EQ(Tally::ins->perfectCount, 2);
    EXPECT_FALSE(Notes().back()->isTouched);
    Lift(0), Lift(1), Frames(1);
    TapAt(1.3, 1);
    EXPECT_EQ(Tally::ins->perfectCount, 3);
  }
}

TEST_F(JudgingTest, TwoFingersInOneLaneHitOnlyOneNote) {
  Play("1 2, 1.2 2");
  PlayTo(0.98);
  Press(2), Frames(2);
  game->input.Press(9, OnLane(2.3f)), Frames(2);
  Lift(2), game->input.Lift(9), Frames(1);
  TapAt(1.2, 2);
  EXPECT_EQ(Tally::ins->perfectCount, 2);
}

TEST_F(JudgingTest, QuickSecondTapHitsNextNoteAtAnySpeed) {
  for (const float speed : {6.25f, 12.5f, 17.5f}) {
    Play("1 2, 1.2 2, 9 0");
    NoteTimeline::ins->ChangeSpeed(speed);
    TapAt(1, 2), TapAt(1.13, 2);
    EXPECT_EQ(Tally::ins->combo, 2) << speed;
  }
}

TEST_F(JudgingTest, NoteRightAfterChordCanBeHit) {
  Play("1 0 + 1 1 + 1 3, 1.1 1");
  TapAt(1, 0);
  TapAt(1.1, 1);
  EXPECT_EQ(Tally::ins->perfectCount, 3);
}

// The long note of a pair is touched late. By then the short one has been missed, and its object is reused for a later
// note. The touch must not hit this later note, too.
TEST_F(JudgingTest, LateTouchOfLongNoteHitsNoLaterNote) {
  for (const double late : {0.45, 1.8}) {
    Play("1 0 4 + 1 1 + 1 3, 3.2 2, 3.5 2, 3.8 2");
    PlayTo(1 + late), Press(0), Frames(2);
    EXPECT_EQ(Tally::ins->badCount, 1) << late;
    EXPECT_EQ(std::ranges::count(Notes(), true, &BoxBase::isTouched), 1) << late;
  }
}

TEST_F(JudgingTest, OnlyTapsOnEmptyLanesCountAsMisses) {
  const struct {
    const char* when;
    std::function<void()> happens;
    int misses;
  } CASES[] = {
      {"on an empty lane", [&] { Tap(0); }, 1},
      {"in the upper half", [&] { game->input.Press(9, StageCamera::ins->mainCamera->ToScreen({0, 1, 0})), Frames(2); }, 0},
      {"on a button below the notes", [&] { PressButton(*GameUI::ins->gButtonSkipTutorial); }, 0},
      {"after a missed note", [&] { PlayTo(1.42), Tap(0); }, 1},  // the note counts as a miss, the tap doesn't
      {"together with a hit", [&] { PlayTo(0.98), Press(2), Press(0), Frames(2); }, 0},
      {"on a note that is hit", [&] { PlayTo(0.98), Press(2), Frames(3), game->input.Press(9, OnLane(2.2f)), Frames(2); },
       0},
      {"with the second of two late fingers",
       [&] { PlayTo(1.28), Press(2), Frames(6), game->input.Press(9, OnLane(2.2f)), Frames(2); }, 0},
      {"where a hit note has been", [&] { PlayTo(0.98), Tap(2), PlayTo(1.42), Tap(2); }, 1},
      {"with a boost", [&] { ActiveBoosts::isGhostTapActive = true, Tap(0); }, 0},
  };
  for (const auto& [when, happens, misses] : CASES) {
    Play("1 2, 5 0");
    happens();
    EXPECT_EQ(Tally::ins->missCount, misses) << when;
  }
}

TEST_F(JudgingTest, LaneButtonReactsInFrameOfTouch) {
  Play("9 0");
  const auto& button = HitLines::ins->listTouchEffect[1]->Object().Need<SpriteRenderer>();
  const Ref<Sprite> atRest = button.sprite;
  Press(1), Frames(1);
  EXPECT_NE(button.sprite, atRest);
}

TEST_F(JudgingTest, HeldLaneButtonDoesNotFlash) {
  Play("1 2, 1.15 2 2, 9 0");
  const auto& button = HitLines::ins->listTouchEffect[2]->Object().Need<SpriteRenderer>();
  const Ref<Sprite> atRest = button.sprite;
  TapAt(1, 2);
  PlayTo(1.13);
  Press(2), Frames(2);
  const Ref<Sprite> held = button.sprite;
  EXPECT_NE(held, atRest);
  int changes = 0;
  for (int i = 0; i < 60; ++i) Frames(1), changes += button.sprite != held;
  EXPECT_EQ(changes, 0);
}

TEST_F(JudgingTest, RisingNoteCanBeTouchedWhereItIsSeen) {
  Play("1 2, 9 0", GameMode::FreePlayNoteUp);
  PlayTo(1.18);
  game->input.Press(9, StageCamera::ins->mainCamera->ToScreen(Notes().front()->Object().WorldPosition())), Frames(2);
  EXPECT_TRUE(Notes().front()->isTouched);
}

TEST_F(JudgingTest, TouchOnStageHitsNoFallingNote) {
  Play("1 2, 9 0");
  NoteTimeline::ins->ChangeSpeed(12.5);
  PlayTo(0.8);
  game->input.Press(9, StageCamera::ins->mainCamera->ToScreen({0.8f, 0.5f, 0})), Frames(2);
  EXPECT_FALSE(Notes().front()->isTouched);
}

// The very end of a long note never counts as held, even if the finger stays: only 5.45 of its 6.25 units do.
TEST_F(JudgingTest, LongNoteIsHeldUntilFingerLeaves) {
  const struct {
    const char* how;
    std::function<void()> leaves;
    float held;  // how much of the note is held, in world units
  } CASES[] = {
      {"lifted", [&] { PlayTo(1.5), Lift(2); }, 3.125f},
      {"slipped off", [&] { PlayTo(1.5), game->input.Move(2, OnLane(3)); }, 3.125f},
      {"slipped within the lane", [&] { PlayTo(1.5), game->input.Move(2, OnLane(2.3f)), PlayTo(2.2); }, 5.45f},
      {"never", [&] { PlayTo(2.2); }, 5.45f},
      {"relieved by another", [&] { PlayTo(1.5), Lift(2), game->input.Press(9, OnLane(2.3f)), PlayTo(2.2); }, 5.45f},
      {"paused", [&] { PlayTo(1.5), GameUI::ins->onPause.Raise(), Frames(9); }, 3.125f},
  };
  for (const auto& [how, leaves, held] : CASES) {
    SCOPED_TRACE(how);
    Play("1 2 1, 9 0");
    PlayTo(0.99);
    Press(2), Frames(3);
    leaves();
    Frames(2);
    EXPECT_NEAR(Notes().front()->heldLength, held, 0.11f);
    Lift(2), Frames(2);
  }
}

TEST_F(JudgingTest, EarlyTouchHoldsLongNote) {
  Play("1 2 1, 9 0");
  PlayTo(0.8), Press(2), PlayTo(1.5);
  EXPECT_TRUE(Notes().front()->canTouchLong);
}

// A long note must stay held when the player's thumb moves a little, even if the thumb is on the edge of the lane or between
// two notes that start together.
TEST_F(JudgingTest, LongNoteStaysHeldWhenThumbMovesALittle) {
  const struct {
    const char* notes;
    float lane;
  } CASES[] = {{"1 2 1, 9 0", 2.6f}, {"1 2 1, 9 0", 1.4f}, {"1 0 1 + 1 1 1 + 1 3, 9 0", 0.5f}};
  for (const auto& [notes, lane] : CASES) {
    Play(notes);
    PlayTo(0.99);
    game->input.Press(7, OnLane(lane)), Frames(2);
    for (const float rocked : {-0.05f, 0.0f, 0.05f}) game->input.Move(7, OnLane(lane + rocked)), Frames(5);
    EXPECT_TRUE(Notes().front()->canTouchLong) << lane;
    game->input.Lift(7), Frames(2);
    EXPECT_FALSE(Notes().front()->canTouchLong) << lane;
  }
}

TEST_F(JudgingTest, OpponentDoesNotReleasePlayersLaneButton) {
  Play("1 2 2, 1.1 2 0.6 op, 9 0");
  PlayTo(0.99);
  Press(2), PlayTo(2);
  EXPECT_LT(HitLines::ins->listTouchEffect[2]->Object().position.y, -0.1f);
}

TEST_F(JudgingTest, SingerStopsWhenSlowFrameSkipsEndOfNote) {
  Play("1 2 1 op, 9 0");
  NoteTimeline::ins->ChangeSpeed(14);
  PlayTo(1.95);
  Frames(1, 0.3), Frames(2);
  EXPECT_TRUE(Notes().empty());
  EXPECT_EQ(MapData::ins->opPlayer->animator->State(), "SingLongEnd2");
}

TEST_F(JudgingTest, SingerKeepsPoseUntilBeat) {
  Play("1 1 op, 1.5 2 op, 9 0");
  const Character& gull = *MapData::ins->opPlayer;
  const auto& beak = gull.Object().Child("Body/Throat/Head/Beak")->Need<SpriteRenderer>();
  PlayTo(1.48);
  EXPECT_EQ(gull.animator->State(), "Sing1");
  PlayTo(1.98);
  EXPECT_EQ(gull.animator->State(), "Sing2");
  const Ref<Sprite> open = beak.sprite;
  PlayTo(2.05);
  EXPECT_EQ(gull.animator->State(), "Idle");
  EXPECT_EQ(beak.sprite, open) << "the next note may still be hit late";
  PlayTo(2.2);
  EXPECT_NE(beak.sprite, open);
}

TEST_F(JudgingTest, SingerHasOnePoseForAChord) {
  for (const auto& [notes, pose] : {std::pair("1 0 + 1 2, 9 0", "Sing0"), std::pair("1 0 + 1 2 1, 9 0", "SingLongStart2")}) {
    Play(notes);
    PlayTo(0.98);
    Press(0), Frames(2);
    Press(2), Frames(2);
    EXPECT_EQ(MapData::ins->myPlayer->animator->State(), pose) << notes;
    Lift(0), Lift(2), Frames(1);
  }
  Play("1 0 1 + 1 2 1, 9 0");
  PlayTo(0.98);
  Press(0), Frames(2), Lift(0), Frames(2);
  Press(2), Frames(2);
  EXPECT_EQ(MapData::ins->myPlayer->animator->State(), "SingLongStart2") << "the other note has already been released";
}

TEST_F(JudgingTest, EndOfLongNoteKeepsPoseOfLaterNote) {
  Play("1 0 1, 1.4 2, 9 0");
  PlayTo(0.98);
  Press(0), PlayTo(1.38);
  Tap(2);
  Lift(0), Frames(2);
  EXPECT_EQ(MapData::ins->myPlayer->animator->State(), "Sing2");
}

TEST_F(JudgingTest, LastPieceOfHeldNoteRunsIntoButton) {
  Play("1 2 1, 9 0");
  PlayTo(0.98);
  Press(2), PlayTo(1.93);
  const BoxBase& note = *Notes().front();
  EXPECT_TRUE(note.isTouchEnded);
  EXPECT_TRUE(note.cloneLineObj->IsActive());
  EXPECT_LT(note.cloneLineObj->scale.y, 0.5f);
  PlayTo(2.05);
  EXPECT_FALSE(note.cloneLineObj->IsActive());
}

TEST_F(JudgingTest, OneFingerHoldsBothNotesOfAPair) {
  Play("1 0 1 + 1 1 1 + 1 3, 9 0");
  PlayTo(0.99);
  Press(0), PlayTo(1.5);
  EXPECT_TRUE(Notes()[0]->canTouchLong && Notes()[1]->canTouchLong);
  Lift(0), Frames(2);
  EXPECT_TRUE(Notes()[0]->isTouchEnded && Notes()[1]->isTouchEnded);
}

TEST_F(JudgingTest, PairButtonIsShownWhilePairApproaches) {
  Play("2 0 + 2 1 + 2 3, 9 0");
  const auto shown = [] {
    const TapAreaGroupButton& buttons = *TapAreaGroupButton::ins;
    return std::pair(buttons.groupButtonLeft->IsActive(), buttons.groupButtonRight->IsActive());
  };
  PlayTo(1.9);
  EXPECT_EQ(shown(), std::pair(true, false));
  PlayTo(2.2);
  EXPECT_EQ(shown(), std::pair(false, false));
}

}  // namespace

// Tests the mode in which notes are hit with a water gun (the soaker): how it is aimed, what it hits, and how the stage
// reacts.
#include <gmock/gmock.h>

#include "../../gameplay/GameFixture.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Fakes.h"
#include "luckyitems/LuckyStarItem.h"
#include "modes/shooting/SelectGunController.h"
#include "state/PlayerStats.h"

using testing::ElementsAre;

namespace {

class ShootingTest : public GameFixture {
 protected:
  void Play(const std::string& notes) {
    WriteChart(notes);
    Session().StartGame(GameMode::FreePlayShottingGame, SONG, false);
    game->scenes.Load("ShottingGame");
    Frames(3);
    Shows().SkipAnimationOld();
    for (int i = 0; i < 300 && !IsPlaying(); ++i) Frames(1);
    ASSERT_TRUE(IsPlaying());
  }

  static GunController& Gun() { return *engine->world.Find<GunController>(SceneObject::Search::ALL); }
  static float Aim() { return Gun().gunSightTrans->position.x; }

  // Puts a finger down anywhere, and drags the crosshair into this lane.
  void AimAt(int lane) {
    const float width = static_cast<float>(game->screen.Width());
    const float way = (NoteTimeline::ins->boards.front()->LaneX(lane) - Aim()) / (Gun().gunPosXMax - Gun().gunPosXMin) / 2;
    game->input.Press(0, {width / 2, 200}), Frames(1);
    game->input.Move(0, {width * (0.5f + way), 300}), Frames(1);
  }
};

TEST_F(ShootingTest, WaterCatchesStarfishInItsLane) {
  Play("9 0");
  while (!LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStar)) continue;
  SceneObject& starfish = game->world.Find<LuckyStarItem>()->Object();
  AimAt(1);
  for (const int lane : {3, 1}) {
    const Board& board = *NoteTimeline::ins->boards.front();
    starfish.SetWorldPosition({board.LaneX(lane), board.LineY(), 0});
    Frames(1);
    EXPECT_EQ(LuckyItemManager::ins->IsNotLoseHpWhenMissNote(), lane == 1);
  }
}

// A thumb that has tapped an object of the stage may stay on the screen. This thumb must aim the water gun at the next
// notes, like any other finger.
TEST_F(ShootingTest, FingerOnStageObjectStillAimsTheGun) {
  Play("1 1, 3 1");
  Build(R"({"position": [0, -3], "CircleCollider": {"radius": 2}, "OnTapSprite": {}})");
  AimAt(1);
  PlayTo(1.5);
  EXPECT_EQ(Tally::ins->combo, 1);
}

TEST_F(ShootingTest, CrosshairFollowsFingerWithoutJumps) {
  game->preferences.SetText("current_gun_id", "lost");
  Play("9 0");
  EXPECT_EQ(Gun().gunID, "gun-1");
  Gun().SetGunPosXConfig(-3, 3);
  const float width = static_cast<float>(game->screen.Width());
  const auto moveTo = [&](float part) { game->input.Move(0, {width * part, 100}), Frames(1); };
  game->input.Press(0, {width * 0.9f, 100}), Frames(1);
  EXPECT_EQ(Aim(), 0) << "the crosshair must not jump to the finger";
  moveTo(0.8f);
  EXPECT_NEAR(Aim(), -1.2, 1e-3);
  moveTo(0.1f);
  EXPECT_EQ(Aim(), -3);
  moveTo(0.2f);
  EXPECT_NEAR(Aim(), -1.8, 1e-3) << "the crosshair must move back as soon as the finger does";
  moveTo(0);

  game->input.Press(1, {width * 0.5f, 100}), Frames(1);
  game->input.Move(1, {width * 0.9f, 100}), Frames(1);
  EXPECT_EQ(Aim(), -3) << "a second finger must be ignored";
  game->input.Lift(0), Frames(2);
  EXPECT_EQ(Aim(), -3) << "when the second finger takes over, the crosshair must not jump";
  game->input.Move(1, {width * 0.95f, 100}), Frames(1);
  EXPECT_NEAR(Aim(), -2.4, 1e-3);

  const float before = Aim();
  Gun().Object().Hide();
  game->input.Move(1, {width * 0.2f, 100}), Frames(1);
  Gun().Object().Show(), Frames(2);
  EXPECT_EQ(Aim(), before) << "movements while the gun is hidden must not count";
}

TEST_F(ShootingTest, NotesUnderCrosshairAreHitWhileFingerIsDown) {
  Play("1 1, 2 1, 2.2 3, 2.5 1 op, 3 1 1.5");
  AimAt(1), Lift(0);
  PlayTo(1.6);
  EXPECT_EQ(Tally::ins->missCount, 1) << "without a finger, the note must be missed";
  PlayTo(1.95), AimAt(1);
  PlayTo(2.7);
  EXPECT_EQ(Tally::ins->perfectCount, 1);
  EXPECT_EQ(Tally::ins->missCount, 2) << "the note in another lane must be missed";
  PlayTo(3.9);
  EXPECT_TRUE(Gun().audioSource->IsPlaying()) << "the water must sound as long as the note is held";
  const std::vector<BoxBase*> notes = Notes();
  const BoxBase& held = **std::ranges::find_if(notes, &BoxBase::canTouchLong);
  game->input.Press(1, {300, 300}), Frames(1);
  game->input.Lift(0), Frames(1);
  EXPECT_FALSE(held.IsTouchEnd()) << "another finger must be able to hold the note further";
  game->input.Move(1, {0, 300}), Frames(1);
  EXPECT_TRUE(held.IsTouchEnd()) << "the note must end when the crosshair leaves it";
  PlayTo(4.4);
  EXPECT_FALSE(Gun().audioSource->IsPlaying());
}

TEST_F(ShootingTest, NotesThatOverlapEarlierOnesAreLeftOut) {
  Play("1 1 + 1 3, 1.5 2 0.9, 1.8 0, 2.2 3 0.8, 2.5 1");
  PlayTo(1.2);
  std::vector<int> lanes;
  for (const BoxBase* box : Notes()) lanes.push_back(box->lane);
  EXPECT_THAT(lanes, ElementsAre(1, 2, 1));
}

// A stage can react when the player touches or misses a note. In this mode no finger touches notes, so the stage must react
// when the note is due.
TEST_F(ShootingTest, ListenersOfTaggedNotesReactWhenNoteIsDue) {
  Zarbo::EventHandler& events = *Build(R"({"EventHandler": {}})").Get<Zarbo::EventHandler>();
  const auto listener = [](const char* tag, NoteEventType type) {
    return std::make_shared<Zarbo::NoteEventItem>(1, tag, "", "", "", true, type);
  };
  const Zarbo::NoteEventItems ofStage = {listener("crate", NoteEventType::TOUCHED_NOTE),
                                         listener("", NoteEventType::MISS_NOTE)};
  events.AppendNoteEventListener(ofStage);
  events.ReplaceTaggedNotes();
  EXPECT_TRUE(events.HandleEvent(NoteEventType::GENERATE_NOTE, {1, "crate", true})) << "the listener must replace the note";
  EXPECT_TRUE(events.HandleEvent(NoteEventType::MISS_NOTE, {1, "", true})) << "listeners without a tag must work as before";
  EXPECT_EQ(ofStage.front()->eventType, NoteEventType::TOUCHED_NOTE) << "the stage's own listeners must not change";
}

struct SelectGunControllerTest : ShootingTest {
  SelectGunControllerTest() {
    game->preferences.SetText("current_gun_id", "gun-2");
    picker.Show();
  }
  SelectGunController& picker = Build(R"({"SelectGunController": {"gunsConfig": "GunsConfig", "container": "Guns",
                                            "btnSelectGun": "Select", "guideText": "Guide"},
      "children": [{"name": "Guns"}, {"name": "Select"}, {"name": "Guide", "Text": {}}]})")
                                    .Need<SelectGunController>();
};

TEST_F(SelectGunControllerTest, GunListWrapsAroundAndMayBeEmpty) {
  std::vector<std::string> seen;
  const auto look = [&] {
    for (const auto& gun : picker.listGuns)
      if (gun->IsActive()) seen.push_back(gun->name + (picker.btnSelectGun->IsActive() ? "" : "*"));
  };
  look(), picker.NextGun(), look(), picker.NextGun(), look(), picker.PrevGun(), look();
  EXPECT_THAT(seen, ElementsAre("gun-2*", "gun-3", "gun-1", "gun-3"));

  picker.listGuns.clear();
  picker.gunsConfig = game->resources.Make<GunsConfig>();
  picker.Show(), picker.NextGun(), picker.PrevGun(), picker.SelectGun();
}

// A player may start the advertisement with one thumb, and leave the screen with the other thumb at the same moment. The
// player must still get the water gun.
TEST_F(SelectGunControllerTest, WatchedAdGivesGunEvenIfPanelIsGone) {
  Frames(5);  // until an advertisement is loaded
  dynamic_cast<FakeAds&>(*game->platform.ads).mode = FakeAds::Mode::COLLECT;
  picker.NextGun();
  picker.SelectGun();
  picker.Object().DestroyNow();
  Wait(1);
  EXPECT_EQ(PlayerStats::GetCurrentGunId(), "gun-3");
}

}  // namespace

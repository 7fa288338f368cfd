#include <gmock/gmock.h>

#include "StageFixture.h"
#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Preferences.h"
#include "gameplay/BoxBase.h"
#include "hud/GameUI.h"
#include "hud/HealthBar.h"
#include "stage/DataEventHandler.h"
#include "stage/Dialog.h"
#include "stage/StageCamera.h"
#include "ui/CommonPopup.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class SetUpTest : public StageTest {
 protected:
  // Returns the names of the stage, the opponent, the drummer and the player.
  std::string Cast() const {
    std::string names = stage->Object().name;
    for (const auto& singer : {stage->opPlayer, stage->girlFriendPlayer, stage->myPlayer})
      names += singer->Object().IsActive() ? " " + singer->Object().name : " -";
    return names;
  }
};

TEST_F(SetUpTest, ChosenOpponentAndStageLastForOneSong) {
  game->preferences.SetText("InUseCharacter", "crab");
  game->preferences.SetText("OP-InUseCharacter", "otter");
  game->preferences.SetText("MAP-InUseCharacter", "silver-scales");
  Begin("low-tide");
  EXPECT_EQ(Cast(), "silver-scales otter Drummer crab");
  EXPECT_LT(stage->opPlayer->GetCenterPosition().x, stage->myPlayer->GetCenterPosition().x);
  EXPECT_LT(stage->opPlayer->Object().WorldScale().x, 0)
      << "it is mirrored, because its pictures are made for the other side";
  EXPECT_EQ(DataEventHandler::ins->eventJsonV2, "Level/low-tide-events")
      << "the stage gets the events of the song that is played";
  Begin("low-tide");
  EXPECT_EQ(Cast(), "low-tide Opponent Drummer crab");
}

// A singer that the player has chosen gets the drawing order of the one that it replaces. Otherwise it could be drawn in
// front of its tub, or behind a singer in the background.
TEST_F(SetUpTest, ChosenSingerGetsDrawingOrderOfReplacedOne) {
  const auto front = [](const Ref<Character>& singer) {
    int order = std::numeric_limits<int>::min();
    for (const auto* picture : singer->Object().AllBelow<SpriteRenderer>()) order = std::max(order, picture->order);
    return order;
  };
  Begin("spring-tide");
  const int player = front(stage->myPlayer), opponent = front(stage->opPlayer);
  for (const std::string singer : {"gull", "crab", "heron", "moonjelly", "otter-lantern"}) {
    game->preferences.SetText("InUseCharacter", singer);
    game->preferences.SetText("OP-InUseCharacter", singer);
    Begin("spring-tide");
    EXPECT_EQ(front(stage->myPlayer), player) << singer;
    EXPECT_EQ(front(stage->opPlayer), opponent) << singer;
  }
}

// Plays the song "low-tide" on the stage of another song. The events of "low-tide" must not change its own stage, because
// the next song on that stage would begin with these changes.
TEST_F(SetUpTest, EventsOnOtherStageDoNotChangeSongsOwnStage) {
  auto& events = game->resources.Load<SceneObject>("maps/low-tide")->Need<DataEventHandler>();
  Reader reader("test");
  events.listNoteEvents.front()->onTrigger.stored = {FindCall(events.Object(), "Hide", {}, reader)};
  game->preferences.SetText("MAP-InUseCharacter", "silver-scales");
  Begin("low-tide");
  DataEventHandler::ins->FireDueEvents(1000);
  EXPECT_TRUE(events.Object().IsActiveSelf());
}

// A stage can handle hits and misses in place of the game. If its song is played on another stage, the game must do it.
TEST_F(SetUpTest, GameHandlesHitsAndMissesOnOtherStage) {
  auto& events = game->resources.Load<SceneObject>("maps/low-tide")->Need<DataEventHandler>();
  const auto types = {NoteEventType::TOUCHED_NOTE, NoteEventType::MISS_NOTE};
  for (const char* tag : {"", "special"})
    for (const NoteEventType type : types)
      events.listNoteEvents.push_back(std::make_shared<Zarbo::NoteEventItem>(0, tag, "", "", "", true, type));
  for (const std::string map : {"low-tide", "silver-scales"}) {
    game->preferences.SetText("MAP-InUseCharacter", map);
    Begin("low-tide");
    for (const NoteEventType type : types) {
      EXPECT_EQ(Zarbo::EventHandler::ins->HandleEvent(type, {0, "", true}), map == "low-tide") << map;
      EXPECT_TRUE(Zarbo::EventHandler::ins->HandleEvent(type, {0, "special", true})) << map;
    }
  }
}

TEST_F(SetUpTest, IntroMusicPlaysUntilSongBegins) {
  LevelController::ins->StartGame(GameMode::FreePlay, "low-tide", false);
  game->scenes.Load("Game");
  Wait(3);
  EXPECT_GT(AudioManager2::Instance()->GetBgmTime(), 1);
  Shows().SkipAnimationOld();
  Frames(1);
  EXPECT_EQ(AudioManager2::Instance()->GetBgmTime(), 0);
}

// When the player has read the story to its end, the score and the hit line appear before the count-in, as after a skip.
TEST_F(SetUpTest, DisplayReturnsWhenStoryHasBeenRead) {
  LevelController::ins->StartGame(GameMode::FreePlay, "low-tide", false);
  game->scenes.Load("Game");
  Frames(6);
  const auto story = [&] { return game->world.Find<Dialog>(); };
  ASSERT_TRUE(story());
  EXPECT_FALSE(HitLines::ins->tTapArea->IsActive());
  for (; story(); Frames(1)) story()->OnSkip();
  EXPECT_TRUE(HitLines::ins->tTapArea->IsActive());
  EXPECT_TRUE(GameUI::ins->textInfo->Object().IsActive());
  EXPECT_FALSE(GameUI::ins->gButtonSkip->IsActive());
  Frames(5);
  const StageCamera& camera = *StageCamera::ins;
  EXPECT_EQ(camera.mainCamera->size, camera.baseCameraSize) << "a close-up must not cut off the hit line";
}

TEST_F(SetUpTest, UnknownChoicesLeaveStageUnchanged) {
  game->preferences.SetText("InUseCharacter", "nobody");
  game->preferences.SetText("NOTE-InUseCharacter", "../../secrets");
  game->preferences.SetText("MAP-InUseCharacter", "nowhere");
  Begin();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("chosen character"), HasSubstr("../"), HasSubstr("chosen notes")));
  EXPECT_EQ(Cast(), "low-tide Opponent Drummer Player");
  EXPECT_TRUE(HitLines::ins->tTapArea && NoteTimeline::ins->boxSquareTemplate);
}

TEST_F(SetUpTest, FailedSetUpShowsErrorMessage) {
  struct Case {
    const char *id, *fileId, *error;
    bool isIncludeInBuild;
  };
  for (const Case& c :
       {Case{"nowhere", "low-tide", "no stage for nowhere", true}, Case{"low-tide", "nowhere", "nowhere", true},
        Case{"low-tide", "low-tide", "downloaded asset", false}}) {
    const auto song = std::make_shared<Song>();
    song->id = c.id;
    song->fileId = c.fileId;
    song->isIncludeInBuild = c.isIncludeInBuild;
    LevelController::ins->listSong = {song};
    LevelController::ins->currentSongId = 0;
    game->scenes.Load("Game");
    Frames(6);
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr(c.error)));
    EXPECT_TRUE(CommonPopup::ins->container->IsActive()) << c.error;
  }
}

TEST_F(SetUpTest, SingersAreSwappedOnlyIfSongAllowsIt) {
  LevelController::ins->isSwapCharacter = true;
  Begin("foghorn");
  EXPECT_EQ(Cast(), "foghorn Opponent Drummer Player");
  EXPECT_FALSE(LevelController::ins->isSwapCharacter);
  LevelController::ins->isSwapCharacter = true;
  LevelController::ins->GetCurrentSong()->UnlockChar2();
  Begin("foghorn");
  EXPECT_EQ(Cast(), "foghorn Player Drummer Opponent");
}

TEST_F(SetUpTest, SongRunsWithoutOpponentOrDrummer) {
  const auto solo = BuildObject(Json::Parse(R"({"use": "maps/low-tide", "name": "Solo",
      "MapData": {"opPlayer": null, "girlFriendPlayer": null, "textScoreBonusEffect": null}})"),
                                "test");
  LevelController::ins->mapPreload = *solo;
  LevelController::ins->mapPreloadId = "low-tide";
  Begin("low-tide");
  Wait(10);
  EXPECT_EQ(stage->Object().name, "Solo");
  EXPECT_TRUE(MusicController::ins->isSongRunning);
  EXPECT_GT(Tally::ins->missCount, 0);
  EXPECT_TRUE(HealthBar::ins->myIcon->IsEnabled());
  EXPECT_FALSE(HealthBar::ins->opIcon->IsEnabled()) << "without a face, the icon would be a white box";
  EXPECT_FALSE(LevelController::ins->mapPreload) << "a preloaded stage is only used once";
}

TEST_F(SetUpTest, StageCanReplaceBarsLinesNotesAndAnimations) {
  const auto own = BuildObject(Json::Parse(R"({"use": "maps/low-tide", "name": "Own",
      "MapData": {"healthBarCustom": "Health", "timeBarCustom": "Time", "tapArea": "Line", "shortNote": "Note", "maxHealth": 4,
                  "listLoseAnimation": ["Lost"], "animCustomGameOver": "Over"},
      "children": [{"use": "templates/hud/health-bar", "name": "Health", "active": false},
                   {"use": "templates/hud/time-bar", "name": "Time", "active": false},
                   {"use": "notes/tap-area", "name": "Line", "scale": 2},
                   {"use": "notes/short", "name": "Note", "active": false},
                   {"name": "Lost", "active": false, "Animator": {"controller": "maps/pulse"}},
                   {"name": "Over", "active": false, "Animator": {"controller": "maps/pulse"}}]})"),
                               "test");
  LevelController::ins->mapPreload = *own;
  LevelController::ins->mapPreloadId = "low-tide";
  Begin("low-tide");
  Wait(4);
  const SceneObject& safeArea = *GameUI::ins->Object().Child("SafeArea");
  for (const char* bar : {"Health", "Time"}) EXPECT_TRUE(safeArea.Child(bar)->IsActive()) << bar;
  for (const char* bar : {"HealthBar", "TimeBar"}) EXPECT_FALSE(safeArea.Child(bar)->IsActive()) << bar;
  EXPECT_EQ(HitLines::ins->tTapArea->name, "Line");
  EXPECT_EQ(HitLines::ins->tTapArea->WorldScale().x, 1);
  const SceneObject& note = NoteTimeline::ins->ActiveBoxes().at(0)->Object();
  EXPECT_TRUE(note.name == "Note" && note.IsActive());

  HealthBar::ins->DecreaseHP(2);
  EXPECT_FALSE(safeArea.Child("Time")->IsActive());
  Wait(1.1);
  EXPECT_TRUE(stage->Object().Child("Lost")->IsActive());
  GameUI::ins->onGivenUp.Raise();
  EXPECT_TRUE(stage->Object().Child("Over")->IsActive());
}

TEST_F(SetUpTest, TestMapShowsItsStageAndKeepsPlayersChoice) {
  game->preferences.SetText("MAP-InUseCharacter", "silver-scales");
  Build(R"({"TestMap": {"mapData": "maps/foghorn"}})");
  Wait(5);
  EXPECT_EQ(MapData::ins->Object().name, "foghorn");
  Begin("low-tide");
  EXPECT_EQ(stage->Object().name, "silver-scales");
}

TEST_F(SetUpTest, PreloadedStageIsOnlyUsedForItsSong) {
  LevelController::ins->mapPreload = game->resources.Load<SceneObject>("maps/foghorn");
  LevelController::ins->mapPreloadId = "very-low-tide";
  Begin("low-tide");
  EXPECT_EQ(stage->Object().name, "low-tide");
}

// An animation can change the stage's noteMappingData, which is kept after the song. So every new song must reset the
// changes.
TEST_F(SetUpTest, NoteMappingIsResetForEachPlay) {
  NoteMappingData mapping;
  mapping.listRuntime.emplace_back();
  const auto stageOfNotes = BuildObject(Json::Parse(R"({"use": "maps/low-tide"})"), "test");
  stageOfNotes->Need<MapData>().noteMappingData = mapping;
  LevelController::ins->mapPreload = *stageOfNotes;
  LevelController::ins->mapPreloadId = "low-tide";
  Begin("low-tide");
  EXPECT_TRUE(mapping.listRuntime.empty());
}

TEST_F(SetUpTest, WholeStageWidthIsVisibleOnEveryScreen) {
  struct Case {
    int width, height;
    float halfHeight, stageScale, notch = 0;
  };
  for (const Case& c :
       {Case{540, 960, 5.689f, 1}, {540, 960, 5.689f, 0.9f, 48}, {540, 1200, 7.111f, 1, 48}, {600, 800, 5.333f, 0.9375f}}) {
    game->screen.Resize(c.width, c.height);
    game->screen.notches = {0, 0, 0, c.notch};
    Begin();
    EXPECT_NEAR(StageCamera::ins->baseCameraSize, c.halfHeight, 0.001);
    EXPECT_NEAR(HitLines::ins->tTapArea->position.y / StageCamera::ins->baseCameraSize, -2.9 / 5.6889, 0.001)
        << "the line keeps its place on the screen";
    EXPECT_NEAR(StageCamera::ins->background->scale.x, c.stageScale, 0.001)
        << "larger singers would be cut at the sides, or stand behind the score that a notch pushes down";
  }
}

}  // namespace

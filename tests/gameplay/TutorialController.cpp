#include "gameplay/TutorialController.h"

#include "engine/draw/Screen.h"
#include "gameplay/BoxBase.h"
#include "gameplay/GameController.h"
#include "gameplay/GameFixture.h"
#include "stage/Dialog.h"
#include "stage/RunningSong.h"

namespace {

using State = GameController::GameState;

class TutorialControllerTest : public RunningSong {
 protected:
  struct Controller : GameController {
    void OnStart() override {}
    void OnUpdate() override {}
    void OnDestroy() override {}
  };

  TutorialControllerTest() {
    WriteContent("resources/tutorial-hand.json", R"({"name": "Hand"})");
    WriteContent("resources/tutorial-warning.json", R"({"name": "Warning", "scale": 0.5})");
    WriteContent(
        "resources/tutorial-opponent-note.json",
        R"({"name": "Box", "active": false, "Canvas": {}, "Dialog": {"dialogText": "Words", "dialogTextId": "theirs"},
                     "children": [{"name": "Words", "Text": {}}]})");
    for (const std::string text : {"theirs", "tutorial-long-note", "tutorial-wrong-tap"})
      WriteContent("resources/maps/" + text + ".txt", ":toad:" + text);
    Board& board = *NoteTimeline::ins->boards.front();
    board.defaulBoxPos = {board.Object()};
    song = scene.Add<Controller>();
    song->gameState = State::PLAYING;
    scene.Add<TutorialController>();
    Frames(1);
  }

  BoxBase& PutNote(float x, float y, bool isOpponent = false, bool isLong = false) {
    SceneObject& object =
        Build(R"({"name": "Note", "SpriteRenderer": {}, "BoxBase": {"icon": ".", "isBoxTouchFail": true}})");
    object.position = {x, y, 0};
    (isLong ? NoteTimeline::ins->boxSquareLongPool : NoteTimeline::ins->boxSquarePool).Add(object);
    auto& note = object.Need<BoxBase>();
    note.isOpponent = isOpponent;
    note.board = NoteTimeline::ins->boards.front();
    return note;
  }
  void Touch(BoxBase& note) {
    note.isTouched = true;
    song->onTouchBox.Raise(&note);
  }

  // Returns the names of the visible markers, each with its x coordinate.
  std::string Markers() {
    std::string markers;
    for (const auto& root : game->world.Roots())
      if (root->name == "Hand" || root->name == "Warning")
        markers += fmt::format("{} {} ", root->name, root->WorldPosition().x);
    return markers;
  }
  Dialog* OpenDialog() { return game->world.Find<Dialog>(); }

  Ref<Controller> song;
};

TEST_F(TutorialControllerTest, SongPausesForEachLateShortNote) {
  BoxBase& first = PutNote(-1, -0.74f);
  Frames(1);
  EXPECT_EQ(song->gameState, State::PLAYING);
  first.Object().position.y = -0.75f;
  BoxBase& second = PutNote(1, -0.8f);
  Frames(3);
  EXPECT_EQ(song->gameState, State::PAUSE_TUTORIAL);
  EXPECT_EQ(Markers(), "Hand -1 ") << "only one note is explained at a time";
  Touch(first);
  EXPECT_EQ(song->gameState, State::PLAYING);
  Frames(2);
  EXPECT_EQ(Markers(), "Hand 1 ");
  Touch(second);
  Frames(2);
  EXPECT_EQ(Markers(), "");
  EXPECT_EQ(song->gameState, State::PLAYING);
}

TEST_F(TutorialControllerTest, OpponentNotesAreExplainedOnceAfterFirstHit) {
  PutNote(-2, 1, true).isShowNote = false;
  BoxBase& theirs = PutNote(2, 1, true);
  theirs.icon->order = 50;
  Frames(2);
  EXPECT_EQ(song->gameState, State::PLAYING);
  BoxBase& mine = PutNote(0, -1);
  Frames(1);
  Touch(mine);
  Frames(2);
  EXPECT_EQ(Markers(), "Warning 2 ");
  EXPECT_EQ(song->Object().Need<TutorialController>().currentMarker->scale, glm::vec3(-0.5f, 0.5f, 0.5f));
  EXPECT_EQ(theirs.icon->order, 200);
  ASSERT_TRUE(OpenDialog());
  OpenDialog()->OnSkip();
  Frames(2);
  EXPECT_EQ(theirs.icon->order, 50);
  EXPECT_EQ(Markers(), "");
  EXPECT_EQ(song->gameState, State::PLAYING);
}

TEST_F(TutorialControllerTest, NextTutorialPauseClosesOldExplanation) {
  BoxBase& longNote = PutNote(0, 1, false, true);
  Frames(2);
  EXPECT_EQ(Markers(), "Hand 0 ");
  Touch(longNote);
  EXPECT_TRUE(OpenDialog());
  PutNote(1, -1);
  Frames(2);
  EXPECT_FALSE(OpenDialog());
  EXPECT_EQ(song->gameState, State::PAUSE_TUTORIAL);
  EXPECT_EQ(Markers(), "Hand 1 ");
}

TEST_F(TutorialControllerTest, MissingTutorialTextDoesNotStopSong) {
  std::filesystem::remove(folder / "content/resources/maps/tutorial-wrong-tap.txt");
  song->onMissOrWrongTapBox.Raise(nullptr);
  Frames(2);
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(song->gameState, State::PLAYING);
  EXPECT_EQ(Markers(), "");
}

// The window may change while the tutorial waits for a touch, for example when a phone is turned. The note must stay on
// the hit line, under the hand that points at it. When the song continues, the note must be in time with the music again.
TEST_F(GameFixture, ExplainedNoteStaysOnHitLineAfterResize) {
  Play("2 1 1");
  GameController& song = *GameController::THIS;
  song.Object().Add<TutorialController>();
  for (int i = 0; i < 300 && song.gameState != State::PAUSE_TUTORIAL; ++i) Frames(1);
  const BoxBase& note = *Notes().front();
  game->screen.Resize(540, 1170);
  Frames(20);
  EXPECT_NEAR(note.board->DistanceToLine(note), 0, 0.02);
  for (Dialog* box = game->world.Find<Dialog>(); box && box->Object().IsActive(); Frames(1)) box->OnSkip();
  Frames(10);
  ASSERT_TRUE(IsPlaying());
  EXPECT_NEAR(note.board->DistanceToLine(note), (NoteTimeline::TimeOnLine(note) - SongTime()) * NoteTimeline::ins->boxSpeed,
              0.02);
}

// Plays a short note and then a long one in the tutorial. One finger must be enough for both notes. If the player is late
// for the short note, the song waits.
TEST_F(GameFixture, ExplainedLongNoteCanBeHeldAfterShortOne) {
  for (const bool isLate : {false, true}) {
    SCOPED_TRACE(isLate);
    Play("1.7 0, 2 1 1");
    GameController::THIS->Object().Add<TutorialController>();
    PlayTo(1.69);
    if (isLate) Frames(30);
    EXPECT_EQ(IsPlaying(), !isLate);
    Tap(0), Frames(20);
    EXPECT_FALSE(IsPlaying());
    Press(1), Frames(30);
    EXPECT_TRUE(Notes().back()->canTouchLong);
    EXPECT_TRUE(IsPlaying()) << "the tutorial must not pause the song again";
    Lift(1);
  }
}

}  // namespace

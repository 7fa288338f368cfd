#include "ControllerFixture.h"
#include "engine/sound/AudioClip.h"
#include "hud/GameUI.h"
#include "ui/SettingController.h"

namespace {

class TimelineTest : public ControllerFixture {
 protected:
  // Runs the game for this long, and checks in each frame that the notes are in time with their sound.
  void Watch(double seconds) {
    for (int i = 0; i < seconds * 60; ++i) {
      Frames(1);
      watch.Look();
    }
  }
  void Resume() {
    Game().ResumeGame();
    for (int i = 0; i < 300 && !IsPlaying(); ++i) Frames(1);
  }

  void LoseAndRevive() {
    HealthBar::ins->Decrease(100);
    GameUI::ins->gReplayScreen->Hide();
    Game().Revival(false);
  }

  NoteSyncMeter watch;
};

// Whatever happens in a song, each note must be on the hit line when its sound is heard.
TEST_F(TimelineTest, NotesStayInTimeWithMusic) {
  const struct {
    const char* name;
    std::function<void()> happens;  // called half a second after notes begin to move
    float startTime = 0;            // where the song begins, in seconds
  } CASES[] = {
      {"normal", [] {}},
      {"paused before the music", [&] { Game().PauseGame(), Frames(20), Resume(); }},
      {"paused in the middle", [&] { Watch(2), Game().PauseGame(), Frames(20), Resume(); }},
      {"resumed twice",
       [&] { Watch(2), Game().PauseGame(), Game().ResumeGame(), Frames(30), Game().PauseGame(), Resume(); }},
      {"note delay changed in a pause",
       [&] {
         SettingController::timeNoteDelay = 100, Frames(30);
         Game().PauseGame(), SettingController::timeNoteDelay = 0, Resume();
       }},
      {"revived", [&] { Watch(4), LoseAndRevive(), Resume(); }},
      {"revived at the start", [&] { Watch(1.2), LoseAndRevive(), Resume(); }},
      {"revived and paused",
       [&] {
         Watch(4), LoseAndRevive();
         Frames(60), Game().PauseGame(), Frames(20), Resume();
       }},
      {"twice as fast", [&] { Watch(2.3), NoteTimeline::ins->ChangeSpeed(12.5f); }},
      {"slower and slower",
       [&] {
         for (float v = 9; v > 4; v -= 0.05f) NoteTimeline::ins->ChangeSpeed(v), Watch(0.02);
       }},
      {"skipped", [&] { Watch(1), Game().SkipTime(2.5f); }},
      {"begun in the middle", [] {}, 3},
      {"begun in the middle and paused", [&] { Game().PauseGame(), Frames(20), Resume(); }, 3},
      {"slow frames",
       [&] {
         for (int i = 0; i < 40; ++i) Frames(1, 0.13), watch.Look();
       }},
      {"game at half speed", [&] { Watch(2), Game().changeGameSpeed(0.5f), Watch(4); }},
  };
  for (const auto& [name, happens, startTime] : CASES) {
    SCOPED_TRACE(name);
    watch = {};
    TestedSong().startTime = startTime;
    Play(
        "0.2 0 op, 0.5 1, 1 2 0.8, 1.5 3, 2.2 0, 2.6 1 op, 3 2, 3.4 0 1 op, 4 1, 4.5 3 1.2, 5.2 2, 6 0 op, 6.5 1, 7 2, 8 3");
    Frames(30);
    happens();
    Watch(6);
    EXPECT_GT(watch.notes, 4);
    EXPECT_LT(watch.furthest, 0.001);
  }
}

// `notes` describes the notes that the game makes from `chart`: the lane of each, "op" for the opponent's, brackets for
// hidden ones, "=" for long ones.
TEST_F(TimelineTest, ChartNotesAreCreatedHiddenOrDropped) {
  const struct {
    const char* chart;
    const char* notes;
  } CASES[] = {
      {"1 0, 1.2 3 0.8", "0 3="},
      {"1 0, 1.005 0, 1.005 1", "0 1"},            // the second note is dropped: a finger can't tap twice within 5 ms
      {"0.6 2 1, 0.8 2 0.2, 1 1", "2= 1"},         // the second note is dropped: a long note still fills its lane
      {"1 2, 1.4 1 op, 1.6 3 op", "2 (op1) op3"},  // op1 is hidden: it comes within half a second of the player's note
      {"0.2 0 1.2, 0.6 0 1 op", "0= (op0=)"},      // the opponent's note doesn't shorten the player's
      {"1 5", "1"},                                // lane numbers repeat: 5 is lane 1
  };
  for (const auto& [chart, notes] : CASES) {
    Play(chart);
    PlayTo(0.5);
    std::string made;
    for (const BoxBase* note : Notes()) {
      std::string text = (note->isOpponent ? "op" : "") + std::to_string(note->lane) + (note->IsLongNote() ? "=" : "");
      if (!note->isShowNote) text = "(" + text + ")";
      made += (made.empty() ? "" : " ") + text;
    }
    EXPECT_EQ(made, notes) << chart;
  }
}

TEST_F(TimelineTest, LongNoteIsCutWhereNextOneInLaneBegins) {
  Play("0.2 1 1, 0.9 1 1, 1 0 1, 1.1 0 1 op");
  PlayTo(0.1);
  const std::vector<BoxBase*> notes = Notes();
  ASSERT_EQ(notes.size(), 4);
  EXPECT_NEAR(notes[0]->sizeY, 0.7f * 6.25f, 0.001);
  EXPECT_NEAR(notes[1]->sizeY, 6.25f, 0.001);
  EXPECT_NEAR(notes[2]->sizeY, 6.25f, 0.001);
}

TEST_F(TimelineTest, StageCanReplaceLongNotesWithShortOnes) {
  Play("1 2 1, 1.5 3 1");
  NoteMappingData looks;
  looks.listNoteTemplate = {{.id = 2, .isShortNoteOnly = true}};
  MapData::ins->noteMappingData = looks;
  PlayTo(0.5);
  ASSERT_EQ(Notes().size(), 2);
  EXPECT_FALSE(Notes()[0]->lineObj) << "it has no body";
  EXPECT_TRUE(Notes()[1]->lineObj);
}

TEST_F(TimelineTest, LongNoteBecomesShortIfItsTemplateHasNoBody) {
  Play("1 2 1");
  NoteMappingData looks;
  looks.list = {{.id = 2, .mappingId = 2, .mappingTag = "soap"}};
  looks.listNoteTemplate = {{.id = 2, .tag = "soap", .longNote = game->resources.Load<SceneObject>("notes/short")}};
  MapData::ins->noteMappingData = looks;
  PlayTo(0.5);
  EXPECT_FALSE(Notes().at(0)->IsLongNote());
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("has no lineObj")));
}

// Checks which notes of a chord form a pair. One finger can hit both notes of a pair.
TEST_F(TimelineTest, NeighbouringNotesOfChordFormPairs) {
  const struct {
    const char* chart;
    const char* partners;  // for each note: the lane of the note that it forms a pair with, or -
  } CASES[] = {{"1 0 + 1 1 + 1 2 + 1 3", "1 0 3 2"},
               {"1 0 + 1 1 + 1 3", "1 0 -"},
               {"1 0 + 1 1", "- -"},
               {"1 1 + 1 2 + 1 3", "- 3 2"}};
  for (const auto& [chart, partners] : CASES) {
    Play(chart);
    PlayTo(0.5);
    std::string found;
    for (const BoxBase* note : Notes())
      found += (found.empty() ? "" : " ") + (note->relationshipBox ? std::to_string(note->relationshipBox->lane) : "-");
    EXPECT_EQ(found, partners) << chart;
  }
}

// In a player's own song, the game makes a note wherever a tone begins. The two singers take turns after a fixed number of
// beats.
TEST_F(TimelineTest, OnsetsOfPlayersOwnSongBecomeNotesOnce) {
  auto song = std::make_shared<CustomSongData>();
  for (int i = 0; i < 14; ++i) song->onsets.push_back({0.5f * static_cast<float>(i + 1), static_cast<float>(i % 5), 0.1f});
  for (int i = 0; i < 40; ++i) song->beats.push_back({0.25f * static_cast<float>(i), 240});
  WriteSound(folder / "own.wav", 9, [](double) { return 0; });
  Session().customAudioClip = AudioClip::ReadInBackground((folder / "own.wav").string(), "own");
  Session().customSongData = song;
  Play("9 0");
  Watch(3);
  LoseAndRevive();
  Resume();
  Watch(9);
  EXPECT_EQ(NoteTimeline::ins->generatedNoteCount, 14);
  EXPECT_LT(watch.furthest, 0.001);
  EXPECT_EQ(Tally::ins->playerNoteCount, 7);
}

}  // namespace

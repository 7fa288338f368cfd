#include "audio/MusicController.h"

#include <gmock/gmock.h>

#include "audio/SongFixture.h"
#include "engine/sound/AudioSource.h"
#include "songs/ChartObject.h"

using testing::ElementsAre;
using testing::Pointwise;

namespace {

class MusicControllerTest : public SongFixture {
 protected:
  MusicControllerTest() {
    WriteChart("tune", "1 1 2|4 5|7");
    WriteMusic("tune", 10);
  }

  // Takes all groups of notes that are due at this time, and returns their start times.
  std::vector<float> Take(float time) {
    std::vector<float> times;
    while (const ChartGroup* group = clock->getNextNotes(false, time)) times.push_back(group->front().startTime);
    return times;
  }
};

TEST_F(MusicControllerTest, NotesAreReturnedOnceWhenDue) {
  Load();
  EXPECT_THAT(Take(0.99f), ElementsAre());
  EXPECT_THAT(Take(1), ElementsAre(1, 1));
  EXPECT_THAT(Take(4), ElementsAre(2, 4));
  EXPECT_EQ(clock->GetNextNoteByDataForTest(9)->front().startTime, 1);
  clock->SkipNoteToTime(6.9f);
  EXPECT_THAT(Take(100), ElementsAre(7));
  EXPECT_THAT(Take(100), ElementsAre());
  EXPECT_EQ(clock->resetDataForRevival(2.1f), 3);
  EXPECT_THAT(Take(100), ElementsAre(4, 5, 7));
}

TEST_F(MusicControllerTest, EachDifficultyHasItsOwnChart) {
  WriteChart("file-easy", "3");
  WriteChart("file-hard", "6");
  song->fileId = "file";
  const std::pair<Difficulty, float> cases[] = {{Difficulty::easy, 3}, {Difficulty::hard, 6}};
  for (const auto& [difficulty, first] : cases) {
    LevelController::ins->gameDifficultMode = difficulty;
    clock->Init(song, {});
    EXPECT_THAT(Take(9), ElementsAre(first));
  }
  LevelController::ins->gameDifficultMode = Difficulty::normal;
  EXPECT_THROW(clock->Init(song, {}), ChartError);
}

TEST_F(MusicControllerTest, BeatEventsFollowTheMusic) {
  struct Case {
    int bpm;
    double speed;
    std::vector<float> beats;  // song times
  };
  // Beats are raised 0.225 seconds late. At 300 beats a minute this is longer than a beat, so every other one is skipped.
  const Case cases[] = {{120, 1, {0.225f, 0.725f, 1.225f, 1.725f}},
                        {60, 1, {0.225f, 1.225f}},
                        {60, 2, {0.225f, 1.225f}},
                        {300, 1, {0.225f, 0.625f, 1.025f, 1.425f, 1.825f}},
                        {0, 1, {}}};
  for (const Case& now : cases) {
    SCOPED_TRACE(now.bpm);
    WriteChart("tune", "1", now.bpm);
    clock->Dispose();
    Load();
    clock->SetTimePlayMusic(0.1f);
    player->ChangePlaybackSpeed(static_cast<float>(now.speed));
    std::vector<float> heard;
    clock->onBPMTick.Add(clock.get(), [&](int bpm) {
      EXPECT_EQ(bpm, now.bpm);
      heard.push_back(clock->GetCurrentTimePlay());
    });
    clock->PlayMusic();
    while (clock->GetCurrentTimePlay() < 1.95f) Frames(1);
    clock->onBPMTick.Clear();
    ASSERT_EQ(heard.size(), now.beats.size());
    for (size_t i = 0; i < heard.size(); ++i) EXPECT_NEAR(heard[i], now.beats[i] + 0.01 * now.speed, 0.01 * now.speed);
  }
}

// In the ball-hopping mode, the song is rewound after a pause. The beat must go on from the new position.
TEST_F(MusicControllerTest, BeatsContinueAfterJumpBack) {
  Load();
  clock->PlayMusic();
  while (clock->GetCurrentTimePlay() < 6.1f) Frames(1);
  std::vector<float> heard;
  clock->onBPMTick.Add(clock.get(), [&](int) { heard.push_back(clock->GetCurrentTimePlay()); });
  clock->SetTimePlayMusic(2.3f);
  while (clock->GetCurrentTimePlay() < 3.6f) Frames(1);
  ASSERT_EQ(heard.size(), 2);
  EXPECT_NEAR(heard[0], 2.735, 0.02);
  EXPECT_NEAR(heard[1], 3.235, 0.02);
}

TEST_F(MusicControllerTest, SongEndsWithItsTrackOrAtItsEndTime) {
  struct Case {
    float endTime;
    bool isCustom;
    double end;
  };
  for (const Case& now : {Case{0, false, 10}, Case{6, false, 6}, Case{30, false, 10}, Case{6, true, 10}}) {
    SCOPED_TRACE(now.endTime);
    song->endTime = now.endTime;
    if (now.isCustom)
      LevelController::ins->customAudioClip =
          AudioClip::ReadInBackground(folder / "content/resources/MusicData/tune.mp3", "own");
    clock->Dispose();
    Load();
    clock->SetTimePlayMusic(static_cast<float>(now.end) - 2);
    clock->PlayMusic();
    double lastNote = 0;
    while (!clock->CheckEndSong()) {
      if (clock->CanGenerateNextNote()) lastNote = clock->GetCurrentTimePlay();
      Frames(1);
    }
    EXPECT_NEAR(clock->GetCurrentTimePlay(), now.end - 0.13, 0.02);
    EXPECT_NEAR(lastNote, now.end - 1.14, 0.02);
    EXPECT_FALSE(player->audioSource->IsPlaying());
  }
}

TEST_F(MusicControllerTest, LoadingRaisesSkipAndReadyEvents) {
  song->startTime = 4.5f;
  Load();
  EXPECT_THAT(events, ElementsAre("skip 4.5", "start 1"));
  EXPECT_FLOAT_EQ(clock->GetCurrentTimePlay(), 4.5f);
  EXPECT_THAT(Take(100), ElementsAre(5, 7));
  EXPECT_EQ(clock->GetTotalTimePlay(), 10);
}

// The song's clock must match what is heard, whatever happened before. Otherwise notes would reach the hit line too early or
// too late.
TEST_F(MusicControllerTest, SongTimeMatchesTheSound) {
  const auto frames = [&](int count) {
    double farthest = 0;
    for (int i = 0; i < count; ++i) {
      game->RunFrame(i == 20 ? 0.2 : 1 / 60.0);
      farthest = std::max(farthest, DifferenceFromSignal(game->sound.Recorded(), clock->GetCurrentTimePlay()));
    }
    return farthest;
  };
  struct Case {
    const char* what;
    float startTime;
    std::function<void()> act;
  };
  const Case cases[] = {
      {"normal", 0, [] {}},
      {"begins in the middle", 3.3f, [] {}},
      {"paused before the music", 0, [&] { clock->PauseMusic(), frames(13), clock->PlayMusic(); }},
      {"paused", 0, [&] { frames(100), clock->PauseMusic(), frames(13), clock->PlayMusic(); }},
      {"revived", 0,
       [&] {
         frames(150), clock->PauseMusic(), frames(13);
         clock->SetTimePlayMusic(clock->GetCurrentTimePlay() - 0.7f), clock->RewindSilently(1.28f), clock->PlayMusic();
       }},
      {"twice as fast", 0, [&] { player->ChangePlaybackSpeed(2); }},
      {"moved", 0, [&] { frames(100), clock->SetTimePlayMusic(5.1f); }},
  };
  for (const Case& now : cases) {
    SCOPED_TRACE(now.what);
    song->startTime = now.startTime;
    clock->Dispose();
    player->ChangePlaybackSpeed(1);
    Load();
    game->sound.Record(true);
    clock->RewindSilently(1.28f);
    EXPECT_NEAR(clock->GetCurrentTimePlay(), now.startTime - 1.28, 0.0001);
    clock->PlayMusic();
    frames(30);
    now.act();
    EXPECT_LT(frames(200), 0.001);
    EXPECT_GT(clock->GetCurrentTimePlay(), 1);
  }
}

TEST_F(MusicControllerTest, LongNotesCountAsSeveral) {
  WriteContent("resources/Level/tune.json", R"({"bpm": 1, "num_note": 3, "track_1": [{"notes": [
      [{"start_time": 1, "length": 2, "mustHitSection": true}, {"start_time": 1, "length": 1, "mustHitSection": false}],
      [{"start_time": 2, "length": 3, "mustHitSection": true, "note_tag": "lamp"}, {"start_time": 2, "note_tag": ""}]]}]})");
  clock->Init(song, {});
  const SongNoteCounts counts = clock->GetSongDetail(false, 1.5f), swapped = clock->GetSongDetail(true, 1.5f);
  EXPECT_THAT((std::vector{counts.MyNoteUnits, counts.MyNoteCount, counts.OpNoteUnits, counts.OpNoteCount}),
              ElementsAre(2, 1, 2, 2));
  EXPECT_THAT((std::vector{swapped.MyNoteUnits, swapped.MyNoteCount, swapped.OpNoteUnits, swapped.OpNoteCount}),
              ElementsAre(2, 2, 2, 1));
  song->startTime = 1;
  EXPECT_EQ(clock->GetSongDetail(false, 1.5f).OpNoteCount, 1) << "notes that are never played must not count";
  song->endTime = 2.1f;  // a song is over a moment before its end
  EXPECT_EQ(clock->GetSongDetail(false, 1.5f).OpNoteCount, 0);
}

}  // namespace

#include "audio/SongAnalysisTask.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "SoundFiles.h"
#include "TestGame.h"
#include "songs/LevelChart.h"

namespace {

class SongAnalysisTest : public TestGame {
 protected:
  SongAnalysisTest() : TestGame(true) {}
};

// Analyses songs of the game without their charts. It should find most of the notes in the charts, and few others.
TEST_F(SongAnalysisTest, FindsTempoAndNotesOfSongs) {
  const struct {
    const char* song;
    float bpm;
    double loudness;
  } CASES[] = {{"foghorn", 126, 1}, {"low-tide", 112, 0.02}, {"silver-scales", 138, 1}};
  for (const auto& [song, bpm, loudness] : CASES) {
    MixSong(song, folder / "song.wav", loudness);
    SongAnalysisTask analysis((folder / "song.wav").string());
    ASSERT_TRUE(analysis.IsDone());
    const CustomSongData& heard = analysis.Result();
    ASSERT_GT(heard.beats.size(), 100) << song;
    EXPECT_EQ(heard.beats[0].bpm, bpm) << song;
    EXPECT_NEAR(std::remainder(heard.beats.back().time, 60 / bpm), 0, 0.05) << song << ": time of the last beat";

    std::vector<float> sung;
    const LevelChart chart(song, std::string(song) + "-hard");
    for (const ChartSegment& segment : chart.segments)
      for (const ChartGroup& group : segment.notes) sung.push_back(group.front().startTime);
    const auto notes = ChooseNotes(heard, Difficulty::normal);
    const auto right = std::ranges::count_if(notes, [&](const auto& note) {
      return std::ranges::any_of(sung, [&](float time) { return std::abs(time - note.time) <= 0.05f; });
    });
    EXPECT_GT(notes.size(), sung.size() / 2) << song;
    EXPECT_GT(notes.size(), ChooseNotes(heard, Difficulty::easy).size()) << song;
    EXPECT_LT(notes.size(), ChooseNotes(heard, Difficulty::hard).size()) << song;
    EXPECT_GT(static_cast<double>(right) / static_cast<double>(notes.size()), 0.7) << song;
    for (size_t i = 1; i < notes.size(); ++i) {
      if (notes[i].time - notes[i - 1].time > 0.4f) continue;
      EXPECT_NE(notes[i].lane < 2, notes[i - 1].lane < 2)
          << song << ": one hand must not hit two notes in quick succession, as at " << notes[i].time;
    }
  }
}

// Bowed notes begin softly, have vibrato and overlap. The analysis should find each of them once, and few others.
TEST_F(SongAnalysisTest, FindsOnsetsOfSoftTones) {
  constexpr double TONE = 0.6, SWELLS = 0.08;                    // seconds
  constexpr int COUNT = 50, TUNE[] = {0, 2, 4, 5, 7, 4, 2, -1};  // semitones
  const auto bow = [&](double time, int number) {
    const double since = time - number * TONE;
    const double loudness = std::clamp(std::min(since, TONE + SWELLS - since) / SWELLS, 0.0, 1.0);
    const double pitch = 440 * std::exp2(TUNE[number % std::size(TUNE)] / 12.0);
    const double turns = pitch * (time + 0.0004 * std::sin(2 * std::numbers::pi * 5.5 * time));
    double sum = 0;
    for (int i = 1; i <= 8; ++i) sum += std::sin(2 * std::numbers::pi * i * turns) / i;
    return sum * loudness / 8;
  };
  WriteSound(folder / "bowed.wav", COUNT * TONE, [&](double time) {
    const int number = static_cast<int>(time / TONE);
    return bow(time, number) + (number > 0 ? bow(time, number - 1) : 0);
  });
  SongAnalysisTask analysis((folder / "bowed.wav").string());
  ASSERT_TRUE(analysis.IsDone());
  const auto& onsets = analysis.Result().onsets;
  int found = 0;
  for (int i = 1; i < COUNT; ++i) found += !OnsetsNear(onsets, static_cast<float>(i * TONE + SWELLS / 2), 0.07f).empty();
  EXPECT_GT(found, COUNT * 0.9);
  EXPECT_LT(onsets.size(), COUNT * 1.2);
}

}  // namespace

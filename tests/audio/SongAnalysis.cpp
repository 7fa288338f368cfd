#include "audio/SongAnalysis.h"

#include <algorithm>
#include <cmath>

#include "SoundFiles.h"
#include "TestGame.h"
#include "songs/LevelChart.h"

namespace {

class SongAnalysisTest : public TestGame {
 protected:
  SongAnalysisTest() : TestGame(true) {}
};

// Nobody tells it where the notes of our own songs are. It should find most of them, and little else.
TEST_F(SongAnalysisTest, HearsWhatOneWouldSing) {
  const struct {
    const char* song;
    float bpm;
    double loudness;
  } CASES[] = {{"foghorn", 126, 1}, {"low-tide", 112, 0.02}, {"silver-scales", 138, 1}};
  for (const auto& [song, bpm, loudness] : CASES) {
    MixSong(song, folder / "song.wav", loudness);
    SongAnalysis analysis((folder / "song.wav").string());
    ASSERT_TRUE(analysis.IsDone());
    const CustomSongData& heard = analysis.Heard();
    ASSERT_GT(heard.beats.size(), 100) << song;
    EXPECT_EQ(heard.beats[0].bpm, bpm) << song;
    EXPECT_NEAR(std::remainder(heard.beats.back().time, 60 / bpm), 0, 0.05) << song << ": its last beat";

    std::vector<float> sung;
    const LevelChart chart(song, std::string(song) + "-hard");
    for (const ChartSegment& segment : chart.segments)
      for (const ChartGroup& group : segment.notes) sung.push_back(group.front().startTime);
    const auto notes = ChooseNotes(heard, Difficulty::normal);
    const auto right = std::ranges::count_if(notes, [&](const auto& note) {
      return std::ranges::any_of(sung, [&](float time) { return std::abs(time - note.time) <= 0.05f; });
    });
    EXPECT_GT(notes.size(), sung.size() / 2) << song;
    EXPECT_GT(static_cast<double>(right) / static_cast<double>(notes.size()), 0.7) << song;
    for (size_t i = 1; i < notes.size(); ++i) {
      if (notes[i].time - notes[i - 1].time > 0.4f) continue;
      EXPECT_NE(notes[i].lane < 2, notes[i - 1].lane < 2) << song << ": one hand twice in a hurry at " << notes[i].time;
    }
  }
}

}  // namespace

#include "songs/LevelChart.h"

#include <gmock/gmock.h>

#include "TestSession.h"
#include "core/ImageDownloader.h"
#include "state/PlayMode.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class LevelChartTest : public SessionTest {
 protected:
  void WriteChart(const std::string& name, const std::string& text) { WriteContent("resources/" + name + ".json", text); }

  LevelChart Read(const std::string& text) {
    WriteChart("Level/song", text);
    return LevelChart("id", "song");
  }
  ChartEntry ReadNote(const std::string& note) {
    return Read(R"({"track_1": [{"speed": 1.5, "notes": [[)" + note + "]]}]}").segments.at(0).notes.at(0).at(0);
  }
};

constexpr const char* LONG_NAMES = R"({
  "songName": "Sing a1", "singer": "b1", "bpm": 112, "speed_offset": 0.5, "min_length": 1, "max_length": 4, "num_note": 7,
  "track_1": [{"start_time": 1, "end_time": 60, "speed": 1.5, "offset_time": 2, "notes": [
    [{"num": 1, "note_id": 2, "mustHitSection": true, "note_tag": "solo", "length": 2.5e1, "size_y": 3, "start_time": 4.25,
      "notes": [{"note_id": 2, "vol": 1, "start_time": 4.25, "length": 0.5, "sub_size_y": 3, "offset_time": 9}],
      "extra_notes": [{"note_id": 1, "vol": 0.5, "start_time": 4.5, "offset_time": 9}]},
     {"num": 2, "note_id": 0}],
    [{"num": 3, "note_id": 1, "bpm": 90, "midi": 60}]]}]})";

TEST_F(LevelChartTest, ReadsLongAndShortNamesAlike) {
  std::string brief = LONG_NAMES;
  const std::pair<const char*, const char*> NAMES[] = {
      {"\"singer\"", "\"a1\""},      {"\"start_time\"", "\"b1\""}, {"\"min_length\"", "\"c1\""},
      {"\"max_length\"", "\"d1\""},  {"\"num_note\"", "\"e1\""},   {"\"track_1\"", "\"g1\""},
      {"\"note_id\"", "\"h1\""},     {"\"sub_size_y\"", "\"i1\""}, {"\"mustHitSection\"", "\"f1\""},
      {"\"size_y\"", "\"k1\""},      {"\"length\"", "\"n1\""},     {"\"notes\"", "\"o1\""},
      {"\"extra_notes\"", "\"l1\""}, {"\"note_tag\"", "\"q1\""},   {"\"num\"", "\"p1\""}};
  for (const auto& [name, shortName] : NAMES)
    for (size_t at; (at = brief.find(name)) != brief.npos;) brief.replace(at, std::string(name).size(), shortName);

  for (const std::string& text : {std::string(LONG_NAMES), brief}) {
    const LevelChart chart = Read(text);
    EXPECT_EQ(chart.songId, "id");
    // "a1" and "b1" are short for the JSON keys "singer" and "start_time". In values, they must stay as they are.
    EXPECT_EQ(chart.songName + "/" + chart.singer, "Sing a1/b1");
    EXPECT_THAT((std::vector{chart.bpm, chart.minLength, chart.maxLength, chart.numNote}), ElementsAre(112, 1, 4, 7));
    EXPECT_FLOAT_EQ(chart.speedOffset, 0.5f);
    EXPECT_THAT((std::vector{chart.scoreStar1, chart.scoreStar2, chart.scoreStar3}), ElementsAre(10, 20, 1000));
    EXPECT_THAT((std::vector{chart.starNotes1, chart.starNotes2, chart.starNotes3}), ElementsAre(1, 3, 7));

    const auto& groups = chart.segments.at(0).notes;
    ASSERT_THAT((std::vector{groups.size(), groups.at(0).size(), groups.at(1).size()}), ElementsAre(2, 2, 1));
    const ChartEntry& note = groups[0][0];
    EXPECT_EQ(note.noteTag, "\"solo\"");
    EXPECT_TRUE(note.mustHitSection);
    EXPECT_THAT((std::vector{note.length, note.sizeY, note.startTime, note.speed}), ElementsAre(25, 3, 4.25, 1.5));
    EXPECT_THAT((std::vector{note.notes.at(0).offsetTime, note.extraNotes.at(0).offsetTime}), ElementsAre(0, 9));
    EXPECT_THAT((std::vector{note.bpm, groups[1][0].bpm, groups[1][0].midi}), ElementsAre(-1, 90, 60));
  }
}

TEST_F(LevelChartTest, ConvertsValuesOfOtherTypes) {
  const std::pair<const char*, int> NUMBERS[] = {{R"("3")", 3}, {"2.9", 2},         {"-2.9", -2},      {"null", 0},
                                                 {R"("x")", 0}, {"1e300", INT_MAX}, {R"("2.5e1")", 25}};
  for (const auto& [text, value] : NUMBERS)
    EXPECT_EQ(ReadNote(fmt::format(R"({{"note_id": {}}})", text)).noteId, value) << text;
  const std::pair<const char*, bool> FLAGS[] = {{"true", true},   {"false", false}, {R"("FALSE")", false}, {R"("no")", true},
                                                {R"("")", false}, {"0", true},      {"null", false}};
  for (const auto& [text, value] : FLAGS)
    EXPECT_EQ(ReadNote(fmt::format(R"({{"mustHitSection": {}}})", text)).mustHitSection, value) << text;
  EXPECT_EQ(ReadNote(R"({"note_id": 2, "h1": 3})").noteId, 3);
  EXPECT_EQ(ReadNote(R"({"note_tag": 5})").noteTag, "5");
  EXPECT_EQ(ReadNote(R"({"length": 1e30})").length, 0);
  EXPECT_EQ(Read(R"({"score_star_1": 5})").scoreStar2, 0);
}

TEST_F(LevelChartTest, FirstReadableChartIsUsed) {
  const auto chartOf = [](const char* name) {
    return fmt::format(R"({{"songName": "{}", "track_1": [{{"notes": [[{{"mustHitSection": true}}]]}}]}})", name);
  };
  WriteChart("Level/song", chartOf("packaged"));
  WriteChart("LevelCharacterTest/song", chartOf("trial"));
  WriteChart("maps/charts/normal", chartOf("stage"));
  WriteChart("maps/charts/damaged", "{");
  GameMode mode = GameMode::FreePlay;
  const auto name = [&mode](const std::vector<std::string>& stageCharts = {}) {
    return LevelChart("id", "song", stageCharts, Difficulty::normal, PlayMode::Of(mode).chartFolder).songName;
  };

  EXPECT_EQ(name(), "packaged");
  mode = GameMode::CharacterTest;
  EXPECT_EQ(name(), "trial");
  EXPECT_TRUE(ImageDownloader::writeText("/song.json", chartOf("downloaded")));
  EXPECT_EQ(name(), "downloaded");
  EXPECT_EQ(name({"", "maps/charts/normal"}), "stage");
  for (const std::vector<std::string>& none :
       {std::vector<std::string>{"maps/charts/normal"}, {"", "", "maps/charts/normal"}})
    EXPECT_EQ(name(none), "downloaded");
  for (const char* wrong : {"maps/charts/damaged", "maps/charts/nowhere"}) EXPECT_EQ(name({"", wrong}), "downloaded");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("the stage's chart of song"), HasSubstr("nowhere")));
}

TEST_F(LevelChartTest, DamagedChartIsLoggedAndNextOneUsed) {
  WriteChart("Level/song", R"({"songName": "packaged"})");
  const std::string deep(100000, '[');
  const std::string DAMAGED[] = {"",
                                 "<html>",
                                 "[]",
                                 R"({})",
                                 R"({"track_1": [{"notes": [[{"mustHitSection": false}]]}]})",
                                 R"({"track_1": 5})",
                                 R"({"track_1": [{"notes": [{}]}]})",
                                 deep,
                                 std::string(LONG_NAMES).substr(0, 300),
                                 R"({"track_1": [{"notes": [[{"notes": [3]}]]}]})"};
  for (const std::string& text : DAMAGED) {
    ImageDownloader::writeText("/song.json", text);
    const LevelChart chart("id", "song");
    EXPECT_EQ(chart.songName, "packaged");
    EXPECT_TRUE(chart.segments.empty());
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("the downloaded chart song"))) << text.substr(0, 40);
  }
  EXPECT_THROW(LevelChart("id", "nowhere"), ChartError);
  EXPECT_THROW(LevelChart("id", "../song"), ChartError);
  TakeErrors();
}

}  // namespace

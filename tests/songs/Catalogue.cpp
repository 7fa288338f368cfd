// Tests the game's own songs, as the game reads them.
#include <gmock/gmock.h>

#include "TestGame.h"
#include "songs/LevelChart.h"
#include "state/LevelController.h"

using testing::IsEmpty;

namespace {

class CatalogueTest : public TestGame {
 protected:
  CatalogueTest() : TestGame(true) {}
};

TEST_F(CatalogueTest, AllChartsEventsAndCharacterSongsAreValid) {
  ASSERT_TRUE(game->resources.Load<SongData>("SongData"));
  EXPECT_THAT(TakeErrors(), IsEmpty());
  Build(R"({"LevelController": {"songData": "SongData"}})");
  LevelController& session = *LevelController::ins;
  ASSERT_FALSE(session.listSong.empty());
  for (const SongPtr& song : session.listSong) {
    for (const char* difficulty : {"-easy", "", "-hard"}) {
      const LevelChart chart(song->id, song->GetFileId() + difficulty);
      size_t notes = 0;
      for (const ChartSegment& segment : chart.segments)
        for (const ChartGroup& group : segment.notes) notes += group.size();
      EXPECT_EQ(notes, chart.numNote) << song->id << difficulty;
      EXPECT_GT(notes, 0u) << song->id << difficulty;
    }
    const std::string events = "Level/" + song->GetFileId() + "-events";
    if (game->resources.ReadText(events)) Build(R"({"DataEventHandler": {"eventJsonV2": ")" + events + "\"}}");
  }
  Frames(1);
  for (const CharacterData& character : session.characterConfig->characterData)
    for (const std::string& id : character.songIds) EXPECT_TRUE(session.GetSong(id)) << character.characterID << ": " << id;
}

}  // namespace

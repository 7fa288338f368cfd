#include "songs/Song.h"

#include <gtest/gtest.h>

#include "TestSession.h"

namespace {

class SongTest : public SessionTest {};

TEST_F(SongTest, FilesAreNamedAfterFileIdOrElseId) {
  const struct {
    const char* fileId;
    bool hasVocal;
    const char *music, *voices;
  } CASES[] = {{"", false, "low-tide", "low-tide"}, {"tide2", true, "tide2_Inst", "tide2_Voices"}};
  for (const auto& [fileId, hasVocal, music, voices] : CASES) {
    const Song song("low-tide", fileId, "", "", false, false, true, hasVocal);
    EXPECT_EQ(song.GetInstFileName(), music);
    EXPECT_EQ(song.GetVoicesFileName(), voices);
  }
}

TEST_F(SongTest, SearchIgnoresAccentsAndListsNamesFirst) {
  SongData data;
  data.AddSong("Đêm Đông", "", "GULL", "night");
  data.AddSong("Low Tide", "", "Dem Choir", "tide");
  data.AddSong("Demo", "", "Dem Choir", "demo");
  EXPECT_EQ(Names(SearchSongs(data.listSong, "DÊM")), "night1 demo1 tide1");
  EXPECT_EQ(Names(SearchSongs(data.listSong, " dong ")), "night1");
  EXPECT_EQ(Names(SearchSongs(data.listSong, "zebra")), "");
}

}  // namespace

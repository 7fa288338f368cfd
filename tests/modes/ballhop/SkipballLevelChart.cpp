#include "modes/ballhop/SkipballLevelChart.h"

#include <gmock/gmock.h>

#include "BallhopFixture.h"
#include "modes/ballhop/SkipballMusicController.h"
#include "ui/MovingLoop.h"

using testing::ElementsAre;

namespace {

class SkipballNotesTest : public BallhopFixture {
 protected:
  SkipballMusicController& Read(const std::string& notes) {
    Hop(notes);
    auto& music = dynamic_cast<SkipballMusicController&>(*MusicController::ins);
    music.resetData();
    return music;
  }
};

TEST_F(SkipballNotesTest, LongNotesAreSplitIntoParts) {
  std::vector<std::string> parts;
  for (const SkipballNote& note : Read("1 0 0.39, 2 1 0.4, 3 2 0.7 op, 8 3 1").Chart().notes)
    parts.push_back(fmt::format("{:.1f}{}{}{}", note.time, note.IsLong() ? " long" : "",
                                note.isLongContinuation ? " on" : "", note.isLongEnd ? " end" : ""));
  EXPECT_THAT(parts, ElementsAre("1.0", "2.0", "2.2 on end", "3.0 long", "3.2 long on", "3.4 long on end", "8.0 long",
                                 "8.2 long on", "8.4 long on", "8.6 long on", "8.8 long on end"));
}

TEST_F(SkipballNotesTest, PlayerNotesComeInOrderAndOpponentNotesWhenDue) {
  SkipballMusicController& music = Read("1 0 op, 2 1, 2 2 op, 2 3 op, 9 0");
  const auto id = [](const SkipballNote* note) { return note ? note->noteId : -1; };
  EXPECT_EQ(music.GetNextNoteTemp(true), music.GetNextNote(true));
  EXPECT_EQ(id(music.GetNextNote(true)), 0);
  EXPECT_EQ(id(music.GetNextNote(true)), -1);

  EXPECT_EQ(id(music.GetOpNoteByTime(1, true)), -1) << "a note is due only after its time";
  EXPECT_EQ(id(music.GetOpNoteByTime(2.1f, true)), 0);
  EXPECT_EQ(id(music.GetOpNoteByTime(2.1f, true)), 2);
  EXPECT_EQ(id(music.GetOpNoteByTime(2.1f, true)), 3);
  EXPECT_EQ(id(music.GetOpNoteByTime(2.1f, true)), -1);
  music.SetTimePlayMusic(1.5f);
  EXPECT_EQ(id(music.GetOpNoteByTime(2.1f, true)), 2) << "after a jump back, the opponent must sing its notes again";
}

TEST_F(SkipballNotesTest, LaneDependsOnNotesAndTimeBetweenThem) {
  Hop("6 0");
  // The first platform is in the lane `fromLane` and has the note `from`. The second one has the note `to` and comes `gap`
  // seconds later. Its lane must be between `least` and `most`.
  constexpr struct {
    int fromLane, from, to;
    float gap;
    int least, most;
  } CASES[] = {{2, 0, 0, 2, 2, 2},    {2, 1, 2, 2, 2, 2},    {2, 2, 1, 0.2f, 2, 2}, {0, 0, 1, 0.59f, 2, 2},
               {4, 3, 0, 0.2f, 2, 2}, {0, 0, 3, 0.7f, 2, 3}, {4, 3, 0, 0.7f, 1, 2}, {0, 0, 3, 0.9f, 3, 4},
               {3, 0, 3, 0.9f, 4, 4}, {1, 3, 0, 5, 0, 0}};
  Platform &before = Road().GetSpecificPlatform(0), &next = Road().GetSpecificPlatform(1);
  for (const auto& [fromLane, from, to, gap, least, most] : CASES) {
    before.currentLane = fromLane, before.noteID = from, before.timePlay = 1;
    next.noteID = to, next.timePlay = 1 + gap;
    std::set<int> lanes;
    for (int i = 0; i < 40; ++i) lanes.insert(Road().ChooseLane(&before, next));
    EXPECT_EQ(*lanes.begin(), least) << from << " to " << to << " after " << gap;
    EXPECT_EQ(*lanes.rbegin(), most) << from << " to " << to << " after " << gap;
  }
}

TEST_F(SkipballNotesTest, FirstPlatformsNeverMove) {
  std::string notes = "1 0";
  for (int time = 2; time < 40; ++time) notes += fmt::format(", {} 0", time);
  Hop(notes);
  int moving = 0;
  for (int i = 0; i < 30; ++i, Road().GetNextPlatform()) {
    const bool moves = Next().Object().Get<MovingLoop>();
    EXPECT_FALSE(moves && i < 6) << i;
    moving += moves;
  }
  EXPECT_GT(moving, 5);
}

}  // namespace

#include "songlist/SongDiscAvatar.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/files/Resources.h"

using SongDiscAvatarTest = TestGame;

// The picture of a song needs an entry in two lists, and authors may forget one of them.
TEST_F(SongDiscAvatarTest, SongWithoutPictureGetsFirstPicture) {
  const auto& records =
      Build(R"({"SongDiscAvatar": {"listId": ["a", "b"], "listAvatar": ["missing"]}})").Need<SongDiscAvatar>();
  EXPECT_EQ(records.getAvatar("b"), game->resources.Load<Sprite>("missing"));
  EXPECT_THAT(TakeErrors(), testing::ElementsAre("Object (SongDiscAvatar): listId has 2 entries, but listAvatar has 1"));
}

#include "devtools/GenerateDataController.h"

#include <algorithm>

#include "TestGame.h"
#include "engine/scene/Scenes.h"
#include "modes/ballhop/SpectrumEffects.h"
#include "state/stores/BinaryFileStore.h"

namespace {

class BeatDataTest : public TestGame {
 protected:
  BeatDataTest() : TestGame(true) {
    game->scenes.Load("BeatData");
    Frames(2);
  }
  GenerateDataController& Controller() { return *game->world.Find<GenerateDataController>(); }
};

TEST_F(BeatDataTest, SavesTheBeatsSinceTheLastStart) {
  Controller().StartGenerateData();
  Wait(4);
  Controller().StartGenerateData();
  Wait(5);
  const auto& cubes = game->world.Find<SpectrumEffects>()->cubeList;
  EXPECT_GT(std::ranges::max(cubes, {}, [](const auto& cube) { return cube->scale.y; })->scale.y, 0.5)
      << "the spectrum's bars move";
  Controller().FinishGenerateData();
  const auto beats = BinaryFileStore::Instance().Load<std::vector<float>>("low-tide");
  ASSERT_GE(beats.size(), 9);
  for (size_t i = 1; i < beats.size(); ++i) EXPECT_NEAR(beats[i] - beats[i - 1], 60 / 112.0, 0.04);
  EXPECT_LT(beats.front(), 0.6);
}

TEST_F(BeatDataTest, BeatsThatWereSkippedAreNotSaved) {
  Controller().StartGenerateData();
  Wait(1);
  Controller().audioSource->SetTime(20);
  Wait(1);
  EXPECT_LE(Controller().listNotes.size(), 5);
}

TEST_F(BeatDataTest, RefusesNamesOfOtherSavedFiles) {
  for (const char* name : {"", "gamedata", "list_all_songs_from_server", "../low-tide", "songs/low-tide", ".."}) {
    Controller().songID = name;
    Controller().FinishGenerateData();
    EXPECT_EQ(TakeErrors().size(), 1) << name;
  }
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    EXPECT_NE(entry.path().extension(), ".dat") << entry.path();
}

}  // namespace

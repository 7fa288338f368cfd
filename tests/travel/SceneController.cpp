#include "travel/SceneController.h"

#include "TestSession.h"
#include "engine/scene/Scenes.h"
#include "ui/SceneLoading.h"

namespace {

struct SceneControllerTest : SessionTest {
  SceneControllerTest() {
    for (const char* scene : {"First", "Second", "Third", "Game"})
      WriteContent("scenes/" + std::string(scene) + ".json", R"({"SceneController": {}})");
    WriteContent("resources/SceneLoadingCanvas.json",
                 R"({"name": "Overlay", "SceneLoading": {"bg": "Night"}, "children": [{"name": "Night"}]})");
    game->scenes.Load("First");
    Frames(2);
  }
  SceneController& Controller() { return *game->world.Find<SceneController>(); }
};

TEST_F(SceneControllerTest, SecondSceneChangeIsIgnoredDuringFirst) {
  Controller().LoadScene("Second");
  Controller().LoadScene("Third");
  Wait(0.9);
  EXPECT_EQ(game->scenes.Name(), "First") << "the loading overlay is shown for at least a second";
  Wait(0.3);
  EXPECT_EQ(game->scenes.Name(), "Second");
}

TEST_F(SceneControllerTest, UnknownSceneKeepsCurrentOne) {
  Controller().LoadScene("Nowhere");
  Wait(1.5);
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(game->scenes.Name(), "First");
  EXPECT_FALSE(SceneLoading::Instance()->bg->IsActive());
  Controller().LoadScene("Second");
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "Second");
}

TEST_F(SceneControllerTest, NextStorySongKeepsScoreOfWeek) {
  Session().SetGameMode(GameMode::StoryMode);
  Session().weekScore = 70;
  const SongPtr song = Session().GetSong("b");
  Controller().Run(Controller().StartNextStorySongRoutine(song, GameMode::StoryMode, Difficulty::hard, false));
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "Game");
  EXPECT_EQ(Name(Session().GetCurrentSong()), "b");
  EXPECT_EQ(Session().gameDifficultMode, Difficulty::hard);
  EXPECT_EQ(Session().weekScore, 70);

  Controller().Run(Controller().StartSongRoutine(song, GameMode::StoryMode, Difficulty::hard, false));
  Wait(1.5);
  EXPECT_EQ(Session().weekScore, 0);
}

}  // namespace

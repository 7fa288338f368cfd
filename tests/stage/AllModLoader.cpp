#include "stage/AllModLoader.h"

#include "RunningSong.h"
#include "stage/Character.h"
#include "stage/MapData.h"

namespace {

class AllModLoaderTest : public RunningSong {
 protected:
  // Prepares a song that changes its stage. `schedule` contains the name of each stage, and the second from which it is
  // shown, like "morning 0, noon 5". The stage NIGHT has its own singer.
  AllModLoader& Begin(const std::string& schedule) {
    WriteContent("resources/AlphaLoadingCanvas.json", "{}");
    for (const std::string name : {"morning", "noon", "evening"})
      WriteContent("resources/maps/" + name + ".json", R"({"MapData": {}})");
    WriteContent("resources/maps/NIGHT.json",
                 R"({"MapData": {"myPlayer": "Owl"}, "children": [{"name": "Owl", "position": [3, 0], "Character": {}}]})");
    std::string entries;
    for (const std::string& entry : StringUtils::Split(schedule, ',')) {
      const size_t space = entry.rfind(' ');
      entries += fmt::format(R"({}{{"mapId": "{}", "time": {}}})", entries.empty() ? "" : ",",
                             entry.substr(entry[0] == ' ', space - (entry[0] == ' ')), entry.substr(space));
    }
    SceneObject& stage =
        Build(R"({"name": "Stage", "MapData": {"myPlayer": "Otter", "opPlayer": "Crab"}, "AllModLoader": {"listMapId": [)" +
              entries + R"(]}, "children": [{"name": "Otter", "position": [2, 1], "Character": {}},
        {"name": "Crab", "Character": {}}]})");
    MapData::ins = stage.Need<MapData>();
    auto& loader = stage.Need<AllModLoader>();
    for (int i = 0; i < 60 && !loader.isLoadMapDone; ++i) Frames(1);
    loader.SetCurrentMap(*MapData::ins);
    return loader;
  }

  std::string Shown(float time) {
    clock->time = time;
    Wait(0.5);
    std::string shown;
    for (const auto& map : MapData::ins->Object().Children())
      if (map->IsActive() && map->Get<MapData>()) shown += map->name + " ";
    return shown;
  }
};

TEST_F(AllModLoaderTest, StageChangesOnceItsTimeHasPassed) {
  Begin("morning 0, noon 5, evening 10");
  EXPECT_EQ(Shown(5), "morning ");
  EXPECT_EQ(Shown(5.01f), "noon ");
  EXPECT_EQ(Shown(2), "noon ") << "a jump back in the song doesn't bring back an earlier stage";
  clock->isSongRunning = false;
  EXPECT_EQ(Shown(10.01f), "noon ") << "the stage must not change after the song";
  clock->isSongRunning = true;
  EXPECT_EQ(Shown(10.01f), "evening ");
  EXPECT_EQ(Shown(99), "evening ");
}

TEST_F(AllModLoaderTest, JumpInSongShowsLastStageThatIsDue) {
  Begin("morning 0, noon 5, evening 10");
  EXPECT_EQ(Shown(20), "evening ");
}

TEST_F(AllModLoaderTest, SingersStayUnlessNextStageHasItsOwn) {
  Begin("morning 0, noon 5, NIGHT 10");
  const Ref<Character> otter = MapData::ins->myPlayer, crab = MapData::ins->opPlayer;
  Shown(6);
  ASSERT_TRUE(otter && otter->Object().IsActive());
  EXPECT_EQ(otter->Object().Parent()->name, "noon");
  EXPECT_EQ(otter->Object().WorldPosition(), glm::vec3(2, 1, 0));
  Shown(11);
  EXPECT_FALSE(otter);
  EXPECT_EQ(MapData::ins->myPlayer->Object().name, "Owl");
  EXPECT_EQ(MapData::ins->opPlayer, crab);
  ASSERT_TRUE(crab && crab->Object().IsActive());
}

TEST_F(AllModLoaderTest, SwappedSidesStaySwappedOnNextStage) {
  Begin("morning 0, NIGHT 5");
  Session().isSwapCharacter = true;
  Shown(6);
  EXPECT_EQ(MapData::ins->opPlayer->Object().name, "Owl");
}

TEST_F(AllModLoaderTest, ChosenSingerReplacesSingerOfNextStage) {
  Begin("morning 0, NIGHT 5, evening 10");
  const Ref<Character> otter = MapData::ins->myPlayer;
  otter->isChosen = true;
  Shown(6);
  ASSERT_TRUE(otter && otter->Object().IsActive());
  EXPECT_EQ(MapData::ins->myPlayer, otter);
  EXPECT_EQ(otter->Object().Parent()->name, "NIGHT");
  EXPECT_EQ(otter->Object().WorldPosition(), glm::vec3(3, 0, 0)) << "the otter must stand where the owl stood";
  EXPECT_EQ(otter->Object().Parent()->Child("Owl"), nullptr);
}

TEST_F(AllModLoaderTest, MissingStageIsSkipped) {
  Begin("morning 0, dawn 5, evening 10");
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(Shown(6), "morning ");
  EXPECT_EQ(Shown(11), "evening ");
  EXPECT_TRUE(MapData::ins->myPlayer->Object().IsActive());
}

TEST_F(AllModLoaderTest, SongStartsWithoutAnyStages) {
  EXPECT_TRUE(Begin("").isLoadMapDone);
  EXPECT_EQ(Shown(11), "");
}

}  // namespace

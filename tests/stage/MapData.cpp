#include "stage/MapData.h"

#include "TestSession.h"
#include "stage/Character.h"

namespace {

class MapDataTest : public SessionTest {
 protected:
  MapDataTest() {
    stage = Build(
        R"({"name": "Stage", "MapData": {"myPlayer": "Otter", "opPlayer": "Side/Gull", "opPlayers": ["Side/Gull", "Crab", "Eel"]},
        "children": [
          {"name": "Otter", "position": [2, 0], "scale": [0.8, 0.8], "Character": {"isBoyfriendTemplate": true}, "SpriteRenderer": {"order": 3}},
          {"name": "Side", "position": [-2, 1], "children": [
            {"name": "Gull", "scale": [-1, 1], "Character": {"characterSelectionScale": 2, "tag": "solo"}, "SpriteRenderer": {"order": 7}}]},
          {"name": "Crab", "Character": {"tags": ["choir", "solo"]}},
          {"name": "Eel", "Character": {"tag": "choir"}}]})");
    map = stage->Need<MapData>();
  }

  static std::string NamesOf(const std::vector<Ref<Character>>& characters) {
    std::string names;
    for (const auto& character : characters) names += character->Object().name + " ";
    return names;
  }

  Ref<SceneObject> stage;
  Ref<MapData> map;
};

TEST_F(MapDataTest, TaggedNotesAreSungByCharactersWithThatTag) {
  EXPECT_EQ(NamesOf(map->GetOpPlayer("solo")), "Gull Crab ");
  EXPECT_EQ(NamesOf(map->GetOpPlayer("")), "Gull ");
  EXPECT_EQ(NamesOf(map->GetOpPlayer("nobody")), "Gull ");
  EXPECT_EQ(NamesOf(map->GetMyPlayer("solo")), "Otter ");
}

TEST_F(MapDataTest, ReplacementFacesSameWayAsReplacedCharacter) {
  const Ref<Character> otter = map->myPlayer, gull = map->opPlayer;
  MapData::SwapCharacter(*otter, *gull, true);
  EXPECT_EQ(otter->Object().Parent()->name, "Side");
  EXPECT_EQ(otter->Object().WorldPosition(), glm::vec3(-2, 1, 0));
  EXPECT_EQ(glm::vec2(otter->Object().scale), glm::vec2(0.5f, 0.5f));
  EXPECT_EQ(otter->GetSortingOrder(), 7);
  EXPECT_EQ(gull->Object().WorldPosition(), glm::vec3(2, 0, 0));
  EXPECT_EQ(glm::vec2(gull->Object().scale), glm::vec2(1.6f, 1.6f));
}

TEST_F(MapDataTest, SwappingPlacesTwiceRestoresEverything) {
  const Ref<Character> otter = map->myPlayer, gull = map->opPlayer;
  MapData::SwapCharacter(*otter, *gull, false);
  EXPECT_EQ(glm::vec2(otter->Object().scale), glm::vec2(-0.8f, 0.8f));
  MapData::SwapCharacter(*otter, *gull, false);
  EXPECT_EQ(otter->Object().WorldPosition(), glm::vec3(2, 0, 0));
  EXPECT_EQ(glm::vec2(otter->Object().scale), glm::vec2(0.8f, 0.8f));
  EXPECT_EQ(gull->GetSortingOrder(), 7);
}

TEST_F(MapDataTest, SwappingSidesMovesSingersOnlyIfStageAllowsIt) {
  Session().isSwapCharacter = true;
  map->SwapCharacter();
  EXPECT_EQ(map->myPlayer->Object().name, "Gull");
  EXPECT_EQ(NamesOf(map->GetMyPlayer("choir")), "Crab Eel ");
  EXPECT_EQ(map->myPlayer->Object().WorldPosition().x, -2);
  EXPECT_FALSE(map->myPlayer->isSwapCharacter);

  map->isAllowSwapPosition = true;
  map->SwapCharacter();
  EXPECT_EQ(map->opPlayer->Object().WorldPosition().x, 2);
  EXPECT_TRUE(map->myPlayer->isSwapCharacter && map->opPlayer->isSwapCharacter);

  map->opPlayer = nullptr;  // a stage for one singer
  map->SwapCharacter();
  EXPECT_FALSE(map->myPlayer);
}

}  // namespace

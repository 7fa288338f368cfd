#include "stage/CharacterResource.h"

#include "TestGame.h"
#include "stage/ResourceManager.h"

namespace {

class CharacterResourceTest : public TestGame {
 protected:
  static std::string Ids(const CharacterResourceList& list) {
    std::string ids;
    for (const auto& resource : list) ids += resource ? resource->Id() : "-";
    return ids;
  }
  static Ref<CharacterResource> Make(const std::string& id) { return CharacterResource::CreateFromSprite(id, nullptr); }
};

TEST_F(CharacterResourceTest, ListWrapperChangesCollection) {
  auto& collection = game->resources.Make<CharacterResourceCollection>();
  collection.characterResources = {Make("a"), nullptr, Make("b")};
  CharacterResourceList list = collection.Resources();
  list.Add(Make("b"), false);
  list.Add(Make("c"), false);
  list.Add(Make("d"), true);
  list.Remove("a");
  list.Remove("nobody");
  EXPECT_EQ(Ids(collection.Resources()), "d-bc");
}

TEST_F(CharacterResourceTest, ManagerRemovesNullsAndFindsAssignedCharacters) {
  auto& manager = game->resources.Make<ResourceManager>();
  manager.allCharacters = {nullptr, Make("a"), nullptr, nullptr};
  manager.RemoveNullResources({nullptr, nullptr});
  EXPECT_EQ(Ids(CharacterResourceList(manager.allCharacters)), "a-");
  EXPECT_TRUE(manager.IsExisted("a") && !manager.IsExisted("A"));
  EXPECT_FALSE(manager.IsAssignedResource("a"));
  auto& opponents = game->resources.Make<CharacterResourceCollection>();
  opponents.characterResources = {Make("a")};
  manager.SetOpponents(opponents);
  EXPECT_TRUE(manager.IsAssignedResource("a") && manager.HasOpponents() && !manager.HasGirlfriends());
}

}  // namespace

#include "engine/files/Resources.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Files.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct Shelf : DataAsset {
  int room = 3;
  Ref<Shelf> next;
  Ref<Sprite> picture;
  static void Describe(Type<Shelf>& type) {
    type.Field("room", &Shelf::room).Field("next", &Shelf::next).Field("picture", &Shelf::picture);
  }
};
REGISTER_TYPE(Shelf);

struct Spawner : Component {
  Ref<SceneObject> what;
  static void Describe(Type<Spawner>& type) { type.Field("what", &Spawner::what); }
};
REGISTER_TYPE(Spawner);

class ResourcesTest : public TestGame {
 protected:
  Shelf* LoadShelf(const std::string& name) { return game->resources.Load<Shelf>(name); }
};

TEST_F(ResourcesTest, AssetIsLoadedOnceAndShared) {
  WriteContent("resources/a.asset.json", R"({"Shelf": {"room": 5, "next": "b"}})");
  WriteContent("resources/b.asset.json", R"({"Shelf": {}})");
  Shelf* a = LoadShelf("a");
  ASSERT_TRUE(a);
  EXPECT_EQ(a->room, 5);
  EXPECT_EQ(a->next, LoadShelf("b"));
  EXPECT_EQ(a, LoadShelf("a"));
  EXPECT_FALSE(LoadShelf("c"));
}

TEST_F(ResourcesTest, BrokenAssetIsNullAndLogsOneError) {
  for (const char* broken :
       {"[1]", "5", "{}", R"({"Shelf": {}, "Other": {}})", R"({"Nothing": {}})", R"({"Spawner": {}})", R"({"Shelf": )"}) {
    Restart();
    WriteContent("resources/a.asset.json", broken);
    EXPECT_FALSE(LoadShelf("a")) << broken;
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("a.asset.json: "))) << broken;
  }
}

TEST_F(ResourcesTest, MissingPictureIsReplacedByAPlaceholder) {
  WriteContent("resources/a.asset.json", R"({"Shelf": {"picture": "no/such"}})");
  EXPECT_EQ(LoadShelf("a")->picture, game->resources.Load<Sprite>(Resources::MISSING));
  EXPECT_THAT(TakeErrors(), ElementsAre("a.asset.json: picture: there is no Sprite \"no/such\""));
}

TEST_F(ResourcesTest, ResourceThatNeedsItselfLogsAnError) {
  WriteContent("resources/a.asset.json", R"({"Shelf": {"next": "b"}})");
  WriteContent("resources/b.asset.json", R"({"Shelf": {"next": "a"}})");
  EXPECT_TRUE(LoadShelf("a"));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("b.asset.json: ")));
  WriteContent("templates/nest.json", R"({"Spawner": {"what": "templates/nest"}})");
  EXPECT_TRUE(game->resources.Load<SceneObject>("templates/nest"));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("templates/nest.json: ")));
}

TEST_F(ResourcesTest, UnsafeNamesAreRejected) {
  WriteContent("secret.txt", "secret");
  for (const std::string name : {"../secret", "a/../../secret", "/etc/passwd", "a\\b", "a\nb", ""}) {
    EXPECT_FALSE(game->resources.ReadText(name)) << name;
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("isn't a valid resource name"))) << name;
  }
  EXPECT_FALSE(game->files.Write("../x", ""));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("isn't a valid file name")));
  const std::string longName(5000, 'a');
  EXPECT_FALSE(game->resources.ReadText(longName));
  EXPECT_FALSE(game->files.Exists(longName));
  EXPECT_FALSE(game->files.Read(longName));
}

}  // namespace

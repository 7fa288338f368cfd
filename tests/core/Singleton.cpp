#include "core/Singleton.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/scene/Scenes.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Ordinary : Singleton<Ordinary> {
  int inits = 0;
  void Init() override { ++inits; }
  static void Describe(Type<Ordinary>&) {}
};
REGISTER_TYPE(Ordinary);

struct Persistent : PersistentSingleton<Persistent> {
  static void Describe(Type<Persistent>&) {}
};
REGISTER_TYPE(Persistent);

class SingletonTest : public TestGame {
 protected:
  void NextScene(const std::string& text = "{}") {
    WriteContent("scenes/Next.json", text);
    game->scenes.Load("Next");
    Frames(2);
  }
  template <class T>
  size_t Count() {
    return game->world.FindAll<T>().size();
  }
};

TEST_F(SingletonTest, InstanceIsCreatedOnceAndSurvivesSceneChanges) {
  const Ref<Ordinary> ordinary = Ordinary::Instance();
  const Ref<Persistent> persistent = Persistent::Instance();
  NextScene();
  EXPECT_EQ(Ordinary::Instance(), ordinary);
  EXPECT_EQ(Persistent::Instance(), persistent);
  EXPECT_EQ(ordinary->inits, 1);
  EXPECT_EQ(ordinary->Object().name + ", " + persistent->Object().name, "(singleton) Ordinary, Persistent");
}

TEST_F(SingletonTest, InstanceOfASceneIsDestroyedWithIt) {
  NextScene(R"({"Ordinary": {}})");
  EXPECT_EQ(Ordinary::Instance()->inits, 0);
  NextScene();
  EXPECT_EQ(Ordinary::Instance()->inits, 1);
  EXPECT_EQ(Count<Ordinary>(), 1u);
}

TEST_F(SingletonTest, DuplicateReplacesSingletonButNotPersistentOne) {
  const Ref<Persistent> first = Persistent::Instance();
  SceneObject& second = Build(R"({"children": [{"Persistent": {}}, {"Ordinary": {}}, {"name": "Newer", "Ordinary": {}}]})");
  EXPECT_EQ(Ordinary::Instance()->Object().name, "Newer");
  Frames(1);
  EXPECT_EQ(Persistent::Instance(), first);
  EXPECT_EQ(Count<Persistent>(), 1u);
  EXPECT_TRUE(second.Children().at(0)->Components().empty());
}

TEST_F(SingletonTest, InstanceIsNullWhileTheGameQuits) {
  static int found;
  struct Last : Component {
    void OnDestroy() override { found = Ordinary::Instance() ? 1 : 0; }
  };
  found = -1;
  Build("{}").Add<Last>();
  game.reset();
  EXPECT_EQ(found, 0);
}

}  // namespace

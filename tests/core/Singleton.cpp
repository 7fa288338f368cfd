#include "core/Singleton.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/scene/Scenes.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Guarded : Singleton<Guarded> {
  int inits = 0;
  void Init() override { ++inits; }
  static void Describe(Type<Guarded>&) {}
};
REGISTER_TYPE(Guarded);

struct Lasting : PersistentSingleton<Lasting> {
  static void Describe(Type<Lasting>&) {}
};
REGISTER_TYPE(Lasting);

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

TEST_F(SingletonTest, IsMadeOnceAndOutlivesScenes) {
  const Ref<Guarded> guarded = Guarded::Instance();
  const Ref<Lasting> lasting = Lasting::Instance();
  NextScene();
  EXPECT_EQ(Guarded::Instance(), guarded);
  EXPECT_EQ(Lasting::Instance(), lasting);
  EXPECT_EQ(guarded->inits, 1);
  EXPECT_EQ(guarded->Object().name + ", " + lasting->Object().name, "(singleton) Guarded, Lasting");
}

TEST_F(SingletonTest, ASceneMayBringOneAndTakeItAway) {
  NextScene(R"({"Guarded": {}})");
  EXPECT_EQ(Guarded::Instance()->inits, 0);
  NextScene();
  EXPECT_EQ(Guarded::Instance()->inits, 1);
  EXPECT_EQ(Count<Guarded>(), 1u);
}

TEST_F(SingletonTest, OfTwoTheNewerOrTheOlderStays) {
  const Ref<Lasting> first = Lasting::Instance();
  SceneObject& second = Build(R"({"children": [{"Lasting": {}}, {"Guarded": {}}, {"name": "Newest", "Guarded": {}}]})");
  EXPECT_EQ(Guarded::Instance()->Object().name, "Newest");
  Frames(1);
  EXPECT_EQ(Lasting::Instance(), first);
  EXPECT_EQ(Count<Lasting>(), 1u);
  EXPECT_TRUE(second.Children().at(0)->Components().empty());
}

TEST_F(SingletonTest, NobodyIsMadeWhileTheGameEnds) {
  static int found;
  struct Last : Component {
    void OnDestroy() override { found = Guarded::Instance() ? 1 : 0; }
  };
  found = -1;
  Build("{}").Add<Last>();
  game.reset();
  EXPECT_EQ(found, 0);
}

}  // namespace

#include "engine/scene/World.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/scene/Scenes.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string> steps;

// Records each callback that it gets.
struct Diary : Component {
  std::string word;
  Ref<Diary> friendOf;
  bool dies = false;

  void Note(const std::string& step) { steps.push_back(word + " " + step); }
  void OnWake() override {
    Note("wakes");
    if (dies) Object().Destroy();
  }
  void OnEnable() override { Note("is enabled"); }
  void OnStart() override { Note("starts"); }
  void OnDisable() override { Note("is disabled"); }
  void OnDestroy() override { Note("ends"); }

  static void Describe(Type<Diary>& type) {
    type.Field("word", &Diary::word).Field("friend", &Diary::friendOf).Field("dies", &Diary::dies);
  }
};
REGISTER_TYPE(Diary);

struct Leader : Diary {
  static constexpr StartRank START_RANK = StartRank::CONTROLLER;
};
REGISTER_TYPE(Leader);

struct Counter : Component {
  int frames = 0;
  void OnUpdate() override { ++frames; }
  static void Describe(Type<Counter>&) {}
};
REGISTER_TYPE(Counter);

struct Faulty : Component {
  Ref<Counter> counter;
  int after = 0;
  void OnUpdate() override {
    counter->frames = 100;
    ++after;
  }
  static void Describe(Type<Faulty>&) {}
};
REGISTER_TYPE(Faulty);

struct Host : Component {
  void OnUpdate() override { Object().Child("guest")->Show(); }
  static void Describe(Type<Host>&) {}
};
REGISTER_TYPE(Host);

class WorldTest : public TestGame {
 protected:
  WorldTest() { steps.clear(); }
};

TEST_F(WorldTest, AllComponentsWakeFirstThenControllersStartFirst) {
  Build(R"({"children": [{"Diary": {"word": "a"}}, {"Leader": {"word": "b"}}, {"active": false, "Diary": {"word": "c"}}]})");
  EXPECT_THAT(steps, ElementsAre("a wakes", "b wakes", "a is enabled", "b is enabled"));
  steps.clear();
  Frames(1);
  EXPECT_THAT(steps, ElementsAre("b starts", "a starts"));
}

TEST_F(WorldTest, HiddenObjectWakesWhenFirstShownAndStartsOnce) {
  SceneObject& object = Build(R"({"active": false, "Diary": {"word": "a"}})");
  Frames(2);
  EXPECT_TRUE(steps.empty());
  object.Show();
  Frames(1);
  object.Hide();
  object.Show();
  Frames(1);
  object.DestroyNow();
  EXPECT_THAT(
      steps, ElementsAre("a wakes", "a is enabled", "a starts", "a is disabled", "a is enabled", "a is disabled", "a ends"));
}

// An object that is shown in the middle of a frame must start before this frame is drawn. Otherwise players would see it for
// one frame without the changes that OnStart makes.
TEST_F(WorldTest, ObjectShownDuringAFrameStartsBeforeItIsDrawn) {
  Build(R"({"Host": {}, "children": [{"name": "guest", "active": false, "Diary": {"word": "a"}}]})");
  Frames(1);
  EXPECT_THAT(steps, ElementsAre("a wakes", "a is enabled", "a starts"));
}

TEST_F(WorldTest, ObjectDestroyedInOnWakeIsNeverEnabled) {
  Build(R"({"Diary": {"word": "a", "dies": true}})");
  Frames(1);
  EXPECT_THAT(steps, ElementsAre("a wakes", "a ends"));
}

TEST_F(WorldTest, DestroyedObjectStaysInTheTreeUntilTheFrameEnds) {
  SceneObject& parent = Build(R"({"children": [{"name": "x", "Counter": {}}]})");
  const Ref<SceneObject> child = parent.Child("x");
  const Ref<Counter> counter = child->Get<Counter>();
  child->Destroy();
  EXPECT_EQ(parent.Children().size(), 1u);
  Frames(1);
  EXPECT_TRUE(parent.Children().empty());
  EXPECT_FALSE(child);
  EXPECT_FALSE(counter);
}

TEST_F(WorldTest, SiblingsKeepTheirOrderWhenOthersLeaveOrMove) {
  SceneObject& parent = Build("{}");
  std::vector<SceneObject*> child;
  for (const char* name : {"a", "b", "c", "d", "e", "f"}) child.push_back(&parent.AddChild(name));
  const auto order = [&] {
    std::string names;
    for (const auto& sibling : parent.Children()) {
      EXPECT_EQ(sibling->SiblingIndex(), static_cast<int>(names.size()));
      names += sibling->name;
    }
    return names;
  };
  child[1]->DestroyNow();
  child[3]->DestroyNow();
  child[4]->SetSiblingIndex(1);
  EXPECT_EQ(order(), "aecf");
  child[5]->SetParent(nullptr);
  child[0]->SetSiblingIndex(100);
  parent.AddChild("g");
  EXPECT_EQ(order(), "ecag");
  child[5]->SetParent(&parent);
  EXPECT_EQ(order(), "ecagf");
  EXPECT_TRUE(child[2]->IsBefore(*child[0]));
}

TEST_F(WorldTest, ErrorInOneHookDoesNotStopOtherComponents) {
  SceneObject& object = Build(R"({"name": "Shop", "Faulty": {}, "Counter": {}})");
  Frames(1);
  EXPECT_EQ(object.Get<Counter>()->frames, 1);
  EXPECT_EQ(object.Get<Faulty>()->after, 0);
  EXPECT_THAT(TakeErrors(), ElementsAre("Shop (Faulty): a Counter is missing"));
}

TEST_F(WorldTest, ReferencesInACopyPointToCopiedObjects) {
  SceneObject& original = Build(R"({"name": "pair", "children": [
      {"name": "a", "Diary": {"word": "a", "friend": "../b"}}, {"name": "b", "Diary": {"word": "b", "friend": "/a"}}]})");
  SceneObject& copy = Instantiate(original);
  Diary& a = copy.Child("a")->Need<Diary>();
  EXPECT_EQ(a.friendOf, copy.Child("b")->Get<Diary>());
  EXPECT_EQ(a.friendOf->friendOf, &a);
  EXPECT_EQ(original.Child("a")->Get<Diary>()->friendOf, original.Child("b")->Get<Diary>());
}

TEST_F(WorldTest, SceneFileCanChangeTheTemplateThatItUses) {
  WriteContent("templates/pair.json", R"({"position": [1, 2], "Counter": {}, "children": [
      {"name": "a", "Diary": {"word": "a", "friend": "/b"}}, {"name": "b", "Diary": {"word": "b"}}]})");
  SceneObject& scene = Build(R"({"children": [{"name": "mine", "use": "templates/pair", "position": [5], "Counter": null,
      "children": [{"name": "a", "Diary": {"word": "changed"}}, {"name": "c"}]}]})");
  SceneObject& pair = *scene.Child("mine");
  EXPECT_EQ(pair.position, glm::vec3(5, 2, 0));
  EXPECT_EQ(pair.Get<Counter>(), nullptr);
  EXPECT_EQ(pair.Children().size(), 3u);
  const Diary& a = pair.Child("a")->Need<Diary>();
  EXPECT_EQ(a.word, "changed");
  EXPECT_EQ(a.friendOf, pair.Child("b")->Get<Diary>());
}

TEST_F(WorldTest, EachWrongValueLogsOneErrorAndKeepsItsDefault) {
  SceneObject& object =
      Build(R"({"name": "Box", "colour": 3, "Diary": {"word": 5, "size": 1, "friend": "../nobody"}, "Ghost": {}})");
  EXPECT_EQ(object.Get<Diary>()->word, "");
  EXPECT_THAT(
      TakeErrors(),
      ElementsAre("test: Box: colour: an object has no such key", "test: Box: Ghost: there is no such component",
                  "test: Box: Diary.word: expected a text, found 5", "test: Box: Diary.size: Diary has no such field",
                  "test: Box: Diary.friend: there is no Diary \"../nobody\""));
}

TEST_F(WorldTest, AssetTypeCannotBeUsedAsAComponent) {
  Build(R"({"name": "Box", "Material": {}, "": 1, "active": 5})");
  EXPECT_THAT(TakeErrors(), ElementsAre("test: Box: Material: there is no such component", HasSubstr("no such key"),
                                        HasSubstr("active: expected true or false")));
}

TEST_F(WorldTest, ComponentMayDestroyItselfAgainInItsLastHooks) {
  struct Stubborn : Component {
    void OnDisable() override { DestroyNow(); }
    void OnDestroy() override { DestroyNow(); }
    static void Describe(Type<Stubborn>&) {}
  };
  SceneObject& object = Build("{}");
  const Ref<Stubborn> stubborn = object.Add<Stubborn>();
  stubborn->DestroyNow();
  Frames(1);
  EXPECT_FALSE(stubborn);
  EXPECT_THAT(object.Components(), testing::IsEmpty());
}

TEST_F(WorldTest, HidingADestroyedObjectDisablesItAtOnce) {
  SceneObject& object = Build(R"({"Diary": {"word": "a"}})");
  Frames(1);
  steps.clear();
  object.Destroy();
  object.Hide();
  EXPECT_THAT(steps, ElementsAre("a is disabled"));
}

TEST_F(WorldTest, TemplateCannotBeDestroyedOrMoved) {
  const auto form = BuildObject(Json::Parse(R"({"name": "form"})"), "test");
  EXPECT_THROW(form->Destroy(), std::logic_error);
  EXPECT_THROW(form->SetParent(&Build("{}")), std::logic_error);
}

TEST_F(WorldTest, ObjectCannotBeMovedBelowItself) {
  SceneObject& object = Build(R"({"children": [{"name": "x"}]})");
  EXPECT_THROW(object.SetParent(object.Child("x")), std::logic_error);
}

TEST_F(WorldTest, ObjectKeepsItsWorldPlaceUnderANewParent) {
  SceneObject& scene = Build(R"({"children": [
      {"name": "a", "position": [3, 4], "rotation": 90, "scale": 2, "children": [{"name": "x", "position": [1, 0], "rotation": 10}]},
      {"name": "b", "position": [-1, 0], "rotation": -30, "scale": [-1, 1]}]})");
  SceneObject& moved = *scene.Child("a/x");
  const glm::vec3 before = moved.WorldPosition();
  moved.SetParent(scene.Child("b"));
  EXPECT_EQ(moved.Parent(), scene.Child("b"));
  EXPECT_NEAR(glm::distance(moved.WorldPosition(), before), 0, 1e-5);
  EXPECT_NEAR(moved.WorldAngle(), 100, 1e-3);
  EXPECT_NEAR(std::abs(moved.scale.x), 2, 1e-5);
}

TEST_F(WorldTest, FlatObjectStaysMirroredUnderANewParent) {
  SceneObject& scene =
      Build(R"({"children": [{"name": "x", "rotation": 20, "scale": [-2, 1, 0]}, {"name": "b", "rotation": 50}]})");
  SceneObject& moved = *scene.Child("x");
  const glm::mat4 before = moved.ToWorld();
  moved.SetParent(scene.Child("b"));
  for (int axis : {0, 1}) EXPECT_NEAR(glm::distance(moved.ToWorld()[axis], before[axis]), 0, 1e-5);
}

TEST_F(WorldTest, ObjectCanBeMovedIntoAParentWithScaleZero) {
  SceneObject& scene = Build(R"({"children": [{"name": "x", "position": [3, 4]},
      {"name": "flat", "position": [1, 1], "rotation": 90, "scale": [2, 2, 0]}, {"name": "point", "scale": 0}]})");
  SceneObject& moved = *scene.Child("x");
  moved.SetParent(scene.Child("flat"));
  EXPECT_NEAR(glm::distance(moved.WorldPosition(), glm::vec3(3, 4, 0)), 0, 1e-5);
  moved.SetWorldPosition({5, 6, 0});
  EXPECT_NEAR(glm::distance(moved.position, glm::vec3(2.5f, -2, 0)), 0, 1e-5);
  moved.SetParent(scene.Child("point"));
  EXPECT_EQ(moved.WorldPosition(), glm::vec3(0));
  EXPECT_EQ(moved.position, glm::vec3(5, 6, 0));
}

TEST_F(WorldTest, OldSceneEndsBeforeTheNewOneWakes) {
  WriteContent("scenes/One.json", R"({"Diary": {"word": "one"}})");
  WriteContent("scenes/Two.json", R"({"Diary": {"word": "two"}})");
  SceneObject& kept = Build(R"({"name": "service"})");
  kept.KeepAcrossScenes();
  game->scenes.Load("One");
  Frames(1);
  const auto held = game->scenes.Preload("Two");
  held->mayBegin = false;
  Frames(3);
  EXPECT_FLOAT_EQ(held->Progress(), 0.9f);
  steps.clear();
  held->mayBegin = true;
  Frames(1);
  EXPECT_THAT(steps, ElementsAre("one is disabled", "one ends", "two wakes", "two is enabled", "two starts"));
  EXPECT_TRUE(held->IsDone());
  EXPECT_EQ(game->scenes.Name(), "Two");
  EXPECT_EQ(game->world.FindObject("service"), &kept);

  WriteContent("scenes/Broken.json", R"({"Diary": )");
  for (const char* name : {"Three", "Broken", "../Two"}) {
    game->scenes.Load(name);
    Frames(2);
    EXPECT_EQ(game->scenes.Name(), "Two");
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr(name)));
  }
  EXPECT_NE(game->world.Find<Diary>(), nullptr);
}

}  // namespace

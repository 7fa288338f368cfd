#include "core/SceneObjectPool.h"

#include <gtest/gtest.h>

#include "TestGame.h"

namespace {

class SceneObjectPoolTest : public TestGame {
 protected:
  SceneObject& Make(const std::string& name) {
    SceneObject& object = Build("{\"name\": \"" + name + "\"}");
    pool.Add(object);
    return object;
  }
  std::string Next() {
    const SceneObject* object = pool.GetItem();
    return object ? object->name + (object->IsActive() ? "" : " (hidden)") : "none";
  }

  SceneObjectPool pool;
};

TEST_F(SceneObjectPoolTest, ReusesObjectsInTheOrderOfTheirReturn) {
  EXPECT_EQ(Next(), "none");
  SceneObject &a = Make("a"), &b = Make("b"), &c = Make("c");
  pool.ReturnItem(b, false);
  pool.ReturnItem(c);
  pool.ReturnItem(a, false);
  c.DestroyNow();
  EXPECT_EQ(Next() + Next() + Next(), "banone");
}

TEST_F(SceneObjectPoolTest, ReturnAllHidesAndDestroyAllDeletesObjects) {
  SceneObject& a = Make("a");
  Make("b").DestroyNow();
  Make("c");
  pool.ReturnAll();
  EXPECT_FALSE(a.IsActive());
  EXPECT_EQ(Next() + Next() + Next(), "acnone");
  pool.DestroyAll();
  EXPECT_TRUE(game->world.Roots().empty());
  EXPECT_EQ(Next(), "none");
}

}  // namespace

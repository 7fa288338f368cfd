#include "engine/scene/SceneFile.h"

#include <gmock/gmock.h>

#include "TestGame.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

using SceneFileTest = TestGame;

// A faulty scene file must log one error and never make the game hang.
TEST_F(SceneFileTest, EachFaultLogsOneError) {
  WriteContent("templates/0.json", "{}");
  for (int i = 1; i < 20; ++i)
    WriteContent(fmt::format("templates/{}.json", i),
                 fmt::format(R"({{"children": [{{"use": "templates/{0}"}}, {{"use": "templates/{0}"}}]}})", i - 1));
  WriteContent("templates/twins.json", R"({"children": [{"use": "templates/twins"}]})");
  const std::pair<const char*, const char*> CASES[] = {
      {R"({"use": "templates/twins"})", "uses itself"},
      {R"({"use": "templates/19"})", "more than 20000 objects"},
      {R"({"use": "templates/1", "children": [{"use": "templates/0", "name": "Object"}]})", "already an object \"Object\""},
      {R"({"Canvas": {}, "children": [{"Text": {"text": "A", "size": 1e10, "leastSize": 1}}]})", "too large"},
      {R"({"Particles": {"sprite": "missing", "rate": 1e9, "playsOnEnable": true}})", "more than 10000 at a time"},
      {R"({"Particles": {"sprite": "missing", "burst": 1000000000, "playsOnEnable": true}})", "more than 10000 at a time"},
  };
  for (const auto& [file, line] : CASES) {
    SceneObject& object = Build(file);
    Frames(3);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(line)));
    object.DestroyNow();
  }
}

}  // namespace

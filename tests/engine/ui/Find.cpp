#include "engine/ui/Find.h"

#include "TestGame.h"
#include "engine/ui/Element.h"

namespace {

using FindTest = TestGame;

TEST_F(FindTest, FindShownFindsOnlyVisibleObjects) {
  SceneObject& scene = Build(R"({"name": "Home", "Camera": {}, "children": [
      {"name": "Canvas", "Canvas": {}, "children": [
        {"name": "Ok", "position": [0, 300], "Image": {}, "Button": {}, "children": [{"name": "Label", "Text": {"text": "OK"}}]},
        {"name": "Popup", "position": [0, 300], "size": [400, 400], "Image": {}, "children": [
          {"name": "Yes", "position": [100, 0], "Image": {}, "Button": {}, "children": [{"name": "Label", "Text": {"text": "<b>OK</b>"}}]}]},
        {"name": "Gone", "active": false, "Text": {"text": "secret"}},
        {"name": "Outside", "position": [900, 0], "Text": {"text": "beyond"}},
        {"name": "Squeezed", "scale": 0, "Text": {"text": "tiny"}},
        {"name": "Edge", "anchor": "right", "position": [50, 0], "Text": {"text": "half"}}]},
      {"name": "Gull", "position": [1, 1], "BoxCollider": {}}]})");
  Frames(1);
  struct {
    const char *wanted, *path;
  } cases[] = {
      {"OK", "Canvas/Popup/Yes"},  // the other OK is covered by the popup
      {"Ok", "Canvas/Ok"},        {"Popup/Yes/Label", "Canvas/Popup/Yes/Label"},
      {"half", "Canvas/Edge"},    {"Gull", "Gull"},
      {"secret", nullptr},        {"beyond", nullptr},
      {"Outside", nullptr},       {"tiny", nullptr},
      {"es/Label", nullptr},
  };
  for (const auto& [wanted, path] : cases) EXPECT_EQ(FindVisible(wanted), path ? scene.Child(path) : nullptr) << wanted;
  EXPECT_EQ(VisibleMiddle(*scene.Child("Gull")), glm::vec2(366, 576));
  EXPECT_NEAR(VisibleMiddle(*FindVisible("half")).x, 540 - 21, 1);  // the middle of the visible half
}

}  // namespace

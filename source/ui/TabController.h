#pragma once

#include <vector>

#include "engine/ui/Text.h"

class TabHeader;

// Tabs of which one at most is chosen: those that are shown below it when it starts.
class TabController : public Component {
 public:
  std::vector<Ref<TabHeader>> tabHeaders;

  void DisableAllTab();

  void OnStart() override;
  static void Describe(Type<TabController>&) {}
};

// One of them; or, without a group, something that is on or off. It reacts to no finger itself: its owner calls setActive.
class TabHeader : public Component {
 public:
  bool active = false;
  std::vector<Ref<SceneObject>> listObjActive;  // shown while it is chosen
  Ref<SceneObject> objInActive;                 // shown while it is not
  Ref<Text> text;

  void setActive(bool value);

  static void Describe(Type<TabHeader>& type);
};

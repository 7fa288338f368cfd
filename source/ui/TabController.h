#pragma once

#include <vector>

#include "engine/ui/Text.h"

class TabHeader;

// A group of tabs, of which at most one is chosen. The group consists of all TabHeaders below this object that are active at
// the start.
class TabController : public Component {
 public:
  std::vector<Ref<TabHeader>> tabHeaders;

  void DisableAllTab();

  void OnStart() override;
  static void Describe(Type<TabController>&) {}
};

// A tab. It usually belongs to the group of a TabController, but can also be used alone, to show whether something is on or
// off. It doesn't react to touches itself: its owner calls setActive.
class TabHeader : public Component {
 public:
  bool active = false;
  std::vector<Ref<SceneObject>> listObjActive;  // shown while the tab is chosen
  Ref<SceneObject> objInActive;                 // shown while the tab isn't chosen
  Ref<Text> text;

  void setActive(bool value);

  static void Describe(Type<TabHeader>& type);
};

#pragma once

#include "ui/ImageAnimate.h"

// Shows whether something is on, and turns from one state to the other with a short animation for each. It only shows: what
// the switch means is its owner's business.
class CheckBoxAnimation : public Component {
 public:
  Ref<ImageAnimate> enable, disable;
  bool isEnable = true;

  void Init(bool isOn);  // at once
  void Toggle();

  static void Describe(Type<CheckBoxAnimation>& type);

 private:
  void Refresh(bool animate);
};

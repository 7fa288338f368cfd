#pragma once

#include "ui/ImageAnimate.h"

// A check box, with a short animation for each change. It only shows the state: the setting itself is stored elsewhere.
class CheckBoxAnimation : public Component {
 public:
  Ref<ImageAnimate> enable, disable;
  bool isEnable = true;

  void Init(bool isOn);  // sets the state without animation
  void Toggle();

  static void Describe(Type<CheckBoxAnimation>& type);

 private:
  void Refresh(bool animate);
};

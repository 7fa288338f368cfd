#pragma once

#include <string>

#include "engine/ui/Text.h"

// A message in front of the screen. It is shown for as long as its object is.
class SomethingWentWrong : public Component {
 public:
  Ref<Text> txtContent;

  void ShowWarning(const std::string& message) {
    txtContent->text = message;
    Object().Show();
  }
  void Hide() { Object().Hide(); }

  static void Describe(Type<SomethingWentWrong>& type);
};

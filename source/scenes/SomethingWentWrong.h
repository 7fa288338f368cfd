#pragma once

#include <string>

#include "engine/ui/Text.h"

// A panel with a warning, shown in front of the screen.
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

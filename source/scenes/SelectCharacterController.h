#pragma once

#include "travel/SceneController.h"

// The screen for choosing a character to try out.
class SelectCharacterController : public SceneController {
 public:
  void OnBackButtonClick();

  void OnStart() override;
  static void Describe(Type<SelectCharacterController>& type);
};

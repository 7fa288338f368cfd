#pragma once

#include "travel/SceneController.h"

// Where a character is chosen to be tried out.
class SelectCharacterController : public SceneController {
 public:
  void OnBackButtonClick();

  void OnStart() override;
  static void Describe(Type<SelectCharacterController>& type);
};

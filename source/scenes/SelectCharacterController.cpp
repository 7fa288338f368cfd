#include "scenes/SelectCharacterController.h"

#include "state/LevelController.h"
#include "ui/SceneLoading.h"

void SelectCharacterController::OnStart() {
  LevelController& session = *LevelController::ins;
  session.UnlockCharacterDefault();
  session.EnterList(GameMode::CharacterTest);
  SceneLoading::Instance()->EndLoading();
}

void SelectCharacterController::OnBackButtonClick() {
  LevelController::ins->QuitEventMode();
  LoadScene(SCENE_MODE_SELECT);
}

void SelectCharacterController::Describe(Type<SelectCharacterController>& type) {
  type.Base<SceneController>().Action("OnBackButtonClick", &SelectCharacterController::OnBackButtonClick);
}
REGISTER_TYPE(SelectCharacterController);

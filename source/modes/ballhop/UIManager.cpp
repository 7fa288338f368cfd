#include "modes/ballhop/UIManager.h"

void UIManager::CloseMenu() {
  menuAnim->SetTrigger("Close");
  gameUI->Show();
}

void UIManager::Describe(Type<UIManager>& type) {
  type.Field("menuAnim", &UIManager::menuAnim)
      .Field("gameUI", &UIManager::gameUI)
      .Action("CloseMenu", &UIManager::CloseMenu);
}
REGISTER_TYPE(UIManager);

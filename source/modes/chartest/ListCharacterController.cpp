#include "modes/chartest/ListCharacterController.h"

#include "modes/chartest/CharacterItemUI.h"
#include "state/LevelController.h"

REGISTER_TYPE(ListCharacterController);

void ListCharacterController::OnStart() {
  const int count = static_cast<int>(LevelController::ins->characterConfig->characterData.size());
  for (int index = 0; index < count; ++index) {
    SceneObject& item = Instantiate(*itemTemplate, container.get());
    item.Show();
    if (SceneObject* singer = item.Need<CharacterItemUI>().SetInfo(index))
      music->listTick.emplace_back(*singer);
    else
      item.Destroy();
  }
}

void ListCharacterController::Describe(Type<ListCharacterController>& type) {
  type.Field("itemTemplate", &ListCharacterController::itemTemplate)
      .Field("container", &ListCharacterController::container)
      .Field("music", &ListCharacterController::music);
}

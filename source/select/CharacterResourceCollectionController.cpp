#include "select/CharacterResourceCollectionController.h"

#include "core/CommonExtensions.h"
#include "stage/CharacterResource.h"

REGISTER_TYPE(CharacterResourceCollectionController);

void CharacterResourceCollectionController::Describe(Type<CharacterResourceCollectionController>& type) {
  type.Base<CharacterSelect>()
      .Field("characterResourcePrefab", &CharacterResourceCollectionController::characterResourcePrefab)
      .Field("collection", &CharacterResourceCollectionController::collection);
}

void CharacterResourceCollectionController::InitCells() {
  for (auto* cell : tParentIcon->AllBelow<CharacterSelectCell>()) cell->Object().DestroyNow();
  Log::Info("INIT: {}", TypeName<CharacterResourceCollection>());
  for (const Ref<CharacterResource>& resource : collection->Resources()) {
    Log::Info("INIT: {}", resource->Id());
    SceneObject& cell = Instantiate(*characterResourcePrefab);
    cell.Need<CharacterSelectCell>().Show(*resource);
    CommonExtensions::SetParentKeepScale(cell, *tParentIcon);
  }
  CharacterSelect::InitCells();
}

#pragma once

#include "select/CharacterSelect.h"

class CharacterResourceCollection;

// A selection screen that shows a cell for each character of `collection`.
class CharacterResourceCollectionController : public CharacterSelect {
 public:
  Ref<SceneObject> characterResourcePrefab;  // template of a cell
  Ref<CharacterResourceCollection> collection;

  static void Describe(Type<CharacterResourceCollectionController>& type);

 protected:
  void InitCells() override;
};

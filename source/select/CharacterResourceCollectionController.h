#pragma once

#include "select/CharacterSelect.h"

class CharacterResourceCollection;

// A picker whose cells are made from a data asset. They share the template's names and prices.
class CharacterResourceCollectionController : public CharacterSelect {
 public:
  Ref<SceneObject> characterResourcePrefab;  // of a cell
  Ref<CharacterResourceCollection> collection;

  static void Describe(Type<CharacterResourceCollectionController>& type);

 protected:
  void InitCells() override;
};

#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// For content authors: when added to a scene, this component logs which data the characters in `listCharacters` lack.
class CharacterDataUnitTest : public Component {
 public:
  std::vector<Ref<SceneObject>> listCharacters;

  void CheckAllCharacters() const;
  static void CheckCharacter(const SceneObject& character);

  void OnStart() override { CheckAllCharacters(); }
  static void Describe(Type<CharacterDataUnitTest>& type) {
    type.Field("listCharacters", &CharacterDataUnitTest::listCharacters);
  }
};

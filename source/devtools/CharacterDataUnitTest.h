#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// For authors: put into a scene, it says what the characters of its list lack.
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

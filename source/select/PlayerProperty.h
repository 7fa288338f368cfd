#pragma once

#include "engine/scene/SceneObject.h"

// A singer's hand. During a song, the player's singer holds the chosen item in it.
class PlayerProperty : public Component {
 public:
  float scale = 1;  // scale of every item in this hand
  glm::vec3 offsetPosition{0};

  void Hold(const SceneObject& weapon);  // replaces the item that the hand held before
  void Drop();

  // Puts the chosen item into this hand when the player begins to sing as this character. Removes the item when the player
  // changes to another character.
  void OnUpdate() override;
  static void Describe(Type<PlayerProperty>& type);

 private:
  bool isPlayers = false;
};

// How a hand holds an item. Part of the item's template.
class WeaponProperty : public Component {
 public:
  glm::vec3 offsetPosition{0};
  glm::vec3 offsetRotation{0};  // radians
  glm::vec3 offsetScale{1};

  static void Describe(Type<WeaponProperty>& type);
};

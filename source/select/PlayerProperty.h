#pragma once

#include "engine/scene/SceneObject.h"

// A singer's hand. In a song, that of the player's singer holds what the player has chosen to carry.
class PlayerProperty : public Component {
 public:
  float scale = 1;  // of all that this hand holds
  glm::vec3 offsetPosition{0};

  void Hold(const SceneObject& weapon);  // in place of what it held
  void Drop();

  void OnUpdate() override;  // singers may change sides and parts at any moment
  static void Describe(Type<PlayerProperty>& type);

 private:
  bool isPlayers = false;
};

// On the template of something that can be carried: how it lies in a hand.
class WeaponProperty : public Component {
 public:
  glm::vec3 offsetPosition{0};
  glm::vec3 offsetRotation{0};  // radians
  glm::vec3 offsetScale{1};

  static void Describe(Type<WeaponProperty>& type);
};

#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Joystick.h"

// Lets the player steer something with a stick, within a rectangle. However little the stick leans, it goes at full speed.
class PlayerMoveController : public Component {
 public:
  Ref<Joystick> inputControl;
  Ref<SceneObject> target;
  float moveSpeed = 5;  // world units a frame
  bool canMove = true;
  Ref<SceneObject> boundaryTransform1, boundaryTransform2;  // the lower left corner and the upper right one

  glm::vec2 GetMoveDirection() const;

  void OnUpdate() override;
  static void Describe(Type<PlayerMoveController>& type);
};

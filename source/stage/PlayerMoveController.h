#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Joystick.h"

// Moves an object with a joystick, within a rectangle. It always moves at full speed, however little the stick is tilted.
class PlayerMoveController : public Component {
 public:
  Ref<Joystick> inputControl;
  Ref<SceneObject> target;
  float moveSpeed = 5;  // world units per frame
  bool canMove = true;
  Ref<SceneObject> boundaryTransform1, boundaryTransform2;  // lower left and upper right corner

  glm::vec2 GetMoveDirection() const;

  void OnUpdate() override;
  static void Describe(Type<PlayerMoveController>& type);
};

#include "ui/SteeringHint.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/touch/Input.h"

void SteeringHint::OnUpdate() {
  for (const Touch& touch : engine->input.Touches()) {
    float& begin = begins.try_emplace(touch.slot, touch.position.x).first->second;
    if (touch.phase == Touch::Phase::BEGAN) begin = touch.position.x;
    if (std::abs(touch.position.x - begin) > way * static_cast<float>(engine->screen.Height())) return Object().Hide();
  }
}

REGISTER_TYPE(SteeringHint);

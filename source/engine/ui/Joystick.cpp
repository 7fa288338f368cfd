#include "engine/ui/Joystick.h"

#include <algorithm>

#include "engine/ui/Element.h"

void Joystick::Lean(glm::vec2 point) {
  const auto own = FromScreen(Object(), point);
  if (!own) return;
  const glm::vec2 reach = Object().Extent() / 2.0f;
  const glm::vec2 way = (*own - Object().LowerLeft() - reach) / reach;
  SetAxes(way / std::max(glm::length(way), 1.0f));
}

void Joystick::SetAxes(glm::vec2 newAxes) {
  axes = newAxes;
  if (knob) knob->position = glm::vec3(axes * Object().Extent() / 2.0f, 0);
}

void Joystick::Describe(Type<Joystick>& type) { type.Base<Touchable>().Field("knob", &Joystick::knob); }
REGISTER_TYPE(Joystick);

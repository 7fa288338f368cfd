#include "engine/ui/Controls.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/ui/Element.h"

void Touchable::OnWake() {
  if (auto* own = Object().Get<Graphic>()) own->takesTouches = true;
}

void Touchable::Describe(Type<Touchable>& type) { type.Field("interactable", &Touchable::interactable); }

// --- buttons ---------------------------------------------------------------------------------------------------------

void Button::Click() {
  if (interactable && IsActive()) onClick.Raise();
}

void Button::OnPointerDown(glm::vec2) { SetPressed(interactable); }
void Button::OnPointerUp(glm::vec2) { SetPressed(false); }
void Button::OnEnable() { SetPressed(false); }

void Button::SetPressed(bool pressed) {
  isPressed = pressed;
  if (Object().rect) Object().rect->pressOffset = pressed ? sink : 0;
}

Color Button::WantedTint() const {
  const Color& color = !interactable ? colors.disabled : isPressed ? colors.pressed : colors.normal;
  return color * Color{colors.multiplier, colors.multiplier, colors.multiplier, 1};
}

void Button::OnUpdate() {
  Graphic* tinted = graphic ? graphic.get() : Object().Get<Graphic>();
  const Color wanted = WantedTint();
  if (!tinted || tinted->tint == wanted) return;
  const float part = colors.fade > 0 ? std::min(engine->clock.realDelta / colors.fade, 1.0f) : 1;
  const auto fade = [part](float from, float to) { return std::abs(to - from) < 0.004f ? to : from + (to - from) * part; };
  const Color now = tinted->tint;
  tinted->tint = {fade(now.r, wanted.r), fade(now.g, wanted.g), fade(now.b, wanted.b), fade(now.a, wanted.a)};
}

void Button::Colors::Describe(Type<Colors>& type) {
  type.Field("normal", &Colors::normal)
      .Field("highlighted", &Colors::highlighted)
      .Field("pressed", &Colors::pressed)
      .Field("selected", &Colors::selected)
      .Field("disabled", &Colors::disabled)
      .Field("multiplier", &Colors::multiplier)
      .Field("fade", &Colors::fade);
}

void Button::Describe(Type<Button>& type) {
  type.Base<Touchable>()
      .Field("onClick", &Button::onClick)
      .Field("colors", &Button::colors)
      .Field("graphic", &Button::graphic)
      .Field("sink", &Button::sink)
      .Action("Click", &Button::Click);
}
REGISTER_TYPE(Button);

// --- check boxes and sliders -----------------------------------------------------------------------------------------

void CheckBox::Set(bool on) {
  if (on == isOn) return;
  SetWithoutCallback(on);
  onChange.RaiseWith(isOn);
}

void CheckBox::SetWithoutCallback(bool on) {
  isOn = on;
  if (mark) mark->SetActive(on);
}

void CheckBox::Describe(Type<CheckBox>& type) {
  type.Base<Touchable>()
      .Field("isOn", &CheckBox::isOn)
      .Field("mark", &CheckBox::mark)
      .Field("onChange", &CheckBox::onChange)
      .Action("Set", &CheckBox::Set);
}
REGISTER_TYPE(CheckBox);

void Slider::Set(float newValue) {
  const float before = value;
  SetWithoutCallback(newValue);
  if (value != before) onChange.RaiseWith(value);
}

void Slider::SetWithoutCallback(float newValue) {
  if (wholeNumbers) newValue = std::round(newValue);
  value = std::clamp(newValue, least, std::max(least, most));
}

void Slider::SetAt(glm::vec2 point) {
  const auto own = FromScreen(Object(), point);
  const int axis = isVertical ? 1 : 0;
  const float length = Object().Extent()[axis];
  if (interactable && own && length > 0) Set(least + (most - least) * ((*own)[axis] - Object().LowerLeft()[axis]) / length);
}

void Slider::OnLateUpdate() {
  const float part = most > least ? std::clamp((value - least) / (most - least), 0.0f, 1.0f) : 0;
  if (fill) fill->amount = part;
  const int axis = isVertical ? 1 : 0;
  if (knob && knob->rect) knob->rect->anchorMin[axis] = knob->rect->anchorMax[axis] = part;
}

void Slider::Describe(Type<Slider>& type) {
  type.Base<Touchable>()
      .Field("least", &Slider::least)
      .Field("most", &Slider::most)
      .Field("value", &Slider::value)
      .Field("wholeNumbers", &Slider::wholeNumbers)
      .Field("isVertical", &Slider::isVertical)
      .Field("fill", &Slider::fill)
      .Field("knob", &Slider::knob)
      .Field("onChange", &Slider::onChange)
      .Action("Set", &Slider::Set);
}
REGISTER_TYPE(Slider);

#include <cmath>
#include <glm/common.hpp>

#include "engine/motion/TweenState.h"
#include "engine/ui/Controls.h"

namespace {

struct ValueTween : Tween::State {
  using Get = std::function<glm::vec4()>;
  using Set = std::function<void(const glm::vec4&)>;
  using Aim = std::function<glm::vec4(const glm::vec4& from)>;

  ValueTween(Referable& target, uint32_t parts, float length, Get get, Set set, Aim aim)
      : State(target, parts, length), get(std::move(get)), set(std::move(set)), aim(std::move(aim)) {}

  void Start() override {
    if (std::exchange(hasStarted, true)) return;  // every repetition keeps the start value of the first run
    from = get();
    to = aim(from);
  }
  void Show(double time) override {
    const auto part = length > 0 ? static_cast<float>(time / length) : 1;
    if (!isOverridden) set(part == 1 ? to : glm::mix(from, to, ApplyEase(ease, part)));
  }
  void Restart() override {
    if (!isOverridden) set(from);
  }

  const Get get;
  const Set set;
  const Aim aim;
  glm::vec4 from{0}, to{0};
  bool hasStarted = false;
};

Tween Make(Referable& target, uint32_t parts, float length, ValueTween::Get get, ValueTween::Set set, ValueTween::Aim aim) {
  return BeginTween(std::make_shared<ValueTween>(target, parts, length, std::move(get), std::move(set), std::move(aim)));
}

ValueTween::Aim At(const glm::vec4& to) {
  return [to](const glm::vec4&) { return to; };
}

// Tweens a vec3 member of the object, such as its position.
Tween MakeField(SceneObject& object, uint32_t parts, glm::vec3 SceneObject::* field, float seconds, ValueTween::Aim aim) {
  return Make(
      object, parts, seconds, [&object, field] { return glm::vec4(object.*field, 0); },
      [&object, field](const glm::vec4& value) { object.*field = value; }, std::move(aim));
}

Tween MakeNumber(SceneObject& object, uint32_t parts, float& number, float to, float seconds) {
  return Make(
      object, parts, seconds, [&number] { return glm::vec4(number); },
      [&number](const glm::vec4& value) { number = value.x; }, At(glm::vec4(to)));
}

glm::vec4 ToVector(const Color& color) { return {color.r, color.g, color.b, color.a}; }
Color ToColor(const glm::vec4& value) { return {value.r, value.g, value.b, value.a}; }

// Returns the fields with this name in the object's drawable components, but not in those of its children.
template <class V>
std::vector<V*> SeenValues(const SceneObject& object, std::string_view field) {
  std::vector<V*> found;
  for (const auto& component : object.Components())
    if (dynamic_cast<Drawable*>(component.get()))
      if (V* value = component->Info().FindField<V>(dynamic_cast<void*>(component.get()), field)) found.push_back(value);
  return found;
}

}  // namespace

Tween TweenFloat(Referable& target, std::function<float()> get, std::function<void(float)> set, float to, float seconds) {
  return Make(
      target, Part::UNKNOWN, seconds, [get = std::move(get)] { return glm::vec4(get()); },
      [set = std::move(set)](const glm::vec4& value) { set(value.x); }, At(glm::vec4(to)));
}

Tween TweenColor(Referable& target, std::function<Color()> get, std::function<void(Color)> set, Color to, float seconds) {
  return Make(
      target, Part::UNKNOWN, seconds, [get = std::move(get)] { return ToVector(get()); },
      [set = std::move(set)](const glm::vec4& value) { set(ToColor(value)); }, At(ToVector(to)));
}

Tween TweenPosition(SceneObject& object, glm::vec3 to, float seconds) {
  return MakeField(object, Part::X | Part::Y | Part::Z, &SceneObject::position, seconds, At(glm::vec4(to, 0)));
}
Tween TweenX(SceneObject& object, float to, float seconds) {
  return MakeNumber(object, Part::X, object.position.x, to, seconds);
}
Tween TweenY(SceneObject& object, float to, float seconds) {
  return MakeNumber(object, Part::Y, object.position.y, to, seconds);
}

Tween TweenWorldPosition(SceneObject& object, glm::vec3 to, float seconds) {
  return Make(
      object, Part::X | Part::Y | Part::Z, seconds, [&object] { return glm::vec4(object.WorldPosition(), 0); },
      [&object](const glm::vec4& value) { object.SetWorldPosition(value); }, At(glm::vec4(to, 0)));
}

Tween TweenScale(SceneObject& object, glm::vec3 to, float seconds) {
  return MakeField(object, Part::SCALE, &SceneObject::scale, seconds, At(glm::vec4(to, 0)));
}
Tween TweenScale(SceneObject& object, float to, float seconds) { return TweenScale(object, glm::vec3(to), seconds); }

Tween TweenSize(SceneObject& object, glm::vec2 to, float seconds) {
  return Make(
      object, Part::SIZE, seconds, [&object] { return object.rect ? glm::vec4(object.rect->size, 0, 0) : glm::vec4(0); },
      [&object](const glm::vec4& value) {
        if (object.rect) object.rect->size = value;
      },
      At(glm::vec4(to, 0, 0)));
}

Tween TweenRotation(SceneObject& object, glm::vec3 to, float seconds) {
  return MakeField(object, Part::ROTATION, &SceneObject::rotation, seconds, [to](const glm::vec4& from) {
    const auto shortest = [](float turn) { return std::remainder(turn, 360.0f); };
    const glm::vec4 turn = glm::vec4(to, 0) - from;
    return from + glm::vec4(shortest(turn.x), shortest(turn.y), shortest(turn.z), 0);
  });
}
Tween TweenRotationBy(SceneObject& object, glm::vec3 by, float seconds) {
  return MakeField(object, Part::ROTATION, &SceneObject::rotation, seconds,
                   [by](const glm::vec4& from) { return from + glm::vec4(by, 0); });
}

Tween TweenAlpha(SceneObject& object, float to, float seconds) {
  return Make(
      object, Part::ALPHA, seconds,
      [&object] {
        const auto colors = SeenValues<Color>(object, "color");
        return glm::vec4(colors.empty() ? 1 : colors.front()->a);
      },
      [&object](const glm::vec4& value) {
        for (Color* color : SeenValues<Color>(object, "color")) color->a = value.x;
      },
      At(glm::vec4(to)));
}

Tween TweenColor(SceneObject& object, Color to, float seconds) {
  return Make(
      object, Part::TINT | Part::ALPHA, seconds,
      [&object] {
        const auto colors = SeenValues<Color>(object, "color");
        return ToVector(colors.empty() ? Color::WHITE : *colors.front());
      },
      [&object](const glm::vec4& value) {
        for (Color* color : SeenValues<Color>(object, "color")) *color = ToColor(value);
      },
      At(ToVector(to)));
}

Tween TweenFill(SceneObject& object, float to, float seconds) {
  return Make(
      object, Part::FILL, seconds,
      [&object] {
        const auto* slider = object.Get<Slider>();
        return glm::vec4(slider ? slider->value : object.Need<Image>().amount);
      },
      [&object](const glm::vec4& value) {
        if (auto* slider = object.Get<Slider>())
          slider->Set(value.x);
        else
          object.Need<Image>().amount = value.x;
      },
      At(glm::vec4(to)));
}

#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include "engine/Engine.h"
#include "engine/motion/TweenState.h"
#include "engine/scene/SceneObject.h"

namespace {

uint32_t PartOf(ShakenProperty what) {
  return what == ShakenProperty::POSITION   ? Part::SHAKEN_POSITION
         : what == ShakenProperty::ROTATION ? Part::SHAKEN_ROTATION
                                            : Part::SHAKEN_SCALE;
}

glm::vec3& FieldOf(SceneObject& object, ShakenProperty what) {
  return what == ShakenProperty::POSITION   ? object.position
         : what == ShakenProperty::ROTATION ? object.rotation
                                            : object.scale;
}

// Moves an object around its place, `home`, from one of `offsets` to the next, and finally back. If other code moves the
// object, its new place becomes `home`.
struct ShakeTween : Tween::State {
  ShakeTween(SceneObject& object, ShakenProperty what, float length, std::vector<glm::vec3> offsets)
      : State(object, PartOf(what), length), field(FieldOf(object, what)), offsets(std::move(offsets)) {
    this->offsets.insert(this->offsets.begin(), glm::vec3(0));
    this->offsets.emplace_back(0);
  }

  void Start() override { home = shown = field; }
  void Show(double time) override {
    const auto steps = static_cast<double>(offsets.size() - 1);
    const double at = length > 0 ? time / length * steps : steps;
    const auto step = static_cast<size_t>(std::min(at, steps - 1));
    const float part = ApplyEase(Ease::IN_OUT_SINE, static_cast<float>(at - static_cast<double>(step)));
    Put(glm::mix(offsets[step], offsets[step + 1], part));
  }
  void Restart() override { Put(glm::vec3(0)); }
  void OnOverridden() override {
    Put(glm::vec3(0));
    State::OnOverridden();
  }
  void Kill() override {
    if (target) Put(glm::vec3(0));
    State::Kill();
  }

 private:
  void Put(glm::vec3 offset) {
    if (isOverridden) return;
    for (int axis = 0; axis < 3; ++axis)
      if (field[axis] != shown[axis]) home[axis] = field[axis];
    field = shown = home + offset;
  }

  glm::vec3& field;
  std::vector<glm::vec3> offsets;  // the first and the last are 0
  glm::vec3 home{0}, shown{0};
};

// Returns how many times an object swings out during a shake or punch.
int SwingsIn(float seconds, int vibrations) {
  return std::max(1, static_cast<int>(std::lround(seconds * static_cast<float>(vibrations))) - 1);
}

}  // namespace

Tween Shake(SceneObject& object, ShakenProperty what, float seconds, glm::vec3 strength, int vibrations, float randomness,
            bool fadesOut) {
  std::vector<glm::vec3> offsets(static_cast<size_t>(SwingsIn(seconds, vibrations)));
  for (size_t i = 0; i < offsets.size(); ++i) {
    const float side = i % 2 == 0 ? 0 : 180;
    const float angle = glm::radians(side + engine->random.Range(-randomness, randomness));
    const float left = fadesOut ? 1 - static_cast<float>(i) / static_cast<float>(offsets.size()) : 1;
    offsets[i] = strength * glm::vec3(std::cos(angle), std::sin(angle), std::cos(angle)) * left;
  }
  return BeginTween(std::make_shared<ShakeTween>(object, what, seconds, std::move(offsets)));
}

Tween Punch(SceneObject& object, ShakenProperty what, float seconds, glm::vec3 strength, int vibrations, float elasticity) {
  std::vector<glm::vec3> offsets(static_cast<size_t>(SwingsIn(seconds, vibrations)));
  for (size_t i = 0; i < offsets.size(); ++i) {
    const float left = 1 - static_cast<float>(i) / static_cast<float>(offsets.size());
    offsets[i] = strength * left * (i % 2 == 0 ? 1 : -elasticity);
  }
  return BeginTween(std::make_shared<ShakeTween>(object, what, seconds, std::move(offsets)));
}

#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/Color.h"
#include "engine/base/ItemsByOwner.h"
#include "engine/base/Ref.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Routine.h"

class SceneObject;

// Changes a value over time. You needn't keep the Tween object: the tween runs on without it.
//
//   TweenScale(panel, 1, 0.3f).SetEase(Ease::OUT_BACK).OnEnd(this, &Popup::Shown);
//
// A tween reads its start value in its first update after the delay. A tween of 0 seconds without a delay sets its value at
// the end of the statement that creates it, and calls OnEnd in the next update. Tweens run on while their target is hidden.
// When the target is destroyed, its tweens end without calling OnEnd. If several tweens change the same value, the last one
// started wins. An error in a callback is logged, and ends only that tween.
class Tween {
 public:
  static constexpr int FOREVER = -1;

  Tween& SetDelay(float seconds);
  Tween& SetEase(Ease ease);          // the default is OUT_QUAD
  Tween& SetRepeat(int times);        // how many times the tween runs, always from its start value; or FOREVER
  Tween& SetId(const Referable& id);  // lets KillTweens find the tween by this object, too
  Tween& SetRealTime();               // runs in real time, even at time scale 0
  // Sets a callback for the end of the last repetition. It isn't called if the tween was killed or the receiver destroyed.
  template <class T, class Call>
  Tween& OnEnd(T* receiver, Call call) {
    return OnEnd(Callback<>(receiver, std::move(call)));
  }
  Tween& OnEnd(Callback<> call);

  void Kill();      // stops without calling OnEnd; the value stays, but a Shake or Punch puts its object back in place
  void Complete();  // jumps to the end and calls OnEnd; a tween that repeats for ever is only killed
  bool IsRunning() const;

  struct State;
  explicit Tween(std::shared_ptr<State> state) : state(std::move(state)) {}
  Tween(const Tween&) = default;
  Tween(Tween&&) = default;
  Tween& operator=(const Tween&) = default;
  Tween& operator=(Tween&&) = default;
  ~Tween();

 protected:
  friend class Sequence;
  std::shared_ptr<State> state;
};

// Tweens any value: calls `get` once for the start value, then `set` in each frame until the value is `to`.
Tween TweenFloat(Referable& target, std::function<float()> get, std::function<void(float)> set, float to, float seconds);
Tween TweenColor(Referable& target, std::function<Color()> get, std::function<void(Color)> set, Color to, float seconds);

// Tweens a field, for example: TweenFloat(*camera, &Camera::size, 4, 0.5f)
template <class T, class C>
Tween TweenFloat(T& target, float C::* field, float to, float seconds) {
  return TweenFloat(
      target, [&target, field] { return target.*field; }, [&target, field](float v) { target.*field = v; }, to, seconds);
}
template <class T, class C>
Tween TweenColor(T& target, Color C::* field, Color to, float seconds) {
  return TweenColor(
      target, [&target, field] { return target.*field; }, [&target, field](Color v) { target.*field = v; }, to, seconds);
}

Tween TweenPosition(SceneObject& object, glm::vec3 to, float seconds);  // on a canvas, `to` is relative to the anchor
Tween TweenX(SceneObject& object, float to, float seconds);
Tween TweenY(SceneObject& object, float to, float seconds);
Tween TweenWorldPosition(SceneObject& object, glm::vec3 to, float seconds);
Tween TweenScale(SceneObject& object, glm::vec3 to, float seconds);
Tween TweenScale(SceneObject& object, float to, float seconds);
Tween TweenSize(SceneObject& object, glm::vec2 to, float seconds);
Tween TweenRotation(SceneObject& object, glm::vec3 to, float seconds);    // turns the shortest way
Tween TweenRotationBy(SceneObject& object, glm::vec3 by, float seconds);  // `by` may be more than a full turn
// TweenAlpha and TweenColor change all pictures and texts on this object, but not on objects below it. If the object has no
// picture or text, nothing happens.
Tween TweenAlpha(SceneObject& object, float to, float seconds);
Tween TweenColor(SceneObject& object, Color to, float seconds);
Tween TweenFill(SceneObject& object, float to, float seconds);  // changes Slider::value or Image::amount

enum class ShakenProperty { POSITION, ROTATION, SCALE };
// Shakes an object, and puts it back in its place at the end. Other code may move the object meanwhile. `vibrations` is how
// often the direction changes per second. Each direction is turned by a random angle of up to `randomness` degrees.
Tween Shake(SceneObject& object, ShakenProperty what, float seconds, glm::vec3 strength, int vibrations = 10,
            float randomness = 90, bool fadesOut = true);
// Pushes an object, which then swings back and forth until it comes to rest. `elasticity` is how far it swings to the other
// side: 0 not at all, 1 as far as it was pushed.
Tween Punch(SceneObject& object, ShakenProperty what, float seconds, glm::vec3 strength, int vibrations = 10,
            float elasticity = 1);

// Combines tweens, pauses and callbacks into one tween, with its own delay, repeats, id and OnEnd. The sequence ends when
// its owner is destroyed. Steps whose own target has been destroyed are skipped. Set the delay and repeats of a tween before
// you add it.
class Sequence : public Tween {
 public:
  explicit Sequence(Referable& owner);
  Sequence& Append(Tween tween);  // starts when all previous steps have ended
  Sequence& Join(Tween tween);    // starts together with the previous step
  Sequence& Wait(float seconds);
  Sequence& Then(std::function<void()> call);
};

// Lets a routine wait for the end of a tween: `co_await Finished(TweenAlpha(...))`.
class Finished : public ::Wait {
 public:
  explicit Finished(Tween tween) : tween(std::move(tween)) {}
  bool await_ready() const { return !tween.IsRunning(); }
  bool IsOver(const Clock&) override;

 private:
  Tween tween;
};

// KillTweens, CompleteTweens and HasTweens find tweens by their target or id. They find a sequence as a whole, but not its
// single steps.
void KillTweens(const Referable& targetOrId);
void CompleteTweens(const Referable& targetOrId);
bool HasTweens(const Referable& targetOrId);

// Runs all tweens, once a frame.
class Tweens {
 public:
  Tweens();
  ~Tweens();
  void Step(const Clock& clock);
  void Add(const std::shared_ptr<Tween::State>& tween);
  // Stops updating a tween that has become a step of a sequence, because the sequence updates it from then on.
  void Remove(const std::shared_ptr<Tween::State>& tween);
  void SetId(const std::shared_ptr<Tween::State>& tween, Referable& id);
  // Returns the tweens of a target or id. Callers must check each of them: it may have ended, or belong to a destroyed
  // object.
  const std::vector<std::shared_ptr<Tween::State>>& Of(const Referable& targetOrId) const;
  uint64_t NextOrder() { return ++starts; }

 private:
  void Forget(const std::shared_ptr<Tween::State>& tween);

  std::vector<std::shared_ptr<Tween::State>> running;   // all running tweens, except for the steps of sequences
  ItemsByOwner<std::shared_ptr<Tween::State>> byOwner;  // the tweens in `running`, grouped by target and id
  uint64_t starts = 0;
};

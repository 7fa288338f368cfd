#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/base/Answer.h"
#include "engine/base/Belongings.h"
#include "engine/base/Color.h"
#include "engine/base/Ref.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Routine.h"

class SceneObject;

// A value on its way. The handle may be dropped at once; the tween goes on.
//
//   TweenScale(panel, 1, 0.3f).SetEase(Ease::OUT_BACK).OnEnd(this, &Popup::Shown);
//
// It reads its start value when it starts: in this frame, or when its delay is over. One without length sets its value at
// once, inside the statement that makes it, and has its end in the next tween step. Tweens go on while their target is
// hidden and end silently when it is destroyed. Of several tweens of one value, the one started last has the last word. An
// error in a callback is logged and ends that tween only.
class Tween {
 public:
  static constexpr int FOREVER = -1;

  Tween& SetDelay(float seconds);
  Tween& SetEase(Ease ease);          // OUT_QUAD unless set
  Tween& SetRepeat(int times);        // how often in all, each time from its start; or FOREVER
  Tween& SetId(const Referable& id);  // besides its target, what KillTweens may name
  Tween& SetRealTime();               // goes on at time scale 0
  // After the last repetition; not when killed, and not when the receiver has been destroyed.
  template <class T, class Call>
  Tween& OnEnd(T* receiver, Call call) {
    return OnEnd(Answer<>(receiver, std::move(call)));
  }
  Tween& OnEnd(Answer<> call);

  void Kill();      // stays where it is, without OnEnd; a shake goes back to where it began
  void Complete();  // goes to its end at once, with OnEnd; one that repeats for ever is killed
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

// Any value: `set` gets what lies between what `get` says at the start and `to`.
Tween TweenFloat(Referable& target, std::function<float()> get, std::function<void(float)> set, float to, float seconds);
Tween TweenColor(Referable& target, std::function<Color()> get, std::function<void(Color)> set, Color to, float seconds);

// A field: TweenFloat(*camera, &Camera::size, 4, 0.5f)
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

Tween TweenPosition(SceneObject& object, glm::vec3 to, float seconds);  // as `position`: from the anchor on a canvas
Tween TweenX(SceneObject& object, float to, float seconds);
Tween TweenY(SceneObject& object, float to, float seconds);
Tween TweenWorldPosition(SceneObject& object, glm::vec3 to, float seconds);
Tween TweenScale(SceneObject& object, glm::vec3 to, float seconds);
Tween TweenScale(SceneObject& object, float to, float seconds);
Tween TweenSize(SceneObject& object, glm::vec2 to, float seconds);
Tween TweenRotation(SceneObject& object, glm::vec3 to, float seconds);    // by the shortest way
Tween TweenRotationBy(SceneObject& object, glm::vec3 by, float seconds);  // full turns count
// Of all pictures and texts on this object; without any, nothing happens.
Tween TweenAlpha(SceneObject& object, float to, float seconds);
Tween TweenColor(SceneObject& object, Color to, float seconds);
Tween TweenFill(SceneObject& object, float to, float seconds);  // an image's amount or a slider's value

// Shakes and punches end exactly where they began, or where something else has moved the object meanwhile. Vibrations are
// changes of direction a second; randomness is how many degrees a direction may be off.
enum class Shaken { POSITION, ROTATION, SCALE };
Tween Shake(SceneObject& object, Shaken what, float seconds, glm::vec3 strength, int vibrations = 10, float randomness = 90,
            bool fadesOut = true);
// A push that swings out. Elasticity is how far it swings to the other side, from 0 to 1.
Tween Punch(SceneObject& object, Shaken what, float seconds, glm::vec3 strength, int vibrations = 10, float elasticity = 1);

// Several tweens, waits and calls as one; it is itself a tween with a delay, repeats, an id and an end. It ends with its
// owner; a step whose own target has gone is passed over. What becomes part of it must have its delay and repeats already.
class Sequence : public Tween {
 public:
  explicit Sequence(Referable& owner);
  Sequence& Append(Tween tween);  // after all so far
  Sequence& Join(Tween tween);    // together with the step appended last
  Sequence& Wait(float seconds);
  Sequence& Then(std::function<void()> call);
};

// For routines: `co_await Finished(TweenAlpha(...))`.
class Finished : public ::Wait {
 public:
  explicit Finished(Tween tween) : tween(std::move(tween)) {}
  bool await_ready() const { return !tween.IsRunning(); }
  bool IsOver(const Clock&) override;

 private:
  Tween tween;
};

// By target or id. Steps of a sequence go with the sequence.
void KillTweens(const Referable& targetOrId);
void CompleteTweens(const Referable& targetOrId);
bool HasTweens(const Referable& targetOrId);

// The engine's side.
class Tweens {
 public:
  Tweens();
  ~Tweens();
  void Step(const Clock& clock);
  void Add(const std::shared_ptr<Tween::State>& tween);
  void Remove(const std::shared_ptr<Tween::State>& tween);  // it becomes part of another
  void SetId(const std::shared_ptr<Tween::State>& tween, Referable& id);
  const std::vector<std::shared_ptr<Tween::State>>& Of(const Referable& targetOrId) const;  // and some that have ended
  uint64_t NextOrder() { return ++starts; }

 private:
  void Forget(const std::shared_ptr<Tween::State>& tween);

  std::vector<std::shared_ptr<Tween::State>> running;    // those that are part of no other
  Belongings<std::shared_ptr<Tween::State>> belongings;  // of targets and ids
  uint64_t starts = 0;
};

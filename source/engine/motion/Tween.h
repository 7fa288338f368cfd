#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"

class SceneObject;

enum class Ease {
  LINEAR,
  IN_QUAD,
  OUT_QUAD,
  IN_OUT_QUAD,
  IN_CUBIC,
  OUT_CUBIC,
  IN_OUT_CUBIC,
  OUT_BACK,
  OUT_BOUNCE,
  IN_OUT_BOUNCE,
  OUT_ELASTIC,
  IN_SINE,
  OUT_SINE,
  IN_OUT_SINE
};
float Shape(Ease ease, float part);

// A value on its way. It starts by itself in the next frame's tween step (one without length sets its value at once), reads
// its start value when it starts, and ends silently when its target is destroyed. Of several tweens of one value, the one
// started last has the last word.
//
//   TweenScale(panel, 1, 0.3f).From(0).SetEase(Ease::OUT_BACK).OnEnd(this, &Popup::Shown);
//
// The handle may be dropped at once; the tween goes on.
class Tween {
 public:
  Tween& SetDelay(float seconds);
  Tween& SetEase(Ease ease);                               // OUT_QUAD unless set
  Tween& SetRepeat(int times, bool backAndForth = false);  // how often in all; -1: for ever
  Tween& SetId(const Referable* id);                       // besides its target, what KillTweens may name
  Tween& SetId(std::string id);
  Tween& SetRealTime();                         // goes on at time scale 0
  Tween& OnEnd(std::function<void()> call);     // after the last repetition; not when killed
  Tween& OnRepeat(std::function<void()> call);  // at the end of each repetition but the last
  Tween& Pause();
  Tween& Resume();
  void Kill();      // stays where it is, without OnEnd
  void Complete();  // goes to the end at once, with OnEnd
  bool IsRunning() const;

  struct State;
  explicit Tween(std::shared_ptr<State> state) : state(std::move(state)) {}

 private:
  friend class Sequence;
  friend class Tweens;
  std::shared_ptr<State> state;
};

// Any value: `set` gets what lies between what `get` says at the start and `to`.
Tween TweenFloat(Referable& target, std::function<float()> get, std::function<void(float)> set, float to, float seconds);
Tween TweenColor(Referable& target, std::function<Color()> get, std::function<void(Color)> set, Color to, float seconds);

Tween TweenPosition(SceneObject& object, glm::vec3 to, float seconds);  // as `position`: from the anchor on a canvas
Tween TweenX(SceneObject& object, float to, float seconds);
Tween TweenY(SceneObject& object, float to, float seconds);
Tween TweenWorldPosition(SceneObject& object, glm::vec3 to, float seconds);
Tween TweenScale(SceneObject& object, glm::vec3 to, float seconds);
Tween TweenScale(SceneObject& object, float to, float seconds);
Tween TweenSize(SceneObject& object, glm::vec2 to, float seconds);
Tween TweenRotation(SceneObject& object, glm::vec3 to, float seconds);    // by the shortest way
Tween TweenRotationBy(SceneObject& object, glm::vec3 by, float seconds);  // full turns count
Tween TweenAlpha(SceneObject& object, float to, float seconds);  // of the graphics, texts and sprites on this object
Tween TweenColor(SceneObject& object, Color to, float seconds);
Tween TweenFill(SceneObject& object, float to, float seconds);  // an image's amount or a slider's value

// Shakes and punches end exactly where they began.
enum class Shaken { POSITION, ROTATION, SCALE };
Tween Shake(SceneObject& object, Shaken what, float seconds, glm::vec3 strength, int vibrations = 10, float randomness = 90,
            bool fadesOut = true);
Tween Punch(SceneObject& object, Shaken what, float seconds, glm::vec3 strength, int vibrations = 10, float elasticity = 1);

// Several tweens, waits and calls as one; it is itself a tween with a delay, repeats, an id and an end.
class Sequence : public Tween {
 public:
  explicit Sequence(Referable& owner);
  Sequence& Append(Tween tween);  // after all so far
  Sequence& Join(Tween tween);    // together with the one appended last
  Sequence& Wait(float seconds);
  Sequence& Then(std::function<void()> call);
};

// For routines: `co_await Finished(TweenAlpha(...))`.
class Finished : public ::Wait {
 public:
  explicit Finished(Tween tween) : tween(std::move(tween)) {}
  bool await_ready() const { return !tween.IsRunning(); }
  bool IsOver(const Clock&) override { return !tween.IsRunning(); }

 private:
  Tween tween;
};

int KillTweens(const Referable* targetOrId);  // how many there were; neither completes them nor calls their ends
int KillTweens(const std::string& id);
int CompleteTweens(const Referable* targetOrId);
bool HasTweens(const Referable* targetOrId);

// The engine's side.
class Tweens {
 public:
  Tweens();
  ~Tweens();
  void Step(const Clock& clock);
  void Add(std::shared_ptr<Tween::State> tween);
  std::vector<std::shared_ptr<Tween::State>>& Running() { return running; }

 private:
  std::vector<std::shared_ptr<Tween::State>> running;
};

#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class AudioClip;

// Plays the animations, videos and dialogues of a stage one after another: before a song, after it, or when the player has
// lost the song.
class StageShows : public Component {
 public:
  std::string storyId;  // id of the stage whose dialogues are shown; usually the song's id

  Event<> onBegin;    // raised when the animations begin, so that the HUD can be hidden
  Event<> onSkipped;  // raised when the player has skipped animations, so that the HUD can be shown again

  // Starts the music immediately, and the animations after `delay` seconds. Calls `next` once, when all animations have been
  // shown or skipped.
  void PlayAnimations(const std::vector<Ref<SceneObject>>& list, const Ref<AudioClip>& music, float delay,
                      std::function<void()> next);
  void SkipAnimation();     // skips all animations before the next one that players must see
  void SkipAnimationOld();  // skips all animations, even those that SkipAnimation can't skip
  void Cancel();            // stops the animations and the music, and doesn't call the function `next` of PlayAnimations

  static void Describe(Type<StageShows>& type);

 private:
  Routine PlayAnimationsRoutine(float delay);
  Routine PlayRemainingAnimationsRoutine();
  Routine RunAnimation(Ref<SceneObject> animation);
  void FinishAnimations();

  RunningRoutine animationRoutine;
  std::vector<Ref<SceneObject>> currentAnimationList;
  std::function<void()> onAnimationsDone;
};

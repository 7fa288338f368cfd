#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class AudioClip;

// What a stage shows before a song, after it and when it is lost: small scenes, films and dialogues, one
// after another.
class StageShows : public Component {
 public:
  std::string storyId;  // the song whose story the dialogues tell

  Event<> onBegin;    // all else makes room
  Event<> onSkipped;  // ... and comes back

  // After some seconds of music. At the end, or when the rest is skipped, `next` is called once.
  void PlayAnimations(const std::vector<Ref<SceneObject>>& list, const Ref<AudioClip>& music, float delay,
                      std::function<void()> next);
  void SkipAnimation();     // up to the first part that must be seen
  void SkipAnimationOld();  // all of it
  void BreakOff();          // and what was to come next as well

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

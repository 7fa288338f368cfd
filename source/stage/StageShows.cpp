#include "stage/StageShows.h"

#include "audio/AudioManager2.h"
#include "engine/draw/Camera.h"
#include "engine/film/VideoSurface.h"
#include "engine/motion/Animator.h"
#include "stage/Dialog.h"
#include "stage/InGameAnimationControl.h"

void StageShows::PlayAnimations(const std::vector<Ref<SceneObject>>& list, const Ref<AudioClip>& music, float delay,
                                std::function<void()> next) {
  currentAnimationList = list;
  onAnimationsDone = std::move(next);
  onBegin.Raise();
  AudioManager2::Instance()->PlayBGMusic(music);
  animationRoutine = Run(PlayAnimationsRoutine(delay));
}

Routine StageShows::PlayAnimationsRoutine(float delay) {
  if (delay > 0) co_await Seconds(delay);
  for (size_t i = 0; i < currentAnimationList.size(); ++i) co_await RunAnimation(currentAnimationList[i]);
  FinishAnimations();
}

// Calls the function `next` that was given to PlayAnimations, but only once.
void StageShows::FinishAnimations() {
  if (const auto next = std::exchange(onAnimationsDone, nullptr)) next();
}

static InGameAnimationControl& ControlOf(SceneObject& animation) {
  auto* control = animation.Get<InGameAnimationControl>();
  return control ? *control : animation.Add<InGameAnimationControl>();
}

Routine StageShows::RunAnimation(Ref<SceneObject> animation) {
  if (!animation || std::exchange(ControlOf(*animation).isPlayed, true)) co_return;
  const auto* animator = animation->Get<Animator>();
  if (animator && animator->controller && !animator->controller->states.empty()) {
    animation->Show();
    const float speed = animator->StateSpeed();
    co_await Seconds(animator->controller->states.front().length / (speed > 0 ? speed : 1));
    animation->Hide();
  } else if (auto* dialog = animation->Get<Dialog>()) {
    dialog->Load("maps/" + storyId + "Dialogue", {});
    co_await Until([animation] { return !animation || !animation->IsActiveSelf(); });
  } else if (Ref<VideoSurface> film = animation->Get<VideoSurface>()) {
    film->camera = Camera::Main();
    animation->Show();
    film->Play();
    co_await Until([film] { return !film || !film->IsPlaying(); });
    animation->Hide();
  } else {
    Log::Error("Co animation null hoac khong hop le");  // Vietnamese for "the animation is null or invalid"
  }
}

// Skips all animations before the next one that players must see (canIgnore is false). Does nothing while such an
// animation is being shown.
void StageShows::SkipAnimation() {
  if (!animationRoutine.IsRunning()) return;
  for (const Ref<SceneObject>& animation : currentAnimationList) {
    if (!animation) continue;
    InGameAnimationControl& control = ControlOf(*animation);
    const bool isShowing = control.isPlayed && animation->IsActiveSelf();
    if (isShowing && !control.canIgnore) return;
    if (!control.canIgnore && !control.isPlayed) break;
    control.isPlayed = true;
    animation->Hide();
  }
  animationRoutine.Stop();
  animationRoutine = Run(PlayRemainingAnimationsRoutine());
}

Routine StageShows::PlayRemainingAnimationsRoutine() {
  for (size_t i = 0; i < currentAnimationList.size(); ++i) co_await RunAnimation(currentAnimationList[i]);
  onSkipped.Raise();
  FinishAnimations();
}

void StageShows::SkipAnimationOld() {
  if (!onAnimationsDone) return;
  const auto next = onAnimationsDone;
  Cancel();
  onSkipped.Raise();
  next();
}

void StageShows::Cancel() {
  animationRoutine.Stop();
  for (const Ref<SceneObject>& animation : currentAnimationList)
    if (animation) animation->Hide();
  AudioManager2::Instance()->StopBGM();
  onAnimationsDone = nullptr;
}

void StageShows::Describe(Type<StageShows>& type) {
  type.Action("SkipAnimation", &StageShows::SkipAnimation).Action("SkipAnimationOld", &StageShows::SkipAnimationOld);
}
REGISTER_TYPE(StageShows);

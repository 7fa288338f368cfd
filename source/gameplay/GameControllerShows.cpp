// What a stage has to show before a song, after it and when it is lost.
#include "audio/AudioManager2.h"
#include "engine/motion/Animator.h"
#include "gameplay/GameController.h"
#include "hud/GameUI.h"
#include "stage/Dialog.h"
#include "stage/InGameAnimationControl.h"
#include "stage/MapData.h"

void GameController::Open() {
  if (mapData->listStartAnimation.empty()) return ReadyToPlay();
  PlayAnimations(mapData->listStartAnimation, mapData->backgroundMusicStart, 0, [this] { ReadyToPlay(); });
}

void GameController::PlayAnimations(const std::vector<Ref<SceneObject>>& list, const Ref<AudioClip>& music, float delay,
                                    std::function<void()> next) {
  isReadyToPlay = false;
  currentAnimationList = list;
  onAnimationsDone = std::move(next);
  gameUI->StartAnimation();
  AudioManager2::Instance()->PlayBGMusic(music);
  animationRoutine = Run(PlayAnimationsRoutine(delay));
}

Routine GameController::PlayAnimationsRoutine(float delay) {
  if (delay > 0) co_await Seconds(delay);
  for (size_t i = 0; i < currentAnimationList.size(); ++i) co_await RunAnimation(currentAnimationList[i]);
  FinishAnimations();
}

// Once, however it comes to its end.
void GameController::FinishAnimations() {
  if (const auto next = std::exchange(onAnimationsDone, nullptr)) next();
}

static InGameAnimationControl& ControlOf(SceneObject& animation) {
  auto* control = animation.Get<InGameAnimationControl>();
  return control ? *control : animation.Add<InGameAnimationControl>();
}

// Whoever has chosen another stage for this song hears that stage's story.
std::string GameController::StoryName() const { return "maps/" + (chosenMapId.empty() ? songID : chosenMapId) + "Dialogue"; }

Routine GameController::RunAnimation(Ref<SceneObject> animation) {
  if (!animation || std::exchange(ControlOf(*animation).isPlayed, true)) co_return;
  const auto* animator = animation->Get<Animator>();
  if (animator && animator->controller && !animator->controller->states.empty()) {
    animation->Show();
    const float speed = animator->StateSpeed();
    co_await Seconds(animator->controller->states.front().length / (speed > 0 ? speed : 1));
    animation->Hide();
  } else if (auto* dialog = animation->Get<Dialog>()) {
    dialog->Load(StoryName(), {});
    co_await Until([animation] { return !animation || !animation->IsActiveSelf(); });
  } else {
    Log::Error("Co animation null hoac khong hop le");
  }
}

// Passes over what may be skipped, up to the first that must be seen.
void GameController::SkipAnimation() {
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

Routine GameController::PlayRemainingAnimationsRoutine() {
  for (size_t i = 0; i < currentAnimationList.size(); ++i) co_await RunAnimation(currentAnimationList[i]);
  gameUI->EndAnimation();
  FinishAnimations();
}

// Passes over all of it, whatever it is.
void GameController::SkipAnimationOld() {
  if (!onAnimationsDone) return;
  animationRoutine.Stop();
  for (const auto* list : {&mapData->listStartAnimation, &mapData->listEndAnimation, &mapData->listLoseAnimation})
    for (const Ref<SceneObject>& animation : *list)
      if (animation) animation->Hide();
  gameUI->EndAnimation();
  FinishAnimations();
}

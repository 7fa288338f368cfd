#include "stage/SongAnimation.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "engine/motion/Animator.h"
#include "gameplay/GameController.h"

REGISTER_TYPE(SongAnimation);

void SongAnimation::OnUpdate() {
  auto& animator = Object().Need<Animator>();
  if (!GameController::THIS || !animator.controller || animator.controller->states.empty()) return;
  const auto& state = animator.controller->states.front();
  const float now = std::max(GameController::THIS->musicController->GetCurrentTimePlay(), 0.0f);
  animator.speed = 0;
  animator.Play(state.name, now / static_cast<float>(state.length));
}

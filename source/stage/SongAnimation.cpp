#include "stage/SongAnimation.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "engine/motion/Animator.h"

REGISTER_TYPE(SongAnimation);

void SongAnimation::OnUpdate() {
  auto& animator = Object().Need<Animator>();
  if (!MusicController::ins || !animator.controller) return;
  MusicController& music = *MusicController::ins;
  const float unit = isInBeats && music.timePerBeat > 0 ? music.timePerBeat : 1;
  const float now = isFrozen ? restsAt : std::max(music.GetCurrentTimePlay(), 0.0f) / unit;
  const auto& state = animator.controller->states.at(0);
  animator.speed = 0;
  animator.Play(state.name, now / state.length);
}

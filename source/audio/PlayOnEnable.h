#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

// Starts the object's particles and a sound effect each time the object is shown.
class PlayOnEnable : public Component {
 public:
  std::string soundFx;  // name of the sound effect; empty: none

  void OnEnable() override;
  static void Describe(Type<PlayOnEnable>& type);
};

class PlaySoundOnEnable : public Component {
 public:
  std::vector<Ref<AudioClip>> listAudioClip;

  void OnEnable() override;
  static void Describe(Type<PlaySoundOnEnable>& type);
};

class PlaySoundOnDisable : public Component {
 public:
  std::vector<Ref<AudioClip>> listAudioClip;

  void OnDisable() override;
  static void Describe(Type<PlaySoundOnDisable>& type);
};

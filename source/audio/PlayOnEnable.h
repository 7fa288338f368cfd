#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

// What shines and sounds each time its object is shown.
class PlayOnEnable : public Component {
 public:
  std::string soundFx;  // the name of an effect; may be empty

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

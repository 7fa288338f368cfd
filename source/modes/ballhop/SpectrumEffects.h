#pragma once

#include "audio/MusicAnalyser.h"
#include "engine/scene/SceneObject.h"

// A row of cubes that dance to the music of the scene: the first to the lowest tones, the last to the highest.
class SpectrumEffects : public Component {
 public:
  std::vector<Ref<SceneObject>> cubeList;
  float height = 1;  // height of a cube at full volume
  float width = 1;

  void HandleBeat();
  void HandleSpectrum(const CustomSongData::Levels& levels);

  void OnStart() override;
  static void Describe(Type<SpectrumEffects>& type);
};

#include "modes/ballhop/SpectrumEffects.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/scene/World.h"

REGISTER_TYPE(SpectrumEffects);

void SpectrumEffects::OnStart() {
  auto* music = engine->world.Find<MusicAnalyser>();
  if (!music) return Log::Error("{}: there is no MusicAnalyser in this scene", Path());
  music->onBeat.Add(this, &SpectrumEffects::HandleBeat);
  music->onSpectrum.Add(this, &SpectrumEffects::HandleSpectrum);
}

void SpectrumEffects::HandleBeat() { Log::Info("Beat!!!"); }

void SpectrumEffects::HandleSpectrum(const CustomSongData::Levels& levels) {
  constexpr float STEP = 0.2f;  // how far each call moves a cube towards its new height: 0 to 1
  for (size_t i = 0; i < std::min(levels.size(), cubeList.size()); ++i) {
    glm::vec3& scale = cubeList[i]->scale;
    scale = {width, scale.y + STEP * (levels[i] * height - scale.y), width};
  }
}

void SpectrumEffects::Describe(Type<SpectrumEffects>& type) {
  type.Field("cubeList", &SpectrumEffects::cubeList)
      .Field("height", &SpectrumEffects::height)
      .Field("width", &SpectrumEffects::width);
}

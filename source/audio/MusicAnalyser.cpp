#include "audio/MusicAnalyser.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(MusicAnalyser);

void MusicAnalyser::OnWake() { source = Object().Need<AudioSource>(); }

void MusicAnalyser::Analyse(const std::string& clip) {
  clipName = clip;
  const auto file = engine->resources.FindFile(clip, {".ogg", ".wav", ".mp3"});
  analysis = file ? std::make_unique<SongAnalysisTask>(file->string()) : nullptr;
}

void MusicAnalyser::OnUpdate() {
  if (source->clip && source->clip->name != clipName) Analyse(source->clip->name);
  if (!source->IsPlaying() || !analysis || !analysis->IsDone()) return;
  const CustomSongData& result = analysis->Result();
  const float before = std::exchange(time, static_cast<float>(source->Time()));
  const auto isNew = [&](const CustomSongData::Beat& beat) { return beat.time > before && beat.time <= time; };
  if (std::ranges::any_of(result.beats, isNew)) onBeat.Raise();
  const auto row = static_cast<size_t>(std::max(time, 0.0f) / result.levelInterval);
  if (row < result.levels.size()) onSpectrum.Raise(result.levels[row]);
}

#pragma once

#include <memory>
#include <string>

#include "audio/SongAnalysisTask.h"
#include "engine/sound/AudioSource.h"

// Reports the beats and the spectrum of the music that the AudioSource on the same object plays. Each clip is analysed in
// advance, as soon as the source has it.
class MusicAnalyser : public Component {
 public:
  Event<> onBeat;                                   // raised on each beat, at most once a frame
  Event<const CustomSongData::Levels&> onSpectrum;  // raised in each frame while the music plays, once it is analysed

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<MusicAnalyser>&) {}

 private:
  void Analyse(const std::string& clip);

  Ref<AudioSource> source;
  std::string clipName;
  std::unique_ptr<SongAnalysisTask> analysis;
  float time = 0;  // position in the clip up to which beats have been reported, in seconds
};

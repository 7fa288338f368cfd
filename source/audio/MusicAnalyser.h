#pragma once

#include <memory>
#include <string>

#include "audio/SongAnalysis.h"
#include "engine/sound/AudioSource.h"

// Tells what is heard in the music that the source beside it plays. It listens to a clip as soon as the source has one, so
// that it knows everything when that is played.
class MusicAnalyser : public Component {
 public:
  Event<> onBeat;                                   // at most once a frame
  Event<const CustomSongData::Levels&> onSpectrum;  // once a frame

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<MusicAnalyser>&) {}

 private:
  void Listen(const std::string& clip);

  Ref<AudioSource> source;
  std::string clipName;
  std::unique_ptr<SongAnalysis> analysis;
  float time = 0;  // up to here all beats have been told
};

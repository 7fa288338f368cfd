#pragma once

#include <string>
#include <vector>

#include "audio/MusicAnalyser.h"

// Plays a song and saves when its beats were heard: seconds, in a file that is named like the song.
class GenerateDataController : public Component {
 public:
  std::string songID, songName, singer;
  Ref<AudioSource> audioSource;
  Ref<MusicAnalyser> audioProcessor;  // of this source

  bool isPlaying = false;
  float currentTime = 0;
  std::vector<float> listNotes;

  void StartGenerateData();
  void FinishGenerateData();

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<GenerateDataController>& type);

 private:
  void HandleBeat();
};

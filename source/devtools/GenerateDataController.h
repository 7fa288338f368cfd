#pragma once

#include <string>
#include <vector>

#include "audio/MusicAnalyser.h"

// Plays a song and saves the times of its beats, in seconds, in a file named after its songID.
class GenerateDataController : public Component {
 public:
  std::string songID, songName, singer;
  Ref<AudioSource> audioSource;
  Ref<MusicAnalyser> audioProcessor;  // analyses audioSource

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

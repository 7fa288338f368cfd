#pragma once

#include <memory>
#include <string>

#include "engine/base/Ref.h"

// A sound from an mp3, ogg or wav file, read in the background. Small files are read when the clip is created, songs only
// when they are loaded or played. A file that can't be read is logged once and gives a silent clip of length 0. If only its
// download failed, the next use tries again.
class AudioClip : public Referable {
 public:
  static constexpr std::string_view FAMILY = "sound";

  // `seconds` is the length of the sound, if known. 0: uses the length that the file states, which may be wrong, for example
  // if an mp3 was cut or joined.
  static std::unique_ptr<AudioClip> ReadInBackground(const std::string& file, const std::string& name, double seconds = 0);
  ~AudioClip() override;

  std::string name;
  void Load();            // reads the file in the background, unless that has already begun
  bool IsReady() const;   // false while the file is being downloaded or read
  double Length() const;  // in seconds; 0: not known yet, or the file can't be read
  void Unload();          // frees the sound's memory; sources that play the sound fall silent

  struct Samples;
  const std::shared_ptr<Samples>& GetSamples() const { return samples; }  // null: not loaded

 private:
  void BeginToRead() const;  // downloads the file first, if necessary
  AudioClip(std::string file, std::string name) : name(std::move(name)), file(std::move(file)) {}
  friend std::unique_ptr<Referable> LoadSound(const std::string& name, class Resources& resources);

  std::string file;
  double givenLength = 0;  // length in seconds, if given by the caller; 0: taken from the file
  bool isSmall = false;    // true for a small file: callers wait until it has been read, which takes only a moment
  std::shared_ptr<Samples> samples;
};

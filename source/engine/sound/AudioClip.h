#pragma once

#include <memory>
#include <string>

#include "engine/base/Ref.h"

// A sound, mp3, ogg or wav. It is read in the background: as a resource, a small one as soon as anything refers to it; a
// song only when somebody loads or plays it, and IsReady says when. What can't be read gives one line in the log and a
// silent clip of length 0; if only its file didn't come, the next use tries it again.
class AudioClip : public Referable {
 public:
  static constexpr std::string_view FAMILY = "sound";

  // Whoever has heard all of it says how long it is: an mp3 that was cut or joined may not know.
  static std::unique_ptr<AudioClip> ReadInBackground(const std::string& file, const std::string& name, double seconds = 0);
  ~AudioClip() override;

  std::string name;
  void Load();  // in the background, unless it is there or on its way
  bool IsReady() const;
  double Length() const;  // seconds; 0 until it is ready
  void Unload();          // gives the memory back; sources that play it fall silent

  struct Samples;
  const std::shared_ptr<Samples>& GetSamples() const { return samples; }  // what the sound device plays

 private:
  void BeginToRead() const;  // unless its file has yet to come
  AudioClip(std::string file, std::string name) : name(std::move(name)), file(std::move(file)) {}
  friend std::unique_ptr<Referable> LoadSound(const std::string& name, class Resources& resources);

  std::string file;
  double heardLength = 0;  // seconds; 0: its file says it
  bool isSmall = false;    // whoever needs it can wait for it
  std::shared_ptr<Samples> samples;
};

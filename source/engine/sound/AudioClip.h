#pragma once

#include <memory>
#include <string>

#include "engine/base/Ref.h"

// A sound. Small ones are read when first loaded; songs are read in the background, and IsReady says when.
class AudioClip : public Referable {
 public:
  static constexpr std::string_view FAMILY = "sound";

  AudioClip();
  ~AudioClip() override;

  // Reads any file, mp3 included, without blocking the frame. Nothing but a line in the log when it can't be read: then the
  // clip is ready, with length 0.
  static std::unique_ptr<AudioClip> ReadInBackground(const std::string& file, const std::string& name);

  std::string name;
  bool IsReady() const;
  double Length() const;  // seconds
  void Unload();          // gives the memory back; sources that play it fall silent

  struct Data;
  const std::shared_ptr<Data>& Samples() const { return data; }

 private:
  std::shared_ptr<Data> data;
};

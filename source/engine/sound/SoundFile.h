#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Reads an mp3, ogg or wav file, as two channels of 16 bits. A sample frame is one sample of each channel.
class SoundFile {
 public:
  explicit SoundFile(const std::string& file);
  ~SoundFile();

  bool IsOpen() const { return handle != nullptr; }
  int Rate() const;
  int64_t Count() const;  // in sample frames; slow for an mp3 that doesn't state its length

  void Seek(int64_t frame);                              // the next Read begins at exactly this sample frame
  void Read(std::vector<int16_t>& added, int64_t most);  // adds the next `most` sample frames, or fewer at the end

 private:
  struct Handle;
  struct Mp3;
  struct Ogg;
  struct Wav;
  std::unique_ptr<Handle> handle;
};

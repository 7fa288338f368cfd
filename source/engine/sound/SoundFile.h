#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// An mp3, ogg or wav while it is read: two channels of 16 bits.
class SoundFile {
 public:
  explicit SoundFile(const std::string& file);
  ~SoundFile();

  bool IsOpen() const { return handle != nullptr; }
  int Rate() const;
  int64_t Count() const;  // moments; an mp3 that doesn't tell is looked through

  void Seek(int64_t moment);                             // exactly
  void Read(std::vector<int16_t>& added, int64_t most);  // so many moments; fewer at the end

 private:
  struct Handle;
  struct Mp3;
  struct Ogg;
  struct Wav;
  std::unique_ptr<Handle> handle;
};

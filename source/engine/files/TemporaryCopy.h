#pragma once

#include <memory>
#include <string>

// A temporary copy of one of the player's own files. The destructor deletes the copy. The file's drive may be slow, be
// pulled out, or never answer, so neither the destructor nor the end of the game waits for the copying.
class TemporaryCopy {
 public:
  explicit TemporaryCopy(const std::string& file);
  TemporaryCopy(const TemporaryCopy&) = delete;
  ~TemporaryCopy();

  bool IsDone() const;  // true once everything that can be read has been copied
  const std::string& Path() const { return path; }

 private:
  struct Copying;

  const std::string file;
  std::string path;
  std::shared_ptr<Copying> copying;
};

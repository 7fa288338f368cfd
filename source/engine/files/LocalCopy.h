#pragma once

#include <memory>
#include <string>

// A copy of a file of the player's own, for as long as this object lives. The drive of that file may be slow, be pulled out,
// or never answer: nobody waits for it, neither whoever lets go of the copy nor whoever leaves the game.
class LocalCopy {
 public:
  explicit LocalCopy(const std::string& file);
  LocalCopy(const LocalCopy&) = delete;
  ~LocalCopy();

  bool IsDone() const;  // all that can be read is there
  const std::string& Path() const { return path; }

 private:
  struct Copying;

  const std::string file;
  std::string path;
  std::shared_ptr<Copying> copying;
};

#include "engine/files/LocalCopy.h"

#include <unistd.h>

#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>
#include <vector>

#include "engine/Engine.h"
#include "engine/sound/Sound.h"

static constexpr int PART = 1 << 20, MOST_PARTS = 600;  // bytes; 600 MB are 6 minutes of the finest wave

// All that the thread touches. It may outlive the copy, and even the game.
struct LocalCopy::Copying {
  void Copy(const std::string& file) {
    std::ifstream from(file, std::ios::binary);
    std::vector<char> part(PART);
    for (int i = 0; i < MOST_PARTS && isWanted && from && to; ++i) {
      from.read(part.data(), PART);
      to.write(part.data(), from.gcount());
    }
    to.close();
    isDone = true;
    isDone.notify_all();
  }

  std::ofstream to;
  std::atomic<bool> isWanted = true, isDone = false;
};

LocalCopy::LocalCopy(const std::string& file)
    : file(file), path(std::filesystem::temp_directory_path() / "zarbo-song-XXXXXX"), copying(std::make_shared<Copying>()) {
  if (const int made = mkstemp(path.data()); made >= 0) close(made);
  copying->to.open(path, std::ios::binary);
  std::thread([file, copying = copying] { copying->Copy(file); }).detach();
}

LocalCopy::~LocalCopy() {
  copying->isWanted = false;
  std::error_code ignored;
  std::filesystem::remove(path, ignored);
}

// Without speakers a second lasts as long as the machine wants, so a rehearsal waits here. A pipe may never answer.
bool LocalCopy::IsDone() const {
  if (engine->sound.IsRendered() && !std::filesystem::is_fifo(file)) copying->isDone.wait(false);
  return copying->isDone;
}

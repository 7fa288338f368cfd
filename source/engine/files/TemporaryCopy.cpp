#include "engine/files/TemporaryCopy.h"

#include <unistd.h>

#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>
#include <vector>

#include "engine/Engine.h"
#include "engine/sound/Sound.h"

static constexpr int PART = 1 << 20, MOST_PARTS = 600;  // copies 600 MB at most, enough for 6 minutes of any stereo WAV

// Everything that the copying thread uses. The thread may outlive the TemporaryCopy, and even the game.
struct TemporaryCopy::Copying {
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

TemporaryCopy::TemporaryCopy(const std::string& file)
    : file(file), path(std::filesystem::temp_directory_path() / "zarbo-song-XXXXXX"), copying(std::make_shared<Copying>()) {
  if (const int made = mkstemp(path.data()); made >= 0) close(made);
  copying->to.open(path, std::ios::binary);
  std::thread([file, copying = copying] { copying->Copy(file); }).detach();
}

TemporaryCopy::~TemporaryCopy() {
  copying->isWanted = false;
  std::error_code ignored;
  std::filesystem::remove(path, ignored);
}

// Returns true once the copy is complete. In tests, which don't run in real time, waits for the copy, unless the original is
// a named pipe, which may have no end.
bool TemporaryCopy::IsDone() const {
  if (engine->sound.RendersToMemory() && !std::filesystem::is_fifo(file)) copying->isDone.wait(false);
  return copying->isDone;
}

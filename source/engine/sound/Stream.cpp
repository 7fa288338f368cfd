#include "engine/sound/Stream.h"

#include <atomic>
#include <utility>

#include "engine/base/Background.h"
#include "engine/sound/SoundFile.h"

struct Stream::Ahead {
  explicit Ahead(std::string name) : name(std::move(name)) {}
  void Read();

  const std::string name;
  std::unique_ptr<SoundFile> file;
  int64_t position = 0;
  std::vector<int16_t> part;
  std::atomic<bool> loops = false;
};

void Stream::Ahead::Read() {
  if (!file) {
    file = std::make_unique<SoundFile>(name);
    if (file->IsOpen()) file->Seek(position);
  }
  if (!file->IsOpen()) return;  // the file may have been deleted meanwhile
  const auto count = static_cast<int64_t>(LENGTH * file->Rate());
  file->Read(part, count);
  const int64_t missing = count - static_cast<int64_t>(part.size() / 2);
  if (missing == 0 || !loops) return;
  file->Seek(0);
  file->Read(part, missing);
}

Stream::Stream(const std::string& file, int64_t position) : ahead(std::make_shared<Ahead>(file)) {
  ahead->position = position;
  ReadAhead();
}

void Stream::ReadAhead() {
  reading = RunInBackground([ahead = ahead] { ahead->Read(); });
}

std::vector<int16_t> Stream::Next(bool isUrgent) {
  if (isUrgent) reading->Finish();
  if (hasEnded || !reading->IsDone()) return {};
  std::vector<int16_t> part = std::exchange(ahead->part, {});
  hasEnded = part.empty();
  if (!hasEnded) ReadAhead();
  return part;
}

void Stream::SetLoops(bool loops) { ahead->loops = loops; }

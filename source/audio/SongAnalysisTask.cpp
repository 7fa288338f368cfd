#include "audio/SongAnalysisTask.h"

#include <algorithm>

#include "audio/OnsetDetector.h"
#include "engine/Engine.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"

static constexpr int LOWEST_RATE = 8000, HIGHEST_RATE = 192000;  // samples per second

SongAnalysisTask::SongAnalysisTask(const std::string& file, float mostSeconds)
    : task(std::async(std::launch::async, [this, file, mostSeconds] { Analyse(file, mostSeconds); })) {}

SongAnalysisTask::~SongAnalysisTask() { isWanted = false; }

void SongAnalysisTask::Analyse(const std::string& file, float mostSeconds) {
  SoundFile sound(file);
  if (!sound.IsOpen() || sound.Rate() < LOWEST_RATE || sound.Rate() > HIGHEST_RATE) return;
  const auto rate = static_cast<float>(sound.Rate()), promised = static_cast<float>(sound.Count());
  if (promised > mostSeconds * rate) {
    result.length = promised / rate;
    return;
  }

  OnsetDetector detector(sound.Rate());
  std::vector<int16_t> part;
  size_t count = 0;
  while (isWanted && static_cast<float>(count) <= mostSeconds * rate) {  // the length in the file's header may be wrong
    part.clear();
    sound.Read(part, static_cast<int64_t>(detector.Step()));
    if (part.empty()) break;
    detector.AddStep(part);
    count += part.size() / 2;
    progress = std::min(static_cast<float>(count) / promised, 1.0f);
  }
  if (!isWanted) return;
  result = detector.Result();
  result.length = static_cast<float>(count) / rate;
  progress = 1;  // the file may be shorter than its header says
}

// Returns whether the analysis has ended. Without speakers, as in automated tests, game time runs faster than real time, so
// this function waits for the result.
bool SongAnalysisTask::IsDone() {
  if (!task.valid()) return true;
  if (engine->sound.RendersToMemory()) task.wait();
  if (task.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
  task.get();
  return true;
}

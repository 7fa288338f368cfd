#include "audio/SongAnalysis.h"

#include "engine/Engine.h"
#include "engine/run/Module.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"

SongAnalysis::SongAnalysis(const std::string& file, float mostSeconds) {
  work.mostSeconds = mostSeconds;
  listening = std::async(std::launch::async, [this, file] {  // to open the module takes longer than a frame
    SoundFile sound(file);
    if (!sound.IsOpen()) return;
    work.rate = sound.Rate();
    work.count = sound.Count();
    work.read = [&sound](std::vector<int16_t>& added, int64_t most) { sound.Read(added, most); };
    if (auto* analyse = Module::Find<void(Work&)>("song-analysis", "AnalyseSong")) analyse(work);
  });
}

SongAnalysis::~SongAnalysis() { work.isWanted = false; }

// Without speakers a second lasts as long as the machine wants, so a rehearsal waits here.
bool SongAnalysis::IsDone() {
  if (!listening.valid()) return true;
  if (engine->sound.IsRendered()) listening.wait();
  if (listening.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
  listening.get();
  return true;
}

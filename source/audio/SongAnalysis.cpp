#include "audio/SongAnalysis.h"

#include "engine/Engine.h"
#include "engine/run/Module.h"
#include "engine/sound/Sound.h"

SongAnalysis::SongAnalysis(const std::string& file, float mostSeconds) {
  work.file = file;
  work.mostSeconds = mostSeconds;
  if (auto* analyse = Module::Find<void(Work&)>("song-analysis", "AnalyseSong"))
    listening = std::async(std::launch::async, analyse, std::ref(work));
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

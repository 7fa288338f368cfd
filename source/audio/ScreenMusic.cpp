#include "audio/ScreenMusic.h"

#include <cmath>

#include "audio/AudioManager2.h"

void ScreenMusic::Play() { AudioManager2::Instance()->PlayBGMusic(music); }

void ScreenMusic::OnUpdate() {
  const AudioManager2& manager = *AudioManager2::Instance();
  if (!music || manager.GetBgmClip() != music.get()) return;
  const int now = static_cast<int>(std::floor(manager.GetBgmTime() * bpm / 60));
  if (std::exchange(beat, now) != now) RaiseTick(bpm);
}

void ScreenMusic::Describe(Type<ScreenMusic>& type) { type.Base<BPMTick>().Field("music", &ScreenMusic::music); }
REGISTER_TYPE(ScreenMusic);

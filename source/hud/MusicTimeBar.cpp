#include "hud/MusicTimeBar.h"

#include <algorithm>
#include <cmath>

#include "audio/MusicController.h"
#include "core/GameUtils.h"
#include "engine/base/Locale.h"
#include "engine/sound/AudioSource.h"

void MusicTimeBar::OnStart() {
  sliderTime->value = 0;
  txtTimeLeft->text = "00:00";
  if (txtTime) txtTime->Object().Hide();
  if (buttonSkipTime) buttonSkipTime->Object().Hide();
}

void MusicTimeBar::OnUpdate() {
  if (!MusicController::ins || !MusicController::ins->isSongRunning) return;
  MusicController& music = *MusicController::ins;
  if (!music.musicPlayer || !music.musicPlayer->audioSource || !music.musicPlayer->audioSource->clip) return;

  const float length = std::max(0.0f, music.GetSongEnd() - music.GetSongStart());
  const float elapsed = std::clamp(music.GetCurrentTimePlay() - music.GetSongStart(), 0.0f, length);
  txtTimeLeft->text = GameUtils::FormatClock(static_cast<int>(std::ceil(length - elapsed)));
  if (txtTime) txtTime->text = Locale::FormatDecimal(std::trunc(elapsed * 10) / 10, 0, 1);
  sliderTime->value = length > 0 ? elapsed / length : 0;
}

void MusicTimeBar::OnBtnSkipTimeClick() {
  MusicController& music = *MusicController::ins;
  music.SetTimePlayMusic(music.GetCurrentTimePlay() + timeSkip);
}

void MusicTimeBar::Describe(Type<MusicTimeBar>& type) {
  type.Field("sliderTime", &MusicTimeBar::sliderTime)
      .Field("txtTimeLeft", &MusicTimeBar::txtTimeLeft)
      .Field("txtTime", &MusicTimeBar::txtTime)
      .Field("buttonSkipTime", &MusicTimeBar::buttonSkipTime)
      .Field("timeSkip", &MusicTimeBar::timeSkip)
      .Action("OnBtnSkipTimeClick", &MusicTimeBar::OnBtnSkipTimeClick);
}
REGISTER_TYPE(MusicTimeBar);

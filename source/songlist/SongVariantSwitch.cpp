#include "songlist/SongVariantSwitch.h"

#include "ads/AdUnlock.h"
#include "travel/SceneController.h"

void SongVariantSwitch::Fill(const SongPtr& newSong, bool isSecond) {
  song = newSong;
  Choose(isSecond);
}

void SongVariantSwitch::Choose(bool isSecond) {
  isSecondChosen = isSecond;
  Show(isSecond, !(song.get()->*kind.isUnlocked)());
}

// If the second option is locked, shows an advertisement to unlock it. During the advertisement, the list may reuse the row
// for another song, so the callbacks keep their own pointer to the song.
void SongVariantSwitch::SelectSecond() {
  if ((song.get()->*kind.isUnlocked)()) return Choose(true);
  const auto unlock = [pressed = song, kind = kind] { (pressed.get()->*kind.unlock)(); };
  const auto choose = [row = Ref(this), pressed = song] {
    if (row && row->song == pressed) row->Choose(true);
  };
  UnlockByAd(SceneController::Of(*this), {.unlock = unlock, .event = kind.event + song->id, .onSkipped = kind.whenSkipped},
             choose);
}

void SongVariantSwitch::Swap() {
  if (isSecondChosen)
    SelectFirst();
  else
    SelectSecond();
}

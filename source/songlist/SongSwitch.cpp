#include "songlist/SongSwitch.h"

#include "core/GameAnalytics.h"
#include "hud/AdUnlock.h"
#include "travel/SceneController.h"

void SongSwitch::Fill(const SongPtr& newSong, bool isSecond) {
  song = newSong;
  Choose(isSecond);
}

void SongSwitch::Choose(bool isSecond) {
  isSecondChosen = isSecond;
  Show(isSecond, !(song.get()->*kind.isUnlocked)());
}

// The song that was pressed is unlocked. Its row may have been filled with another one since then.
void SongSwitch::SelectSecond() {
  if ((song.get()->*kind.isUnlocked)()) return Choose(true);
  const auto unlock = [row = Ref(this), pressed = song, kind = kind] {
    (pressed.get()->*kind.unlock)();
    if (row && row->song == pressed) row->Choose(true);
    GameAnalytics::SendDesignEvent(kind.event + pressed->id);
  };
  WatchAdToUnlock(SceneController::Of(*this), unlock, kind.whenSkipped);
}

void SongSwitch::Swap() {
  if (isSecondChosen)
    SelectFirst();
  else
    SelectSecond();
}

#include "scenes/ModeLocker.h"

#include <algorithm>

#include "core/CommonExtensions.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"
#include "ui/ButtonController.h"

void ModeLocker::OnStart() {
  const bool isLocked = IsModeLocked();
  lockIcon->SetActive(isLocked);
  if (!isLocked) return;
  auto& button = Object().Need<Button>();
  button.colors.normal = button.colors.pressed = Color(0.5f, 0.5f, 0.5f);
  CommonExtensions::ClearButtonListeners(button);
  button.onClick.added.Add(this, [this, warning = LockedWarning()] { modeWarning->ShowWarning(warning); });
  // The sound and the vibration of the button were removed with the other listeners.
  if (auto* feedback = Object().Get<ButtonController>())
    button.onClick.added.Add(feedback, &ButtonController::PlayClickFeedback);
}

// The mode is locked until the required week is cleared. A week counts as cleared once a later week is unlocked.
bool ModeLocker::IsModeLocked() const { return RequiredWeek() >= LevelController::GetCurrentWeekUnlock(); }

// Returns the week that players must clear to unlock the mode. If the story has fewer weeks, returns the last week.
int ModeLocker::RequiredWeek() const {
  return std::min(PlayMode::Of(mode).unlockWeek, LevelController::ins->GetMaxWeekLocal());
}

std::string ModeLocker::GetRequiredWeekLabel() const {
  const int week = RequiredWeek();
  if (const Songs songs = LevelController::ins->GetWeekSong(week); !songs.empty()) return songs.front()->singer;
  return "Week " + CommonExtensions::ToOrdinal(week);
}

std::string ModeLocker::LockedWarning() const {
  return "Clear " + GetRequiredWeekLabel() + " in STORY MODE to unlock.\n----------------\n<color=#1AA200>" +
         PlayMode::Of(mode).lockedText + "</color>";
}

void ModeLocker::Describe(Type<ModeLocker>& type) {
  type.Field("mode", &ModeLocker::mode)
      .Field("lockIcon", &ModeLocker::lockIcon)
      .Field("modeWarning", &ModeLocker::modeWarning);
}
REGISTER_TYPE(ModeLocker);
REGISTER_TYPE(TwoBoppelModeLocker);
REGISTER_TYPE(ShottingGameModeLocker);
REGISTER_TYPE(SkipballModeLocker);
REGISTER_TYPE(CharacterTestModeLocker);
REGISTER_TYPE(NodeUpModeLocker);
REGISTER_TYPE(ChallengeModeLocker);

#include "state/stores/CharacterChoiceStore.h"

#include "state/LevelController.h"

// The two differ in form, and players have both on their devices.
std::string CharacterChoiceStore::CurrentWeekUnlockKey() { return LevelController::ins->eventId + "current-week-unlock"; }
std::string CharacterChoiceStore::NoteUpCurrentWeekUnlockKey() {
  return "current-week-unlock_" + LevelController::ins->eventId;
}

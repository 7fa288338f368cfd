#include "state/stores/CharacterChoiceStore.h"

#include "state/LevelController.h"

// This function and NoteUpCurrentWeekUnlockKey build their keys in different ways. The keys must stay as they are, because
// players have values saved under both.
std::string CharacterChoiceStore::CurrentWeekUnlockKey() { return LevelController::ins->eventId + "current-week-unlock"; }
std::string CharacterChoiceStore::NoteUpCurrentWeekUnlockKey() {
  return "current-week-unlock_" + LevelController::ins->eventId;
}

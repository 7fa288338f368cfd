#include "state/stores/CharacterChoiceStore.h"

#include "state/LevelController.h"

// The keys of this function and the next are built differently. They must stay as they are, because players have values
// saved under both.
std::string CharacterChoiceStore::CurrentWeekUnlockKey() { return LevelController::ins->eventId + "current-week-unlock"; }
std::string CharacterChoiceStore::NoteUpCurrentWeekUnlockKey() {
  return "current-week-unlock_" + LevelController::ins->eventId;
}

#include "devtools/DebugList.h"

#include "devtools/Console.h"
#include "engine/Engine.h"
#include "engine/scene/World.h"
#include "hud/HealthBar.h"
#include "songlist/ListSongController.h"
#include "stage/MapData.h"
#include "state/LevelController.h"
#include "state/stores/LocalRepositories.h"

REGISTER_TYPE(DebugList);

void DebugList::OnStart() {
  for (const Ref<SceneObject>& object : listTestObject) object->Hide();
  Console::AddCommand("kc", "Khong chet", NotDie);  // "Don't die"
  Console::AddCommand("uw", "Unlock Story Mode", UnlockStoryModeWeek);
  Console::AddCommand("un", "Unlock Note Up Mode", UnlockNoteUpModeWeek);
  Console::AddCommand("ua", "Unlock All Songs", UnlockAllSongs);
  Console::AddCommand("sc", "Swap Character", SwapCharacter);
}

void DebugList::NotDie(int value) { HealthBar::notDie = value >= 0; }

static CharacterChoiceStore& Choices() { return LocalRepositories::Instance().GetCharacterChoiceStore(); }

void DebugList::UnlockStoryModeWeek(int week) { Choices().SetCurrentWeekUnlock(week); }

void DebugList::UnlockNoteUpModeWeek(int week) { Choices().SetNoteUpCurrentWeekUnlock(week); }

void DebugList::UnlockAllSongs() {
  auto* list = engine->world.Find<ListSongController>();
  list ? list->unlockAllSong() : Log::Info("no list of songs is open");
}

void DebugList::SwapCharacter() {
  LevelController::ins->SwapSides();
  if (MapData::ins) MapData::ins->SwapCharacter();
}

#pragma once

#include "core/Singleton.h"

// What developers can do to a running game by typing it into the console.
class DebugList : public Singleton<DebugList> {
 public:
  std::vector<Ref<SceneObject>> listTestObject;  // hidden when the scene begins

  static void NotDie(int value);  // 0 and more: missed notes cost no health
  static void UnlockStoryModeWeek(int week);
  static void UnlockNoteUpModeWeek(int week);
  static void UnlockAllSongs();  // of the list that is open
  static void SwapCharacter();

  void OnStart() override;
  static void Describe(Type<DebugList>& type) { type.Field("listTestObject", &DebugList::listTestObject); }
};

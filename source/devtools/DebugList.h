#pragma once

#include "core/Singleton.h"

// Console commands with which developers change the running game.
class DebugList : public Singleton<DebugList> {
 public:
  std::vector<Ref<SceneObject>> listTestObject;  // test objects of the scene, hidden when it begins

  static void NotDie(int value);  // 0 or more: misses and wrong taps cost no health; below 0: they do again
  static void UnlockStoryModeWeek(int week);
  static void UnlockNoteUpModeWeek(int week);
  static void UnlockAllSongs();  // unlocks all songs of the list that is open
  static void SwapCharacter();

  void OnStart() override;
  static void Describe(Type<DebugList>& type) { type.Field("listTestObject", &DebugList::listTestObject); }
};

#pragma once

#include <string>

#include "core/GameMode.h"
#include "scenes/SomethingWentWrong.h"

// Locks the button of a mode until a certain week of the story has been cleared. A locked button is grey and shows a lock. A
// tap on it shows how to unlock the mode. The lock is only updated when the screen opens.
class ModeLocker : public Component {
 public:
  ModeLocker() = default;

  GameMode mode = GameMode::FreePlay;
  Ref<SceneObject> lockIcon;
  Ref<SomethingWentWrong> modeWarning;

  void OnStart() override;
  static void Describe(Type<ModeLocker>& type);

 protected:
  explicit ModeLocker(GameMode mode) : mode(mode) {}

 private:
  bool IsModeLocked() const;
  int RequiredWeek() const;
  std::string GetRequiredWeekLabel() const;
  std::string LockedWarning() const;
};

struct TwoBoppelModeLocker : ModeLocker {
  TwoBoppelModeLocker() : ModeLocker(GameMode::TwoBoppel) {}
};
struct ShottingGameModeLocker : ModeLocker {
  ShottingGameModeLocker() : ModeLocker(GameMode::FreePlayShottingGame) {}
};
struct SkipballModeLocker : ModeLocker {
  SkipballModeLocker() : ModeLocker(GameMode::SkipballFreePlay) {}
};
struct CharacterTestModeLocker : ModeLocker {
  CharacterTestModeLocker() : ModeLocker(GameMode::CharacterTest) {}
};
struct NodeUpModeLocker : ModeLocker {
  NodeUpModeLocker() : ModeLocker(GameMode::StoryModeNoteUp) {}
};
struct ChallengeModeLocker : ModeLocker {
  ChallengeModeLocker() : ModeLocker(GameMode::Challenge) {}
};

#pragma once

#include <string>

#include "core/GameMode.h"
#include "scenes/SomethingWentWrong.h"

// On the button of a play mode that opens only after some week of the story. As long as it is closed, the button shows a
// lock, is grey, and says what has to be done instead of going anywhere. That is decided once, when the screen begins.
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

#pragma once

#include <string>

#include "scenes/SomethingWentWrong.h"
#include "tuning/GameConstants.h"

// On the button of a play mode that opens only after some week of the story. As long as it is closed, the button shows a
// lock, is grey, and says what has to be done instead of going anywhere. That is decided once, when the screen begins.
class ModeLocker : public Component {
 public:
  Ref<SceneObject> lockIcon;
  Ref<SomethingWentWrong> modeWarning;

  void OnStart() override;
  static void Describe(Type<ModeLocker>& type);

 protected:
  // The number of that week, and what waits behind the lock.
  ModeLocker(const int& unlockWeek, std::string promise) : unlockWeek(unlockWeek), promise(std::move(promise)) {}

 private:
  bool IsModeLocked() const;
  int RequiredWeek() const;
  std::string GetRequiredWeekLabel() const;
  void ShowLockedWarning();

  const int& unlockWeek;
  const std::string promise;
};

struct TwoBoppelModeLocker : ModeLocker {
  TwoBoppelModeLocker() : ModeLocker(GameConstants::TWO_BOPPEL_MODE_UNLOCK_WEEK, "2 Player vs offline in single screen.") {}
};
struct ShottingGameModeLocker : ModeLocker {
  ShottingGameModeLocker()
      : ModeLocker(GameConstants::SHOOTING_MODE_UNLOCK_WEEK, "Hold and drag the Gun follow the rhythm (music)") {}
};
struct SkipballModeLocker : ModeLocker {
  SkipballModeLocker() : ModeLocker(GameConstants::SKIPBALL_MODE_UNLOCK_WEEK, "Hop the ball follow the music.") {}
};
struct CharacterTestModeLocker : ModeLocker {
  CharacterTestModeLocker() : ModeLocker(GameConstants::CHARACTER_TEST_MODE_UNLOCK_WEEK, "Play test your character") {}
};
struct NodeUpModeLocker : ModeLocker {
  NodeUpModeLocker() : ModeLocker(GameConstants::NOTE_UP_MODE_UNLOCK_WEEK, "Music note will move from bottom to top.") {}
};
struct ChallengeModeLocker : ModeLocker {
  ChallengeModeLocker()
      : ModeLocker(GameConstants::CHALLENGE_MODE_UNLOCK_WEEK, "Hard mode with multi target, dare you to play.") {}
};

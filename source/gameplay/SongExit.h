#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

class SceneLoad;

// The ways out of a song: on to the next one, back to the one before, once more, or home.
class SongExit : public Component {
 public:
  static inline Ref<SongExit> ins;  // of the running song

  Event<> onLeave;  // to another song

  void OnBtnNextClick();
  void OnBtnClearWeekClick();
  void NextLevel();
  void PreviousLevel();
  void ReplayLevel();
  void PlayAgain();  // the same, while a panel closes
  void StartLoadNextLevel();
  void AllowActiveScene();
  void GoToHome();
  void GoTo(const std::string& scene);  // elsewhere, in the same way

  void OnWake() override { ins = this; }
  static void Describe(Type<SongExit>& type);

 private:
  Routine PlayAgainRoutine();
  Routine ReloadWithAdRoutine();
  void NextLevelCorFinish();
  Routine GoToRoutine(std::string scene);

  std::shared_ptr<SceneLoad> nextSceneLoad;
};

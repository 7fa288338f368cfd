#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

class SceneLoad;

// The ways out of a song: the next song, the previous song, another try, or home.
class SongExit : public Component {
 public:
  static inline Ref<SongExit> ins;  // the SongExit of the running song

  Event<> onLeave;  // raised by NextLevel, PreviousLevel and ReplayLevel, but not by GoToHome

  void OnBtnNextClick();
  void OnBtnClearWeekClick();
  void NextLevel();
  void PreviousLevel();
  void ReplayLevel();
  void PlayAgain();  // like ReplayLevel, but first waits until the open panel has closed
  void StartLoadNextLevel();
  void AllowActiveScene();
  void GoToHome();
  void GoTo(const std::string& scene);  // like GoToHome, but to any scene

  void OnWake() override { ins = this; }
  static void Describe(Type<SongExit>& type);

 private:
  Routine PlayAgainRoutine();
  Routine ReloadWithAdRoutine();
  void NextLevelCorFinish();
  Routine GoToRoutine(std::string scene);

  std::shared_ptr<SceneLoad> nextSceneLoad;
};

#pragma once

#include <string>

#include "engine/ui/Text.h"

class CurtainCall;
class PictureNumber;

// A panel that shows results one after another. If the panel is hidden before all results are shown, it starts again from
// the first one.
class ResultPanel : public Component {
 public:
  Ref<CurtainCall> curtainCall;
  Ref<Text> txtHeading;
  Ref<PictureNumber> score;
  Ref<Text> txtResult;  // the high score; empty if it has just been beaten
  Ref<SceneObject> newHighScore;
  bool isInfoShown = false;

  void OnEnable() override;
  static void Describe(Type<ResultPanel>& type);

 protected:
  static constexpr float COUNT_SECONDS = 0.8f;

  virtual void ClearInfo();
  virtual Routine UpdateInfo() = 0;
  void ShowHighScore(int reached, const std::string& highScoreKey, const std::string& addition = "");
  void PlayLineSound();

 private:
  Routine ShowResultsRoutine();
};

#pragma once

#include <string>

#include "engine/ui/Text.h"

class CurtainCall;
class PictureNumber;

// A panel that tells how it went, one thing after another. Once all has been told it stays; when it is hidden before, it
// begins anew.
class ResultPanel : public Component {
 public:
  Ref<CurtainCall> curtainCall;
  Ref<Text> txtHeading;
  Ref<PictureNumber> score;
  Ref<Text> txtResult;            // the best score so far,
  Ref<SceneObject> newHighScore;  // unless this is it
  bool isInfoShown = false;

  void OnEnable() override;
  static void Describe(Type<ResultPanel>& type);

 protected:
  static constexpr float COUNT_SECONDS = 0.8f;

  virtual void ClearInfo();
  virtual Routine UpdateInfo() = 0;
  void TellHighScore(int reached, const std::string& highScoreKey, const std::string& addition = "");
  void PlayLineSound();

 private:
  Routine TellRoutine();
};

#pragma once

#include <string>

#include "engine/ui/Text.h"

// A panel that tells how it went, line by line, each with a sound. Once all has been told it stays; when it is hidden
// before, it begins anew.
class ResultPanel : public Component {
 public:
  Ref<Text> txtResult;
  bool isInfoShown = false;

  void OnEnable() override;
  static void Describe(Type<ResultPanel>& type);

 protected:
  virtual Routine UpdateInfo() = 0;
  void AddLine(const std::string& line);
  void PlayLineSound();
  static std::string ScoreLine(int score, const std::string& highScoreKey);

 private:
  Routine TellRoutine();
};

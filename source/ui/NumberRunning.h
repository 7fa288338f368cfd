#pragma once

#include <functional>
#include <string>

#include "engine/ui/Text.h"

// A text that counts up or down to a number.
class NumberRunning : public Component {
 public:
  Ref<Text> text;  // null: the Text on the same object
  double numFrom = 0, numTo = 0;
  std::string prefix, suffix;
  bool isDotFormat = false;  // true: "1,234"; false: "1234"

  // Counts from one number to another. The number changes by at least 1 a frame, so a small difference takes less than
  // `seconds`.
  void startRun(double from, double to, float seconds, std::function<void()> onDone = {});
  void setText(const std::string& words) { text->text = words; }
  void setPrefix(const std::string& words) { prefix = words; }
  void setSuffic(const std::string& words) { suffix = words; }

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<NumberRunning>& type);

 private:
  std::string FormatValue(double value) const;

  std::function<void()> onFinished;
  double stepPerFrame = 0;
  bool isRunning = false;
};

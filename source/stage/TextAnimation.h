#pragma once

#include "engine/ui/Text.h"

// Words on a stage that a chart or a trigger lets appear, such as a line of the song.
class TextAnimation : public Component {
 public:
  Ref<Text> textUI;
  bool isPlayAnimation = true;     // letter by letter
  bool autoHideWhenFinish = true;  // ... and gone after the last

  void Play(std::string text);

  static void Describe(Type<TextAnimation>& type);

 private:
  void OnFinish();
};

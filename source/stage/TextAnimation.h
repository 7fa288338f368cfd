#pragma once

#include "engine/ui/Text.h"

// A text on the stage that a chart or a trigger shows, such as a line of the lyrics.
class TextAnimation : public Component {
 public:
  Ref<Text> textUI;
  bool isPlayAnimation = true;     // whether the letters appear one after the other
  bool autoHideWhenFinish = true;  // hides the text once all letters have appeared; only used if isPlayAnimation is true

  void Play(std::string text);

  static void Describe(Type<TextAnimation>& type);

 private:
  void OnFinish();
};

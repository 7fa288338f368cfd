#pragma once

#include "engine/ui/Text.h"

// A text on the stage that a chart or a trigger shows, such as a line of the lyrics.
class TextAnimation : public Component {
 public:
  Ref<Text> textUI;
  bool isPlayAnimation = true;     // whether the text is typed letter by letter
  bool autoHideWhenFinish = true;  // whether a typed text is hidden after its last letter

  void Play(std::string text);

  static void Describe(Type<TextAnimation>& type);

 private:
  void OnFinish();
};

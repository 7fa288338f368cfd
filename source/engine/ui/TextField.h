#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// One line that the player types. A tap begins it; Return, Escape or a touch elsewhere ends it. Until then keys are letters,
// and nobody else hears of them.
class TextField : public Touchable {
 public:
  std::string text;
  int longest = 40;       // characters
  Ref<Text> label;        // shows it, with a stroke at its end while it is written
  Ref<SceneObject> hint;  // shown while there is nothing else to see
  Callbacks onChange;     // its argument is the new text
  Callbacks onEnter;      // Return has ended the line

  void Set(const std::string& newText);  // tells onChange when it changes something
  void Write(const std::string& typed);  // "\b" takes the last character away

  void OnClick() override;
  void OnLateUpdate() override;
  static void Describe(Type<TextField>& type);
};

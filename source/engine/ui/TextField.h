#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// One line of text that the player types. A tap starts typing; Return, Escape or a touch elsewhere ends it. While the player
// types, keys have no other effect.
class TextField : public Touchable {
 public:
  std::string text;
  int longest = 40;       // maximum number of characters
  Ref<Text> label;        // shows the text, with a cursor at its end while the player types
  Ref<SceneObject> hint;  // shown while the field is empty and the player isn't typing
  Callbacks onChange;     // called with the new text
  Callbacks onEnter;      // called when the player presses Return

  void Set(const std::string& newText);  // calls onChange if the text changes
  void Write(const std::string& typed);  // adds typed text; "\b" deletes the last character

  void OnClick() override;
  void OnLateUpdate() override;
  static void Describe(Type<TextField>& type);
};

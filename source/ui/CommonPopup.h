#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// The message box of the current scene: a title, a message, and up to four buttons. A button only runs its action; if it
// should also close the box, the action calls Hide.
class CommonPopup : public Component {
 public:
  struct Choice {
    std::string text;
    std::function<void()> action;
  };

  static inline Ref<CommonPopup> ins;  // null in a scene without a message box

  Ref<SceneObject> container;
  Ref<Text> titleText, messageText;
  std::vector<Ref<Button>> buttons;
  std::vector<Ref<Text>> buttonTexts;
  Ref<Button> buttonClose;  // covers the screen around the box
  bool closeWhenTouchOut = false;

  // Shows the box with the same buttons as before. The other overloads replace the buttons.
  void Show(const std::string& title, const std::string& message, bool closeOnTouchOut);
  void Show(const std::string& title, const std::string& message, std::vector<Choice> choices, bool closeOnTouchOut);
  void Show(const std::string& title, const std::string& message, const std::string& button, std::function<void()> action,
            bool closeOnTouchOut) {
    Show(title, message, {{button, std::move(action)}}, closeOnTouchOut);
  }
  void Hide() { container->Hide(); }

  void OnClickButton(int index);
  void OnClickOutContainer();

  void OnWake() override { ins = this; }
  void OnStart() override;
  static void Describe(Type<CommonPopup>& type);

 private:
  std::vector<Choice> shownChoices;
};

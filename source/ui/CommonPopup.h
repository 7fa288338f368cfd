#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// The message box of the present scene: a title, a message, and up to four buttons that say what happens next. A button does
// what it says and no more; one that should close the box as well calls Hide.
//
//   if (CommonPopup::ins) CommonPopup::ins->Show("ERROR", "No ads found.", "OK", [] { CommonPopup::ins->Hide(); }, true);
class CommonPopup : public Component {
 public:
  struct Choice {
    std::string text;
    std::function<void()> action;
  };

  static inline Ref<CommonPopup> ins;  // nothing in a scene without one

  Ref<SceneObject> container;
  Ref<Text> titleText, messageText;
  std::vector<Ref<Button>> buttons;
  std::vector<Ref<Text>> buttonTexts;
  Ref<Button> buttonClose;  // all around the box
  bool closeWhenTouchOut = false;

  // The first keeps the buttons of the time before.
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

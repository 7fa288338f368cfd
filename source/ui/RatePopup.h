#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "ui/Popup.h"

// Asks players whether they like the game, and those who do for a word in the store. Whoever has been there is left in
// peace.
class RatePopup : public Popup {
 public:
  Ref<Text> status;
  Ref<Button> btnYes, btnNo;  // each with a text below it

  void RandomShow();  // one time in three, and never after a visit to the store

  void ShowLikeQuestion();
  void ShowLike();
  void showUnlike();
  void RateNow();
  void RemindLater();
  void NotRate() { hidePopup(); }

  void OnStart() override { ShowLikeQuestion(); }
  static void Describe(Type<RatePopup>& type);

 private:
  struct Choice {
    const char* text;
    void (RatePopup::*action)();
  };
  void Ask(const char* question, Choice yes, Choice no);
};

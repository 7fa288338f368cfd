#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "ui/Popup.h"

// Asks players whether they like the game, and sends those who do to the store for a review. Players who have agreed to go
// to the store are not asked again.
class RatePopup : public Popup {
 public:
  Ref<Text> status;
  Ref<Button> btnYes, btnNo;  // each must contain a Text

  void RandomShow();  // opens the popup one time in three, but never again after RateNow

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

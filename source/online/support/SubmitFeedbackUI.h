#pragma once

#include "online/support/SubmitForm.h"
#include "ui/CustomSelectOptionUI.h"

// The form in which players write feedback about the game.
class SubmitFeedbackUI : public SubmitForm {
 public:
  Ref<TextField> feedbackInput;
  Ref<CustomSelectOptionUI> feedbackType;  // its options are texts, one for each FeedbackType

  void Show(const std::optional<GetUserInformationResponse>& known);
  void OnSubmitFeedback();

  void OnWake() override;
  static void Describe(Type<SubmitFeedbackUI>& type);

 private:
  void OnSendFeedbackResult(const SendFeedbackResponse* answer);
  void OnFailed();
};

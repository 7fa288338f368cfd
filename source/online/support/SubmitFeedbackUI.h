#pragma once

#include "online/support/SubmitForm.h"
#include "ui/CustomSelectOptionUI.h"

class SubmitFeedbackUI : public SubmitForm {
 public:
  Ref<TextField> feedbackInput;
  Ref<CustomSelectOptionUI> feedbackType;  // has one option for each FeedbackType; each option is a Text

  void Show(const std::optional<GetUserInformationResponse>& known);
  void OnSubmitFeedback();

  void OnWake() override;
  static void Describe(Type<SubmitFeedbackUI>& type);

 private:
  void OnSendFeedbackResult(const SendFeedbackResponse* answer);
  void OnFailed();
};

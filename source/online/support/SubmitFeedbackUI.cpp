#include "online/support/SubmitFeedbackUI.h"

#include "engine/base/Locale.h"
#include "engine/ui/RichText.h"
#include "engine/ui/Text.h"

static constexpr int LONGEST_ANSWER = 200;  // maximum length of the server's answer in a toast, in characters

void SubmitFeedbackUI::OnWake() {
  for (size_t i = 0; i < std::size(ENUM_NAMES<FeedbackType>); ++i)
    feedbackType->optionObjs.at(i)->Need<Text>().text = ENUM_NAMES<FeedbackType>[i].name;
}

void SubmitFeedbackUI::Show(const std::optional<GetUserInformationResponse>& known) {
  Object().Show();
  if (known && !known->email.empty()) emailInput->Set(known->email);
}

void SubmitFeedbackUI::OnSubmitFeedback() {
  if (!HasEmail()) return;
  if (feedbackInput->text.empty()) return Say("Please input your feedback!");
  SendFeedbackRequest request;
  request.feedback.type = feedbackType->GetCurrentSelection();
  request.feedback.email = emailInput->text;
  request.feedback.content = feedbackInput->text;
  const RunningRoutine sending = ApplicationClient::Instance->supporterClient.SendFeedback(
      request, {this, &SubmitFeedbackUI::OnSendFeedbackResult}, {this, &SubmitFeedbackUI::OnFailed});
  if (!sending.IsRunning()) OnFailed();
}

// Shows whether the feedback was accepted. If the server refuses it and gives a reason, players see the reason.
void SubmitFeedbackUI::OnSendFeedbackResult(const SendFeedbackResponse* answer) {
  if (!answer || (!answer->success && answer->message.empty())) return OnFailed();
  if (!answer->success) return Say(EscapeTags(Locale::Utf16Prefix(answer->message, LONGEST_ANSWER)));
  Succeed();
}

void SubmitFeedbackUI::OnFailed() { Say("Submit feedback failed, please try again!"); }

void SubmitFeedbackUI::Describe(Type<SubmitFeedbackUI>& type) {
  type.Base<SubmitForm>()
      .Field("feedbackInput", &SubmitFeedbackUI::feedbackInput)
      .Field("feedbackType", &SubmitFeedbackUI::feedbackType)
      .Action("OnSubmitFeedback", &SubmitFeedbackUI::OnSubmitFeedback);
}
REGISTER_TYPE(SubmitFeedbackUI);

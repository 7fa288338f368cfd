#include "online/support/SubmitEmailUI.h"

void SubmitEmailUI::Show(const std::optional<GetUserInformationResponse>& known) {
  userInformation = known;
  Object().Show();
  if (known && !known->email.empty()) emailInput->Set(known->email);
}

void SubmitEmailUI::OnSubmitEmail() {
  if (!HasEmail()) return;
  FollowUsRequest request;
  request.email = emailInput->text;
  if (userInformation && request.email == userInformation->email) return Say("Your email is already submitted");
  const RunningRoutine sending = ApplicationClient::Instance->supporterClient.FollowUs(
      request, {this, &SubmitEmailUI::OnFollowUsSuccess}, {this, &SubmitEmailUI::OnFailed});
  if (!sending.IsRunning()) OnFailed();
}

void SubmitEmailUI::OnFollowUsSuccess(const FollowUsResponse* answer) {
  if (answer && answer->success)
    Succeed();
  else
    OnFailed();
}

void SubmitEmailUI::OnFailed() { Say("Submit failed, please try again!"); }

void SubmitEmailUI::Describe(Type<SubmitEmailUI>& type) {
  type.Base<SubmitForm>().Action("OnSubmitEmail", &SubmitEmailUI::OnSubmitEmail);
}
REGISTER_TYPE(SubmitEmailUI);

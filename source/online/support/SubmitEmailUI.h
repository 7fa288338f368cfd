#pragma once

#include "online/support/SubmitForm.h"

// The form where players leave their email address to get news of the game.
class SubmitEmailUI : public SubmitForm {
 public:
  void Show(const std::optional<GetUserInformationResponse>& known);
  void OnSubmitEmail();

  static void Describe(Type<SubmitEmailUI>& type);

 private:
  void OnFollowUsSuccess(const FollowUsResponse* answer);
  void OnFailed();

  std::optional<GetUserInformationResponse> userInformation;
};

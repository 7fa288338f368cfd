#include "online/support/SubmitForm.h"

#include "core/StringUtils.h"
#include "ui/ToastManager.h"

void SubmitForm::Say(const std::string& message) { ToastManager::Instance()->showToast(message); }

bool SubmitForm::HasEmail() const {
  const bool isFine = StringUtils::EmailValidate(emailInput->text);
  if (!isFine) Say("Please submit your correct email!");
  return isFine;
}

void SubmitForm::Succeed() {
  Say("Success!");
  Hide();
}

void SubmitForm::Describe(Type<SubmitForm>& type) {
  type.Field("emailInput", &SubmitForm::emailInput).Action("Hide", &SubmitForm::Hide);
}

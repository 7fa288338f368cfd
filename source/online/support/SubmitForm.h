#pragma once

#include "engine/ui/TextField.h"
#include "online/ApplicationClient.h"

// The base class of the forms for letters to the makers of the game, with an email address for the reply. Players always
// see whether a letter was sent, even if they have closed the form meanwhile.
class SubmitForm : public Component {
 public:
  Ref<TextField> emailInput;

  void Hide() { Object().Hide(); }

  static void Describe(Type<SubmitForm>& type);

 protected:
  bool HasEmail() const;  // if the address isn't valid, shows a toast and returns false
  void Succeed();
  static void Say(const std::string& message);
};

#pragma once

#include "engine/ui/TextField.h"
#include "online/ApplicationClient.h"

// What all letters to the makers of the game have in common: an address for the answer. The player always hears what became
// of a letter, even when the form has been closed meanwhile.
class SubmitForm : public Component {
 public:
  Ref<TextField> emailInput;

  void Hide() { Object().Hide(); }

  static void Describe(Type<SubmitForm>& type);

 protected:
  bool HasEmail() const;  // else it says so
  void Succeed();
  static void Say(const std::string& message);
};

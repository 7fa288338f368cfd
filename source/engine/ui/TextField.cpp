#include "engine/ui/TextField.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/touch/Input.h"
#include "engine/ui/RichText.h"

static bool Begins(char byte) { return (byte & 0xc0) != 0x80; }  // whether a UTF-8 character starts with this byte

void TextField::Set(const std::string& newText) {
  if (newText == text) return;
  text = newText;
  onChange.RaiseWith(text);
}

void TextField::Write(const std::string& typed) {
  std::string changed = text;
  bool hasRoom = true;  // false: the field is full, and all bytes of the current letter are ignored
  for (const char byte : typed) {
    if (byte == '\b') {
      while (!changed.empty() && !Begins(changed.back())) changed.pop_back();
      if (!changed.empty()) changed.pop_back();
    } else {
      if (Begins(byte)) hasRoom = std::ranges::count_if(changed, Begins) < longest;
      if (hasRoom) changed += byte;
    }
  }
  Set(changed);
}

void TextField::OnClick() { engine->input.StartTyping(*this); }

void TextField::OnLateUpdate() {
  const bool isWritten = engine->input.FocusedTextField() == this;
  if (label) label->text = EscapeTags(isWritten ? text + "|" : text);
  if (hint) hint->SetActive(text.empty() && !isWritten);
}

void TextField::Describe(Type<TextField>& type) {
  type.Base<Touchable>()
      .Field("text", &TextField::text)
      .Field("longest", &TextField::longest)
      .Field("label", &TextField::label)
      .Field("hint", &TextField::hint)
      .Field("onChange", &TextField::onChange)
      .Field("onEnter", &TextField::onEnter)
      .Action("Set", &TextField::Set);
}
REGISTER_TYPE(TextField);

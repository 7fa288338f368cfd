#include "ui/CommonPopup.h"

void CommonPopup::OnStart() {
  for (int i = 0; i < static_cast<int>(buttons.size()); ++i)
    buttons.at(i)->onClick.added.Add(this, [this, i] { OnClickButton(i); });
  buttonClose->onClick.added.Add(this, &CommonPopup::OnClickOutContainer);
}

void CommonPopup::Show(const std::string& title, const std::string& message, bool closeOnTouchOut) {
  titleText->text = title;
  messageText->text = message;
  closeWhenTouchOut = closeOnTouchOut;
  container->Show();
}

void CommonPopup::Show(const std::string& title, const std::string& message, std::vector<Choice> choices,
                       bool closeOnTouchOut) {
  shownChoices = std::move(choices);
  for (size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->Object().SetActive(i < shownChoices.size());
    if (i < shownChoices.size()) buttonTexts.at(i)->text = shownChoices[i].text;
  }
  Show(title, message, closeOnTouchOut);
}

void CommonPopup::OnClickButton(int index) {
  if (std::cmp_greater_equal(index, shownChoices.size())) return;
  const auto action = shownChoices[static_cast<size_t>(index)].action;  // a copy, because the action may replace the choices
  if (action) action();
}

void CommonPopup::OnClickOutContainer() {
  if (closeWhenTouchOut) Hide();
}

void CommonPopup::Describe(Type<CommonPopup>& type) {
  type.Field("container", &CommonPopup::container)
      .Field("titleText", &CommonPopup::titleText)
      .Field("messageText", &CommonPopup::messageText)
      .Field("buttons", &CommonPopup::buttons)
      .Field("buttonTexts", &CommonPopup::buttonTexts)
      .Field("buttonClose", &CommonPopup::buttonClose)
      .Action("Hide", &CommonPopup::Hide);
}
REGISTER_TYPE(CommonPopup);

#include "ui/CustomSelectOptionUI.h"

#include "core/CommonUtils.h"

void CustomSelectOptionUI::OnStart() {
  btnNext->onClick.added.Add(this, &CustomSelectOptionUI::SelectNext);
  btnPrevious->onClick.added.Add(this, &CustomSelectOptionUI::SelectPrevious);
  if (btnSelection) btnSelection->onClick.added.Add(this, &CustomSelectOptionUI::SelectNext);
  SetCurrentSelection(0);
}

void CustomSelectOptionUI::SetCurrentSelection(int index) {
  if (index < 0 || index > Last() || index == currentSelection) return;
  currentSelection = index;
  ShowCurrentOption();
}

void CustomSelectOptionUI::SelectNext() {
  if (Last() < 0 || (!isCircleLoop && currentSelection >= Last())) return;
  currentSelection = currentSelection == Last() ? 0 : currentSelection + 1;
  ShowCurrentOption();
  CommonUtils::InvokeSafe(onNextAction, currentSelection);
}

void CustomSelectOptionUI::SelectPrevious() {
  if (Last() < 0 || (!isCircleLoop && currentSelection <= 0)) return;
  currentSelection = currentSelection <= 0 ? Last() : currentSelection - 1;
  ShowCurrentOption();
  CommonUtils::InvokeSafe(onPreviousAction, currentSelection);
}

void CustomSelectOptionUI::ShowCurrentOption() {
  for (int i = 0; i <= Last(); ++i) optionObjs[i]->SetActive(i == currentSelection);
  if (isCircleLoop) return;
  btnNext->Object().SetActive(currentSelection < Last());
  btnPrevious->Object().SetActive(currentSelection > 0);
}

void CustomSelectOptionUI::Describe(Type<CustomSelectOptionUI>& type) {
  type.Field("isCircleLoop", &CustomSelectOptionUI::isCircleLoop)
      .Field("optionObjs", &CustomSelectOptionUI::optionObjs)
      .Field("btnNext", &CustomSelectOptionUI::btnNext)
      .Field("btnPrevious", &CustomSelectOptionUI::btnPrevious)
      .Field("btnSelection", &CustomSelectOptionUI::btnSelection);
}
REGISTER_TYPE(CustomSelectOptionUI);

#pragma once

#include <functional>
#include <vector>

#include "engine/ui/Controls.h"

// Shows one of several options, and steps through them with two arrows.
class CustomSelectOptionUI : public Component {
 public:
  bool isCircleLoop = false;  // true: the first option follows the last; false: the arrows hide at the ends
  std::vector<Ref<SceneObject>> optionObjs;
  Ref<Button> btnNext, btnPrevious;
  Ref<Button> btnSelection;                                 // selects the next option, like btnNext; may be null
  std::function<void(int)> onNextAction, onPreviousAction;  // called with the new index after a tap on one of the buttons

  void SetCurrentSelection(int index);                          // ignores an index out of range
  int GetCurrentSelection() const { return currentSelection; }  // -1: none

  void OnStart() override;
  static void Describe(Type<CustomSelectOptionUI>& type);

 private:
  int Last() const { return static_cast<int>(optionObjs.size()) - 1; }
  void SelectNext();
  void SelectPrevious();
  void ShowCurrentOption();

  int currentSelection = -1;
};

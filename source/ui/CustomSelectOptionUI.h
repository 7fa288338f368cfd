#pragma once

#include <functional>
#include <vector>

#include "engine/ui/Controls.h"

// Shows one of several options, and steps through them with two arrows.
class CustomSelectOptionUI : public Component {
 public:
  bool isCircleLoop = false;  // after the last comes the first; else the arrows hide at the ends
  std::vector<Ref<SceneObject>> optionObjs;
  Ref<Button> btnNext, btnPrevious;
  Ref<Button> btnSelection;                                 // steps on as well
  std::function<void(int)> onNextAction, onPreviousAction;  // after a step, with the new index

  void SetCurrentSelection(int index);                          // an index that is none changes nothing
  int GetCurrentSelection() const { return currentSelection; }  // -1: there is none

  void OnStart() override;
  static void Describe(Type<CustomSelectOptionUI>& type);

 private:
  int Last() const { return static_cast<int>(optionObjs.size()) - 1; }
  void SelectNext();
  void SelectPrevious();
  void ShowCurrentOption();

  int currentSelection = -1;
};

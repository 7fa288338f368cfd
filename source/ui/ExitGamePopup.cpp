#include "ui/ExitGamePopup.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/touch/Input.h"
#include "engine/ui/Find.h"
#include "ui/BackKey.h"

void ExitGamePopup::OnWake() {
  btnYes->onClick.added.Add(this, &ExitGamePopup::ConfirmQuit);
  btnNo->onClick.added.Add(this, &ExitGamePopup::CancelQuit);
}

// Returns true if the back key presses a button, for example one that closes a panel. In that case the key doesn't open this
// popup.
static bool IsBackKeyTaken() {
  return std::ranges::any_of(ReachableControls(), [](const Touchable* control) { return control->Object().Get<BackKey>(); });
}

void ExitGamePopup::OnUpdate() {
  if (engine->input.WasPressed("Escape") && !IsBackKeyTaken()) Show();
}

void ExitGamePopup::ConfirmQuit() { engine->Quit(); }

void ExitGamePopup::Describe(Type<ExitGamePopup>& type) {
  type.Field("btnYes", &ExitGamePopup::btnYes)
      .Field("btnNo", &ExitGamePopup::btnNo)
      .Field("gShow", &ExitGamePopup::gShow)
      .Action("Show", &ExitGamePopup::Show)
      .Action("Hide", &ExitGamePopup::Hide);
}
REGISTER_TYPE(ExitGamePopup);

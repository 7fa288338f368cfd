#include "ui/ExitGamePopup.h"

#include "engine/Engine.h"
#include "engine/touch/Input.h"

void ExitGamePopup::OnWake() {
  btnYes->onClick.added.Add(this, &ExitGamePopup::ConfirmQuit);
  btnNo->onClick.added.Add(this, &ExitGamePopup::CancelQuit);
}

void ExitGamePopup::OnUpdate() {
  if (engine->input.WasPressed("Escape")) Show();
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

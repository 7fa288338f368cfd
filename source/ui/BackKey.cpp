#include "ui/BackKey.h"

#include "engine/Engine.h"
#include "engine/touch/Input.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Find.h"

REGISTER_TYPE(BackKey);

void BackKey::OnUpdate() {
  const Button& button = Object().Need<Button>();
  if (engine->input.WasPressed("Escape") && IsReachable(button)) Run(PressRoutine());
}

// Clicks the button only at the end of the frame, so that a button that appears through this click doesn't react to the same
// key press.
Routine BackKey::PressRoutine() {
  co_await EndOfFrame();
  Object().Need<Button>().Click();
}

#include "ui/BackKey.h"

#include "engine/Engine.h"
#include "engine/touch/Input.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Find.h"

REGISTER_TYPE(BackKey);

void BackKey::OnUpdate() {
  const Button& button = Object().Need<Button>();
  if (engine->input.WasPressed("Escape") && IsReached(button)) Run(PressRoutine());
}

// What it opens may have such a button as well, which waits for the next press.
Routine BackKey::PressRoutine() {
  co_await EndOfFrame();
  Object().Need<Button>().Click();
}

#include "ui/CanvasScaleMatchModifier.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"

static constexpr glm::vec2 REFERENCE_SIZE{640, 640 * 16 / 9.0f};

void CanvasScaleMatchModifier::UpdateMatch() {
  const glm::vec2 size(engine->screen.Width(), engine->screen.Height());
  if (size == lastScreenSize) return;
  lastScreenSize = size;
  Canvas& canvas = Object().Need<Canvas>();
  canvas.match = REFERENCE_SIZE.x * size.y / size.x < REFERENCE_SIZE.y ? 1 : 0;
  canvas.Fit();
}

REGISTER_TYPE(CanvasScaleMatchModifier);

#include "hud/FpsCounter.h"

#include "ui/SettingController.h"

void FpsCounter::OnStart() { ShowFPS(SettingController::IsShowFPSStatus()); }

void FpsCounter::OnUpdate() {
  const Clock& clock = engine->clock;
  if (clock.real <= nextUpdateTime || clock.realDelta <= 0) return;
  fpsText->text = "FPS: " + std::to_string(static_cast<int>(1 / clock.realDelta));
  nextUpdateTime = clock.real + hudRefreshRate;
}

void FpsCounter::Describe(Type<FpsCounter>& type) {
  type.Field("fpsText", &FpsCounter::fpsText).Field("hudRefreshRate", &FpsCounter::hudRefreshRate);
}
REGISTER_TYPE(FpsCounter);

#include "ui/LoadingOverlay.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/scene/World.h"

// In each frame, the percentage rises by one of these numbers, picked at random. So it mostly stands still and sometimes
// jumps, as in real loading.
static constexpr int PERCENT_STEPS[] = {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 5};
static constexpr int MOST_WHILE_LOADING = 99;

void LoadingOverlay::ShowCustomLoadingText(const std::string& text) {
  isCustomText = true;
  if (loadingText) loadingText->text = text;
}

void LoadingOverlay::ShowPercent() {
  if (loadingText) loadingText->text = std::to_string(percent) + percentSuffix;
}

void LoadingOverlay::OnUpdate() {
  const float part = DownloadProgress();
  percentBefore = part == 1 ? percent : std::min(percentBefore, percent);
  const int most = percentBefore + static_cast<int>(static_cast<float>(MOST_WHILE_LOADING - percentBefore) * part);
  if (percent < most) percent = std::min(most, percent + PERCENT_STEPS[engine->random.Range(0, std::size(PERCENT_STEPS))]);
  if (!isCustomText) ShowPercent();
}

void LoadingOverlay::Describe(Type<LoadingOverlay>& type) { type.Field("loadingText", &LoadingOverlay::loadingText); }

SceneObject& MakeOverlay(const std::string& name) {
  const SceneObject* found = engine->resources.Load<SceneObject>(name);
  if (!found) Log::Error("the template \"{}\" is missing, so the screen isn't covered", name);
  SceneObject& object = found ? Instantiate(*found) : engine->world.Adopt(std::make_unique<SceneObject>(name));
  object.KeepAcrossScenes();
  return object;
}

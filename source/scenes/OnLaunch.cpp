#include "scenes/OnLaunch.h"

#include "ads/BannerAds.h"
#include "ads/FullScreenAd.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/run/RescueScreen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "ui/AlphaLoading.h"
#include "ui/SceneLoading.h"
#include "ui/ToastManager.h"

// Closes the loading overlays, in case one of them is stuck, and loads the home screen.
static void GoHome() {
  SceneLoading::Instance()->EndLoading();
  AlphaLoading::Close(0);
  engine->scenes.Load(SceneNames::SCENE_HOME);
}

// Returns a text for RescueScreen, which assumes that the game is stuck if the text no longer changes. This is usually the
// text on the loading screen. During an advertisement, which can take any time, it is the frame number, because that always
// changes.
static std::string Progress() {
  if (FullScreenAd::IsShown()) return std::to_string(engine->clock.frame);
  const Ref<Text>& text = SceneLoading::Instance()->loadingText;
  return text ? text->text : "";
}

void OnLaunch(Engine& game) {
  const auto* session = game.resources.Load<SceneObject>("templates/session");
  if (!session) throw std::runtime_error("The game's files are missing or damaged. Please install it again.");
  BannerAds::OnLaunch();
  Instantiate(*session);
  const auto* console = game.isDevelopment ? game.resources.Load<SceneObject>("templates/console") : nullptr;
  if (console) Instantiate(*console).KeepAcrossScenes();
  SceneObject& object = game.world.Adopt(std::make_unique<SceneObject>("RescueScreen"));
  auto& rescue = object.Add<RescueScreen>();
  rescue.goHome = GoHome;
  rescue.progress = Progress;
  object.KeepAcrossScenes();
  game.preferences.onSaveFailed.Add(
      &rescue, [] { ToastManager::Instance()->showToast("Your progress can't be saved!\nIs there room on the device?"); });
}

#include "scenes/HomeController.h"

#include "ads/AppOpenAdsManager.h"
#include "ads/FullScreenAd.h"
#include "audio/AudioManager2.h"
#include "engine/base/Callback.h"
#include "scenes/GameIntroController.h"
#include "state/LevelController.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/SceneLoading.h"
#include "ui/SettingController.h"

void HomeController::OnStart() {
  SettingController::ApplySetting();
  Run(PreloadAll());
}

Routine HomeController::PreloadAll() {
  // Keeps the previous scene's loading screen, because a restarted one would show another postcard.
  if (!SceneLoading::IsCovering()) SceneLoading::Instance()->StartLoading();
  std::string nextSceneName = SCENE_MODE_SELECT;
  if (std::exchange(PlayerStats::isFirstHomeVisit, false)) {
    PlayerStats::IncreaseNumberTimePlayGame();
    const bool isNewPlayer = PlayerStats::GetNumberTimePlayGame() == 1;
    co_await PrepareFirstVisit();
    // Reads FIRST_LAUNCH_STRAIGHT_TO_GAME only now, because the server may have changed it in the meantime.
    if (isNewPlayer && GameConstants::FIRST_LAUNCH_STRAIGHT_TO_GAME == 1)
      nextSceneName = LevelController::GetSceneGameName();
  } else {
    isAdWaitOver = true;
  }
  PreloadScene(nextSceneName);
  co_await Until([this] { return IsSceneAlmostLoaded(); });
  for (int i = 0; i < GameConstants::APP_OPEN_AD_WAIT_SECONDS && !isAdWaitOver; ++i) co_await Seconds(1);
  isPreloadDone = true;
  SceneLoading::Instance()->EndLoading();
  // The intro must be seen from its beginning.
  co_await Until([] { return !SceneLoading::IsCovering() && !FullScreenAd::IsShown(); });
  if (const auto intro = GameIntroController::ins) intro->PlayGameIntro();
}

Routine HomeController::PrepareFirstVisit() {
  const Ref<GameIntroController> intro = GameIntroController::ins;
  if (intro) intro->PreloadGameIntro();
  AppOpenAdsManager::Instance()->AppOpen_LoadAds(Callback(this, &HomeController::OnAppOpenAdLoaded));
  LevelController::ins->currentWeek = LevelController::GetCurrentWeekUnlock();
  LevelController::ins->LoadMapData([self = Ref(this)](bool) {
    if (self) self->isLoadFirstMap = true;
  });
  co_await Until([this, intro] { return isLoadFirstMap && (!intro || intro->IsPreloaded()); });
}

void HomeController::OnAppOpenAdLoaded() {
  isAdWaitOver = true;
  if (!isPreloadDone) AppOpenAdsManager::Instance()->AppOpen_ShowAdIfAvailable(false);
}

// Opens the preloaded scene. If preloading failed, loads the mode selection instead.
void HomeController::EnterGame() {
  if (!sceneLoadOperation || sceneLoadOperation->IsDone()) return LoadScene(SCENE_MODE_SELECT);
  StartPreloadedScene();
  AudioManager2::Instance()->PlaySFX("clickText");
}

void HomeController::Describe(Type<HomeController>& type) {
  type.Base<SceneController>().Action("EnterGame", &HomeController::EnterGame);
}
REGISTER_TYPE(HomeController);

void GameVersionInfo::OnStart() { gameVersionText->text = std::string("version ") + GameConstants::GAME_VERSION; }

void GameVersionInfo::Describe(Type<GameVersionInfo>& type) {
  type.Field("gameVersionText", &GameVersionInfo::gameVersionText);
}
REGISTER_TYPE(GameVersionInfo);

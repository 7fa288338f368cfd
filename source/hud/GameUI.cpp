#include "hud/GameUI.h"

#include "ads/AdsManager.h"
#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "core/StringUtils.h"
#include "engine/base/Callback.h"
#include "engine/base/Locale.h"
#include "engine/draw/Screen.h"
#include "engine/film/VideoSurface.h"
#include "engine/sound/Sound.h"
#include "engine/ui/RichText.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/SongExit.h"
#include "gameplay/Tally.h"
#include "hud/FpsCounter.h"
#include "hud/HealthBar.h"
#include "hud/MusicTimeBar.h"
#include "stage/MapData.h"
#include "state/ActiveBoosts.h"
#include "state/LevelController.h"
#include "ui/SettingController.h"

static constexpr int COUNT_DOWN_STEPS = 4;
static constexpr float COUNT_DOWN_INTERVAL = 0.5f;

void GameUI::OnWake() {
  ins = this;
  ApplyHudVisibility();
  engine->sound.onInterrupted.Add(this, &GameUI::OnInterrupted);
}

void GameUI::OnStart() {
  const LevelController& session = *LevelController::ins;
  if (gButtonSkipTutorial)
    gButtonSkipTutorial->SetActive(session.currentSongId == 0 && session.gameMode == GameMode::StoryMode);
}

// --- countdown, and what is shown during a song ----------------------------------------------------------------------

void GameUI::StartGameCount() {
  countDown.Stop();
  countDown = Run(CountDownRoutine());
}

void GameUI::StopGameCount() {
  countDown.Stop();
  gStartGameCountDown->Hide();
}

Routine GameUI::CountDownRoutine() {
  for (const auto& figure : listCountDown) figure->Hide();
  gStartGameCountDown->Show();
  for (int step = COUNT_DOWN_STEPS; step >= 0; --step) {
    co_await Seconds(COUNT_DOWN_INTERVAL);
    ShowCountDownStep(step);
  }
  gStartGameCountDown->Hide();
}

void GameUI::ShowCountDownStep(int step) {
  for (int i = 0; i < static_cast<int>(listCountDown.size()); ++i) listCountDown[i]->SetActive(i == step - 1);
  AudioManager2::Instance()->PlaySFX("intro" + std::to_string(COUNT_DOWN_STEPS + 1 - step));
}

static SceneObject* Video() {
  const Ref<MapData>& stage = MapData::ins;
  return stage && stage->videoPlayer ? &stage->videoPlayer->Object() : nullptr;
}

void GameUI::StartAnimation() {
  gButtonSkip->Show();
  HideStartGame();
  HitLines::ins->Hide();
  if (SceneObject* video = Video()) video->Hide();
}

void GameUI::EndAnimation() {
  gButtonSkip->Hide();
  ApplyHudVisibility();
  HitLines::ins->BringBack();
  if (SceneObject* video = Video()) video->Show();
  AdsManager::hideBannerView(false);
}

void GameUI::ApplyHudVisibility() {
  for (const auto& object : listStartGame) {
    bool isShown = !object->Get<MusicTimeBar>() || SettingController::IsShowSongLengthStatus();
    if (object->Get<HealthBar>()) isShown = isShown && SettingController::IsShowHUD;
    object->SetActive(isShown);
  }
  const NoteTimeline* notes = NoteTimeline::ins.get();
  textInfo->Object().SetActive(SettingController::IsShowHUD && !(notes && notes->isTwoBoppelMode));
}

void GameUI::ApplySetting() {
  ApplyHudVisibility();
  if (FpsCounter::ins) FpsCounter::ins->ShowFPS(SettingController::IsShowFPSStatus());
}

void GameUI::HideStartGame() {
  for (const auto& object : listStartGame) object->Hide();
}

// --- the score line --------------------------------------------------------------------------------------------------

std::string GameUI::FillInfoLine(const std::string& score) const {
  const SongPtr song = LevelController::ins->GetCurrentSong();
  const Tally& tally = *Tally::ins;
  return fmt::format(
      fmt::runtime(infoLine), fmt::arg("singer", EscapeTags(song->singer)), fmt::arg("song", EscapeTags(song->songName)),
      fmt::arg("speed", Locale::FormatDecimal(NoteTimeline::ins->GetSpeedRate(), 0, 1)), fmt::arg("score", score),
      fmt::arg("misses", tally.missCount), fmt::arg("accuracy", Locale::FormatDecimal(tally.GetAccuracy(), 0, 2)));
}

void GameUI::UpdateScoreInfo() {
  const std::string score = StringUtils::getNumberDot(LevelController::ins->currentScore + Tally::ins->score);
  if (txtScore) txtScore->text = score;
  try {
    textInfo->text = FillInfoLine(score);
  } catch (const fmt::format_error& error) {
    Log::Error("{}: infoLine \"{}\": {}. It can contain singer, song, speed, score, misses and accuracy, each in braces",
               Path(), infoLine, error.what());
    infoLine = USUAL_INFO;
    textInfo->text = FillInfoLine(score);
  }
}

// --- pause -----------------------------------------------------------------------------------------------------------

void GameUI::OnPauseButtonClick(Ref<SceneObject> pausePanel) {
  pausePanel->Show();
  StopGameCount();
  engine->screen.EndDissolve();  // otherwise GO would fade out in front of the panel
  onPause.Raise();
  AdsManager::showBannerView(false);
}

void GameUI::OnInterrupted() {
  if (gPause && !gPause->IsActiveSelf() && MusicController::ins->isSongRunning) OnPauseButtonClick(gPause);
}

void GameUI::OnPauseScreenPlayButtonClick(Ref<SceneObject> pausePanel) {
  pausePanel->Hide();
  AdsManager::ShowAdsThen(true, Callback<>(this, [this] { onResume.Raise(); }));
  AdsManager::hideBannerView(false);
}

void GameUI::OnPauseScreenExitButtonClick() {
  if (!BeginToLeave()) return;
  SongExit::ins->GoToHome();
  ActiveBoosts::Reset();
}

void GameUI::Describe(Type<GameUI>& type) {
  type.Field("gStartGameCountDown", &GameUI::gStartGameCountDown)
      .Field("listCountDown", &GameUI::listCountDown)
      .Field("gReplayScreen", &GameUI::gReplayScreen)
      .Field("gReplayAutoScreen", &GameUI::gReplayAutoScreen)
      .Field("textInfo", &GameUI::textInfo)
      .Field("infoLine", &GameUI::infoLine)
      .Field("txtScore", &GameUI::txtScore)
      .Field("gButtonSkip", &GameUI::gButtonSkip)
      .Field("gButtonSkipTutorial", &GameUI::gButtonSkipTutorial)
      .Field("listStartGame", &GameUI::listStartGame)
      .Field("gGameResult", &GameUI::gGameResult)
      .Field("gGameOver", &GameUI::gGameOver)
      .Field("gWeekClear", &GameUI::gWeekClear)
      .Field("gPause", &GameUI::gPause)
      .Field("healthBar", &GameUI::healthBar)
      .Action("ApplySetting", &GameUI::ApplySetting)
      .Action("Revive", &GameUI::Revive)
      .Action("GiveUp", &GameUI::GiveUp)
      .Action("ShowAdsRewardToRevival", &GameUI::ShowAdsRewardToRevival)
      .Action("OnPauseButtonClick", &GameUI::OnPauseButtonClick)
      .Action("OnPauseScreenPlayButtonClick", &GameUI::OnPauseScreenPlayButtonClick)
      .Action("OnPauseScreenExitButtonClick", &GameUI::OnPauseScreenExitButtonClick)
      .Action("OnBtnReplayClick", &GameUI::OnBtnReplayClick)
      .Action("OnBtnHomeClick", &GameUI::OnBtnHomeClick)
      .Action("OnBtnClearWeekClick", &GameUI::OnBtnClearWeekClick);
}
REGISTER_TYPE(GameUI);

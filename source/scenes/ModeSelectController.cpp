#include "scenes/ModeSelectController.h"

#include "ads/AdUnlock.h"
#include "audio/AudioManager2.h"
#include "core/GameAnalytics.h"
#include "state/LevelController.h"
#include "tuning/GameConstants.h"
#include "ui/SceneLoading.h"

static bool HasSongs(int week) { return !LevelController::ins->GetWeekSong(week).empty(); }

void ModeSelectController::OnWake() {
  SceneController::OnWake();
  LevelController::ins->eventId.clear();
}

void ModeSelectController::OnStart() {
  SceneLoading::Instance()->EndLoading();
  LevelController::ins->SetGameMode(GameMode::StoryMode);
  if (gCharacterButton) gCharacterButton->SetActive(GameConstants::SHOW_CHARACTER_SELECT > 0);
}

void ModeSelectController::OpenStory(GameMode mode) {
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  LevelController::ins->SetGameMode(mode);
  LevelController::ins->UseScoresOf(mode);
  weekSelect->Object().Show();
}

void ModeSelectController::OnClickStartStoryMode() {
  PlayWithNetwork([this] { BeginStory(); });
}

void ModeSelectController::BeginStory() {
  const int week = LevelController::ins->currentWeek;
  if (isLoadingScene || week > LevelController::GetCurrentWeekUnlock() || !HasSongs(week)) return;
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  SceneLoading::Instance()->StartLoading();
  StartWeek(false);
}

void ModeSelectController::OnClickTryWeekWithAds() {
  if (!HasSongs(LevelController::ins->currentWeek)) return;
  WatchAdOnce(*this, [this] { StartTryWeek(); }, "You skip ads! Finish ads to unlock character!");
}

void ModeSelectController::StartTryWeek() {
  StartWeek(true);
  const LevelController& session = *LevelController::ins;
  const char* event = session.gameMode == GameMode::StoryModeNoteUp ? "WeekSelect:NoteUpTryWeek:" : "WeekSelect:TryWeek:";
  GameAnalytics::SendDesignEvent(event + std::to_string(session.currentWeek));
}

void ModeSelectController::StartWeek(bool isTryWeek) {
  AudioManager2::Instance()->StopBGM();
  const LevelController& session = *LevelController::ins;
  const SongPtr song = session.GetWeekSong(session.currentWeek).front();
  Run(StartSongRoutine(song, session.gameMode, selectMode->currentDifficultMode, isTryWeek));
}

void ModeSelectController::OpenList(std::string scene) {
  if (isLoadingScene) return;
  LevelController::ins->gameDifficultMode = selectMode->currentDifficultMode;
  LoadScene(scene);
}

void ModeSelectController::Describe(Type<ModeSelectController>& type) {
  type.Base<SceneController>()
      .Field("selectMode", &ModeSelectController::selectMode)
      .Field("weekSelect", &ModeSelectController::weekSelect)
      .Field("gCharacterButton", &ModeSelectController::gCharacterButton)
      .Action("OnClickStoryMode", &ModeSelectController::OnClickStoryMode)
      .Action("OnClickStoryModeNoteUp", &ModeSelectController::OnClickStoryModeNoteUp)
      .Action("OnClickStartStoryMode", &ModeSelectController::OnClickStartStoryMode)
      .Action("OnClickTryWeekWithAds", &ModeSelectController::OnClickTryWeekWithAds)
      .Action("OpenList", &ModeSelectController::OpenList)
      .Action("OnClickFreePlay", &ModeSelectController::OnClickFreePlay)
      .Action("OnClickFreePlayTwoBoppel", &ModeSelectController::OnClickFreePlayTwoBoppel)
      .Action("OnClickFreePlayShottingGame", &ModeSelectController::OnClickFreePlayShottingGame)
      .Action("OnClickFreePlaySkipball", &ModeSelectController::OnClickFreePlaySkipball)
      .Action("OnClickCharacterTestMode", &ModeSelectController::OnClickCharacterTestMode)
      .Action("OnClickHome", &ModeSelectController::OnClickHome)
      .Action("OnChallengeMenuClicked", &ModeSelectController::OnChallengeMenuClicked)
      .Action("OnClickEvent", &ModeSelectController::OnClickEvent);
}
REGISTER_TYPE(ModeSelectController);

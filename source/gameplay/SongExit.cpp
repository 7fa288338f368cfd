#include "gameplay/SongExit.h"

#include "ads/AdsManager.h"
#include "audio/AudioManager2.h"
#include "core/AnalyticsEvents.h"
#include "engine/Engine.h"
#include "engine/base/Callback.h"
#include "engine/scene/Scenes.h"
#include "gameplay/LuckyItemManager.h"
#include "gameplay/Tally.h"
#include "hud/GameOverController.h"
#include "hud/GameUI.h"
#include "state/ActiveBoosts.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"
#include "travel/SceneController.h"
#include "ui/SceneLoading.h"

REGISTER_TYPE(SongExit);

static LevelController& Session() { return *LevelController::ins; }
static GameUI& Hud() { return *GameUI::ins; }
static const GameEventReporter& Reports() { return AnalyticsEvents::Instance().GameEvents; }

void SongExit::OnBtnNextClick() {
  if (Session().IsClearWeek())
    Hud().ShowWeekClearScreen();
  else
    NextLevel();
}

void SongExit::OnBtnClearWeekClick() {
  Session().ClearWeek();
  NextLevel();
}

void SongExit::NextLevel() {
  onLeave.Raise();
  Reports().OnProgressionComplete(PlayMode::ProgressionName(), Tally::ins->score);
  if (!PlayMode::Of(Session().gameMode).hasNextSong) return GoToHome();
  const SongPtr next = Session().NextSong();
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  if (!next) return GoToHome();
  if (Session().gameMode == GameMode::FreePlayNoteUp && !next->IsNoteUpUnlocked()) Session().ContinueInFreePlay();
  const GameMode mode = Session().gameMode;
  const Difficulty difficulty = Session().gameDifficultMode;
  SceneController& scene = SceneController::Of(*this);
  if (Session().IsStoryMode())
    Run(scene.StartNextStorySongRoutine(next, mode, difficulty, Session().isTryWeek));
  else
    Run(scene.StartSongRoutine(next, mode, difficulty, false));
}

void SongExit::PreviousLevel() {
  StartLoadNextLevel();
  onLeave.Raise();
  Session().AddScore(Tally::ins->score);
  if (Session().PreviousSong())
    Run(ReloadWithAdRoutine());
  else
    GoToHome();
}

void SongExit::ReplayLevel() {
  onLeave.Raise();
  if (Session().ReplaySong())
    Run(ReloadWithAdRoutine());
  else
    GoToHome();
}

void SongExit::PlayAgain() { Run(PlayAgainRoutine()); }

Routine SongExit::PlayAgainRoutine() {
  StartLoadNextLevel();
  co_await Seconds(GameOverController::CLOSING_TIME);
  ReplayLevel();
}

void SongExit::StartLoadNextLevel() {
  if (nextSceneLoad) return;
  nextSceneLoad = engine->scenes.Preload(LevelController::GetSceneGameName());
  nextSceneLoad->mayBegin = false;
}

void SongExit::AllowActiveScene() {
  if (nextSceneLoad) nextSceneLoad->mayBegin = true;
}

Routine SongExit::ReloadWithAdRoutine() {
  SceneLoading::Instance()->StartLoading();
  co_await Seconds(0.6);
  AudioManager2::Instance()->StopBGM();
  AdsManager::ShowAdsThen(true, Callback<>(this, &SongExit::NextLevelCorFinish));
}

// Lets the next song start. If the player tries again after losing, a panel offers a boost first, and the song starts when
// the panel is closed.
void SongExit::NextLevelCorFinish() {
  const Ref<SceneObject>& gameOver = Hud().gGameOver;
  auto* panel = gameOver ? gameOver->Get<GameOverController>() : nullptr;
  std::vector<BoostType> helpful;
  if (panel && panel->isReplayPress) {
    if (!ActiveBoosts::isHealthActive) helpful.push_back(BoostType::Health);
    if (!ActiveBoosts::isGhostTapActive && Session().HasGhostTappingItem()) helpful.push_back(BoostType::GhostTap);
    const bool canStarCome = LuckyItemManager::ins && Session().HasLuckyStarBoostItem();
    if (!ActiveBoosts::isLuckyStarActive && canStarCome) helpful.push_back(BoostType::LuckyStar);
  }
  if (helpful.empty()) return AllowActiveScene();
  SceneLoading::Instance()->EndLoading();
  panel->ShowBoostItemAutoUse(engine->random.Pick(helpful));
}

void SongExit::GoToHome() {
  const char* home = PlayMode::Of(Session().gameMode).home;
  const std::string scene = home ? home : Session().eventId;
  GoTo(engine->scenes.Exists(scene) ? scene : SceneNames::SCENE_HOME);
}

void SongExit::GoTo(const std::string& scene) {
  AudioManager2::Instance()->StopBGM();
  SceneLoading::Instance()->StartLoading();
  AdsManager::showBannerView(false);
  Run(GoToRoutine(scene));
}

Routine SongExit::GoToRoutine(std::string scene) {
  co_await Seconds(1);
  AdsManager::ShowAdsThen(true, [scene] { engine->scenes.Load(scene); });
}

void SongExit::Describe(Type<SongExit>& type) {
  type.Action("OnBtnNextClick", &SongExit::OnBtnNextClick)
      .Action("OnBtnClearWeekClick", &SongExit::OnBtnClearWeekClick)
      .Action("AllowActiveScene", &SongExit::AllowActiveScene)
      .Action("GoToHome", &SongExit::GoToHome);
}

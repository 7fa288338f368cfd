#include "hud/ZarboGameResult.h"

#include "ads/AppOpenAdsManager.h"
#include "engine/base/Locale.h"
#include "engine/ui/RichText.h"
#include "gameplay/GameController.h"
#include "hud/AdUnlock.h"
#include "hud/GameUI.h"
#include "hud/ReviewService.h"
#include "state/LevelController.h"
#include "state/SongPrice.h"

static constexpr int WORST_TOP_PERCENT = 90;  // whoever is further behind isn't told

static GameController& Game() { return *GameController::THIS; }
static bool MayLeave() { return Game().gameUI->MayLeave(); }

void ZarboGameResult::OnStart() {
  AskForReview();
  AppOpenAdsManager::Instance()->HoldBack();
  SetupButtons();
}

// Not in the week of the tutorial: whoever sings there has only just come.
void ZarboGameResult::AskForReview() {
  const LevelController& session = *LevelController::ins;
  if (session.GetWeekSong(session.GetCurrentSong()->week).front()->id == Song::TutorialId) return;
  Run(ReviewService::Instance().Requester().RequestReview());
}

// --- the report ------------------------------------------------------------------------------------------------------

Routine ZarboGameResult::UpdateInfo() {
  const LevelController& session = *LevelController::ins;
  const GameController& game = Game();
  const Song& song = *session.GetCurrentSong();
  const std::string lines[] = {
      fmt::format("{} - {} - {}", AsWritten(song.singer), AsWritten(song.songName), NameOf(session.gameDifficultMode)),
      ScoreLine(session.currentScore, session.eventId + (session.IsStoryMode() ? "mode-story" : song.id)),
      fmt::format("<color=#43FFED>Sick:{}</color> - <color=#44FF46>Good:{}</color> - Bad:{} - <color=#B3B3B3>Shit:{}</color>"
                  " - <color=#FF5F5F>Misses:{}</color> - Accuracy:{}%",
                  game.tally.perfectCount, game.tally.goodCount, game.tally.coolCount, game.tally.badCount, game.tally.missCount,
                  Locale::Decimal(game.tally.GetAccuracy(), 0, 2)),
      fmt::format("<color=#4BCEFF>Top {}% player</color>", game.tally.GetTopPercent())};
  const size_t count = game.tally.GetTopPercent() <= WORST_TOP_PERCENT ? 4 : 3;
  co_await Seconds(1);
  for (size_t i = 0; i < count; ++i) {
    AddLine(lines[i]);
    co_await Seconds(1);
  }
}

// --- the ways on -----------------------------------------------------------------------------------------------------

void ZarboGameResult::SetupButtons() {
  const auto isLocked = [](const SongPtr& song) { return SongPrice::IsSold() && song && !SongPrice::IsUnlocked(*song); };
  const auto offer = [](const SongPtr& song, bool locked, SceneObject& free, SceneObject& paid, Text& price) {
    free.SetActive(!locked);
    paid.SetActive(locked);
    if (locked) price.text = "x" + std::to_string(SongPrice::AdsRemaining(*song));
  };
  const SongPtr song = LevelController::ins->GetCurrentSong(), next = LevelController::ins->GetNextSong();
  offer(song, isLocked(song), *btnReplay, *btnUnlockAndReplay, *txtNumAdsRemainCurrentSong);
  offer(next, isLocked(next), *btnNext, *btnUnlockAndNext, *txtNumAdsRemainNextSong);
  btnHome->SetActive(SongPrice::IsSold());
  if (!SongPrice::IsSold()) btnReplay->Hide();
}

void ZarboGameResult::OnClickBtnHome() {
  if (MayLeave()) Game().GoToHome();
}

void ZarboGameResult::OnClickBtnNext() {
  if (MayLeave()) Game().OnBtnNextClick();
}

void ZarboGameResult::OnClickBtnReplay() {
  if (MayLeave()) Run(ReplayRoutine());
}

void ZarboGameResult::OnClickBtnUnlockAndNext() {
  WatchAdForSong(*this, LevelController::ins->GetNextSong(), [] {
    if (MayLeave()) Game().NextLevel();
  });
}

void ZarboGameResult::OnClickBtnUnlockAndReplay() {
  WatchAdForSong(*this, LevelController::ins->GetCurrentSong(), [this] {
    if (MayLeave()) Run(ReplayRoutine());
  });
}

Routine ZarboGameResult::ReplayRoutine() {
  Game().StartLoadNextLevel();
  co_await Seconds(1);
  Game().ReplayLevel();
}

void ZarboGameResult::Describe(Type<ZarboGameResult>& type) {
  type.Base<ResultPanel>()
      .Field("btnHome", &ZarboGameResult::btnHome)
      .Field("btnNext", &ZarboGameResult::btnNext)
      .Field("btnUnlockAndNext", &ZarboGameResult::btnUnlockAndNext)
      .Field("btnReplay", &ZarboGameResult::btnReplay)
      .Field("btnUnlockAndReplay", &ZarboGameResult::btnUnlockAndReplay)
      .Field("txtNumAdsRemainCurrentSong", &ZarboGameResult::txtNumAdsRemainCurrentSong)
      .Field("txtNumAdsRemainNextSong", &ZarboGameResult::txtNumAdsRemainNextSong)
      .Action("OnClickBtnHome", &ZarboGameResult::OnClickBtnHome)
      .Action("OnClickBtnNext", &ZarboGameResult::OnClickBtnNext)
      .Action("OnClickBtnUnlockAndNext", &ZarboGameResult::OnClickBtnUnlockAndNext)
      .Action("OnClickBtnReplay", &ZarboGameResult::OnClickBtnReplay)
      .Action("OnClickBtnUnlockAndReplay", &ZarboGameResult::OnClickBtnUnlockAndReplay);
}
REGISTER_TYPE(ZarboGameResult);

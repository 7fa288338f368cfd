#include "hud/ZarboGameResult.h"

#include <algorithm>

#include "ads/AdUnlock.h"
#include "ads/AppOpenAdsManager.h"
#include "engine/base/Locale.h"
#include "engine/motion/Tween.h"
#include "engine/ui/RichText.h"
#include "gameplay/SongExit.h"
#include "gameplay/Tally.h"
#include "hud/CurtainCall.h"
#include "hud/GameUI.h"
#include "hud/ReviewService.h"
#include "state/LevelController.h"
#include "state/SongPrice.h"
#include "ui/PictureNumber.h"

static constexpr float GROW_SECONDS = 0.25f;
static constexpr int WORST_TOP_PERCENT = 90;  // worse ranks aren't shown

static bool BeginToLeave() { return GameUI::ins->BeginToLeave(); }

void ZarboGameResult::OnStart() {
  ShowBannerAndAskForReview();
  AppOpenAdsManager::Instance()->DelayNextAd();
  SetupButtons();
}

// Doesn't ask for a review in the story week that begins with the tutorial, because players of that week have only just
// started.
void ZarboGameResult::ShowBannerAndAskForReview() {
  const LevelController& session = *LevelController::ins;
  const SongPtr first = session.GetWeekSong(session.GetCurrentSong()->week).front();
  if (banner) {
    banner->id = "result-" + first->singer;
    banner->Object().Show();
  }
  if (first->id == Song::TutorialId) return;
  Run(ReviewService::Instance().Requester().RequestReview());
}

// --- the results -----------------------------------------------------------------------------------------------------

void ResultRow::Clear() {
  number->text.clear();
  bar->Hide();
}

void ResultRow::Show(int count, float part) {
  number->text = std::to_string(count);
  if (count == 0) return;
  bar->Show();
  const glm::vec2 full = bar->Parent()->Extent();
  bar->rect->size = {full.y, full.y};  // starts as a dot, then grows
  TweenSize(*bar, {std::max(full.x * part, full.y), full.y}, GROW_SECONDS).SetEase(Ease::OUT_CUBIC);
}

void ZarboGameResult::ClearInfo() {
  ResultPanel::ClearInfo();
  for (const Ref<ResultRow>& row : rows) row->Clear();
}

// Shows everything within three seconds: first the score, then the number of hits for each rating, then the high score.
Routine ZarboGameResult::UpdateInfo() {
  const LevelController& session = *LevelController::ins;
  const Tally& tally = *Tally::ins;
  const Song& song = *session.GetCurrentSong();
  txtHeading->text =
      fmt::format("{} · {} · Accuracy:{}%", EscapeTags(song.songName), Locale::Upper(EnumToName(session.gameDifficultMode)),
                  Locale::FormatDecimal(tally.GetAccuracy(), 0, 2));
  curtainCall->Begin(tally.GetAccuracy(), song);
  score->CountUpTo(session.currentScore, COUNT_SECONDS);
  co_await Seconds(COUNT_SECONDS);

  const int counts[] = {tally.perfectCount, tally.goodCount, tally.coolCount, tally.badCount, tally.missCount};
  const auto longest = static_cast<float>(std::max(std::ranges::max(counts), 1));
  for (size_t i = 0; i < rows.size(); ++i) {
    rows[i]->Show(counts[i], static_cast<float>(counts[i]) / longest);
    co_await Seconds(GROW_SECONDS);
  }
  if (session.customSongData) co_return PlayLineSound();  // songs that the player has added have no high scores
  const int top = tally.GetTopPercent();
  ShowHighScore(session.currentScore, session.GetRecordKey(),
                top > WORST_TOP_PERCENT ? "" : fmt::format("  ·  Top {}% player", top));
}

// --- buttons ---------------------------------------------------------------------------------------------------------

void ZarboGameResult::SetupButtons() {
  const LevelController& session = *LevelController::ins;
  const auto isLocked = [](const SongPtr& song) {
    return SongPrice::ModeHasPrices() && song && LevelController::IsReleased(*song) && !SongPrice::IsUnlocked(*song);
  };
  const auto offer = [](const SongPtr& song, bool locked, SceneObject& free, SceneObject& paid, Text& price) {
    free.SetActive(!locked);
    paid.SetActive(locked);
    if (locked) price.text = "x" + std::to_string(SongPrice::AdsRemaining(*song));
  };
  const SongPtr song = session.GetCurrentSong(), next = session.GetNextSong();
  offer(song, isLocked(song), *btnReplay, *btnUnlockAndReplay, *txtNumAdsRemainCurrentSong);
  offer(next, isLocked(next), *btnNext, *btnUnlockAndNext, *txtNumAdsRemainNextSong);
  btnHome->SetActive(SongPrice::ModeHasPrices());
  if (!SongPrice::ModeHasPrices()) btnReplay->Hide();
}

void ZarboGameResult::OnClickBtnHome() {
  if (BeginToLeave()) SongExit::ins->GoToHome();
}

void ZarboGameResult::OnClickBtnNext() {
  if (BeginToLeave()) SongExit::ins->OnBtnNextClick();
}

void ZarboGameResult::OnClickBtnReplay() {
  if (BeginToLeave()) SongExit::ins->PlayAgain();
}

void ZarboGameResult::OnClickBtnUnlockAndNext() {
  WatchAdForSong(*this, LevelController::ins->GetNextSong(), [] {
    if (BeginToLeave()) SongExit::ins->NextLevel();
  });
}

void ZarboGameResult::OnClickBtnUnlockAndReplay() {
  WatchAdForSong(*this, LevelController::ins->GetCurrentSong(), [] {
    if (BeginToLeave()) SongExit::ins->PlayAgain();
  });
}

void ZarboGameResult::Describe(Type<ZarboGameResult>& type) {
  type.Base<ResultPanel>()
      .Field("rows", &ZarboGameResult::rows)
      .Field("btnHome", &ZarboGameResult::btnHome)
      .Field("btnNext", &ZarboGameResult::btnNext)
      .Field("btnUnlockAndNext", &ZarboGameResult::btnUnlockAndNext)
      .Field("btnReplay", &ZarboGameResult::btnReplay)
      .Field("btnUnlockAndReplay", &ZarboGameResult::btnUnlockAndReplay)
      .Field("txtNumAdsRemainCurrentSong", &ZarboGameResult::txtNumAdsRemainCurrentSong)
      .Field("txtNumAdsRemainNextSong", &ZarboGameResult::txtNumAdsRemainNextSong)
      .Field("banner", &ZarboGameResult::banner)
      .Action("OnClickBtnHome", &ZarboGameResult::OnClickBtnHome)
      .Action("OnClickBtnNext", &ZarboGameResult::OnClickBtnNext)
      .Action("OnClickBtnUnlockAndNext", &ZarboGameResult::OnClickBtnUnlockAndNext)
      .Action("OnClickBtnReplay", &ZarboGameResult::OnClickBtnReplay)
      .Action("OnClickBtnUnlockAndReplay", &ZarboGameResult::OnClickBtnUnlockAndReplay);
}
REGISTER_TYPE(ZarboGameResult);

void ResultRow::Describe(Type<ResultRow>& type) { type.Field("bar", &ResultRow::bar).Field("number", &ResultRow::number); }
REGISTER_TYPE(ResultRow);

#include "scenes/WeekSelect.h"

#include <algorithm>

#include "audio/AudioManager2.h"
#include "core/CommonExtensions.h"
#include "engine/base/Locale.h"
#include "engine/files/Resources.h"
#include "engine/motion/Tween.h"
#include "engine/ui/RichText.h"
#include "state/LevelController.h"
#include "ui/SceneLoading.h"

void WeekSelect::OnEnable() {
  LevelController& session = *LevelController::ins;
  session.currentWeek = std::min(LevelController::GetCurrentWeekUnlock(), session.GetMaxWeek());
  if (risingNotes) risingNotes->SetActive(session.gameMode == GameMode::StoryModeNoteUp);
  RefreshWeek();
  if (isLoaded) onOpen.Raise();
}

void WeekSelect::OnStart() {
  SceneLoading::Instance()->StartLoadingOverScreen();
  Run(LoadWeekSelect());
}

void WeekSelect::OnDisable() { AudioManager2::Instance()->StopBGM(); }

Routine WeekSelect::LoadWeekSelect() {
  const Songs songs = LevelController::ins->orderedSongs;  // the songs of all modes, because the mode can change later
  for (const SongPtr& song : songs) {
    if (song->week < std::ssize(weekItems) || !LevelController::IsReleased(*song)) continue;
    weekItems.resize(static_cast<size_t>(song->week));
    co_await LoadItem(song->weekId);
  }
  isLoaded = true;
  SceneLoading::Instance()->EndLoading();
  RefreshWeek();
  onOpen.Raise();
}

Routine WeekSelect::LoadItem(std::string weekId) {
  const SceneObject* found = co_await LoadLater<SceneObject>("weekselect/" + weekId);
  if (!found) found = co_await LoadLater<SceneObject>("weekselect/Default");
  auto* shown = found ? Instantiate(*found, tWeekItemHolder.get()).Get<WeekSelectItem>() : nullptr;
  if (!shown) {
    Log::Error("{}: the week {} has no template with a WeekSelectItem", Path(), weekId);
    weekItems.emplace_back();
    co_return;
  }
  WeekSelectItem& item = *shown;
  item.Object().Hide();
  weekItems.emplace_back(item);
  if (item.character && bPMTick) item.character->FollowBeat(bPMTick->onTick);
}

bool WeekSelect::RefreshWeek() {
  const LevelController& session = *LevelController::ins;
  const int week = session.currentWeek;
  const Songs songs = session.GetWeekSong(week);
  if (songs.empty()) return ShowBanner(week);
  if (bannerAds) bannerAds->Object().Hide();
  ShowItem(week);
  highScore->Object().Show();
  highScore->RefreshInfo(session.GetWeekRecordKey(week));
  currentWeek->text = Locale::Upper(songs.front()->singer);
  const bool isLocked = week > LevelController::GetCurrentWeekUnlock();
  gLockWeek->SetActive(isLocked);
  gStartGame->SetActive(!isLocked);
  return true;
}

void WeekSelect::ShowItem(int week) {
  for (size_t i = 0; i < weekItems.size(); ++i) {
    if (!weekItems[i]) continue;
    const bool isShown = static_cast<int>(i) == week;
    weekItems[i]->Object().SetActive(isShown);
    if (isShown) weekItems[i]->NameSongs(LevelController::ins->GetWeekSong(week));
  }
}

bool WeekSelect::ShowBanner(int week) {
  const LevelController& session = *LevelController::ins;
  const auto index = static_cast<size_t>(session.GetWeekBannerIndex());
  if (!bannerAds || week <= session.GetMaxWeekLocal() || index >= BannerAds::listWeekBanner.size()) return false;
  const BannerData& banner = BannerAds::listWeekBanner[index];
  Log::Info("Show banner {}", CommonExtensions::ToJson(banner));
  ShowItem(week);
  for (SceneObject* part : {&highScore->Object(), gLockWeek.get(), gStartGame.get()}) part->Hide();
  bannerAds->SetData(banner);
  bannerAds->Object().Show();
  currentWeek->text = EscapeTags(Locale::Upper(banner.week));
  return true;
}

// Goes to the next or previous week. After the last week comes the first. Skips weeks with nothing to show.
void WeekSelect::Step(int by) {
  LevelController& session = *LevelController::ins;
  const int count = session.GetMaxWeek() + 1;
  for (int tries = 0; tries < count; ++tries) {
    session.currentWeek = (session.currentWeek + by + count) % count;
    if (RefreshWeek()) return SlideIn(by);
  }
}

// Moves the new week to its place, from the side of the button that was pressed.
void WeekSelect::SlideIn(int side) {
  constexpr float WAY = 60, SECONDS = 0.2f;
  for (SceneObject* part : {tWeekItemHolder.get(), gLockWeek.get(), bannerAds ? &bannerAds->Object() : nullptr}) {
    if (!part) continue;
    part->position.x = WAY * static_cast<float>(side);
    TweenX(*part, 0, SECONDS);
  }
}

void WeekSelect::Describe(Type<WeekSelect>& type) {
  type.Field("highScore", &WeekSelect::highScore)
      .Field("currentWeek", &WeekSelect::currentWeek)
      .Field("gLockWeek", &WeekSelect::gLockWeek)
      .Field("gStartGame", &WeekSelect::gStartGame)
      .Field("risingNotes", &WeekSelect::risingNotes)
      .Field("bannerAds", &WeekSelect::bannerAds)
      .Field("tWeekItemHolder", &WeekSelect::tWeekItemHolder)
      .Field("bPMTick", &WeekSelect::bPMTick)
      .Field("onOpen", &WeekSelect::onOpen)
      .Action("NextWeek", &WeekSelect::NextWeek)
      .Action("PrevWeek", &WeekSelect::PrevWeek);
}
REGISTER_TYPE(WeekSelect);

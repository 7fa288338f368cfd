#include "songlist/FreePlayController.h"

#include "engine/motion/Tween.h"
#include "songlist/SongDiscAvatar.h"
#include "songlist/SongUI.h"
#include "state/LevelController.h"
#include "ui/SceneLoading.h"

static constexpr float GROW_SECONDS = 0.5f;

// Runs before the OnStart of the list and of the tabs, and sets the mode whose songs they show.
void FreePlayController::OnStart() {
  LevelController& session = *LevelController::ins;
  session.EnterList(gameMode);
  if (const SongPtr song = session.FindCurrentSong()) OnSongFromList(song);
  selectListSong(headerTabDefault);
  SceneLoading::Instance()->EndLoading();
}

void FreePlayController::selectListSong(int tab) {
  // These two tabs also need a search text or a week. Their songs are loaded by searchSong and LoadListSongWeek instead.
  const bool needsMore = tab == ListSongController::SEARCH_SONGS || tab == ListSongController::WEEK_SONGS;
  if (std::exchange(selectedTab, tab) != tab && !needsMore) listSongController->loadListSong(tab, true);
}

void FreePlayController::OnSongFromList(const SongPtr& song) {
  if (record) record->sprite = SongDiscAvatar::ins->getAvatar(song->id);
  for (SongUI* row : Object().AllBelow<SongUI>()) row->ShowChosen(row->song == song);
}

void FreePlayController::checkAndShowUnlockSong() {
  Log::Info("unlockSongID :: {}", unlockSongID);
  if (unlockSongID.empty()) {
    if (unlockSongList.empty()) return;
    unlockSongID = unlockSongList.front();
    unlockSongList.erase(unlockSongList.begin());
  }
  const SongPtr song = LevelController::ins->GetSong(unlockSongID);
  if (!song) return unlockSongID.clear();
  unlockSongUI->updateInfo(song);
  unlockSongScreen->Show();
  unlockSongScreen->scale = glm::vec3(0);
  TweenScale(*unlockSongScreen, glm::vec3(1), GROW_SECONDS);
}

void FreePlayController::hideUnlockSongScreen() {
  unlockSongScreen->Hide();
  unlockSongID.clear();
  checkAndShowUnlockSong();
}

void FreePlayController::Describe(Type<FreePlayController>& type) {
  type.Base<SceneController>()
      .Field("gameMode", &FreePlayController::gameMode)
      .Field("headerTabDefault", &FreePlayController::headerTabDefault)
      .Field("listSongController", &FreePlayController::listSongController)
      .Field("record", &FreePlayController::record)
      .Field("unlockSongScreen", &FreePlayController::unlockSongScreen)
      .Field("unlockSongUI", &FreePlayController::unlockSongUI)
      .Field("unlockSongList", &FreePlayController::unlockSongList)
      .Action("selectListSong", &FreePlayController::selectListSong)
      .Action("checkAndShowUnlockSong", &FreePlayController::checkAndShowUnlockSong)
      .Action("hideUnlockSongScreen", &FreePlayController::hideUnlockSongScreen)
      .Action("OnBackButtonClick", &FreePlayController::OnBackButtonClick);
}
REGISTER_TYPE(FreePlayController);

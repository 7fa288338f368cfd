#include "songlist/ListSongController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/files/Preferences.h"
#include "songlist/SongUI.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/SongPrice.h"
#include "tuning/GameConstants.h"
#include "ui/ToastManager.h"

static constexpr float SONG_HEIGHT = 300, NOTICE_HEIGHT = 120;
static constexpr int ROWS_BEFORE_LOCKED = 2;
static constexpr const char* RECENTLY_ADDED = "recent_add_new_songs";

static LevelController& Session() { return *LevelController::ins; }

void ListSongController::OnStart() {
  for (const SongPtr& song : Session().listSong)
    if (song->songNameUnicode.empty()) song->BuildSearchNames();
  GameStatic::onSongUnlocked.Add(this, &ListSongController::reload);
  scroller->onScroll.added.Add(this, &ListSongController::OnScrollRect);
  if (verticalSlider) verticalSlider->onChange.added.Add(this, &ListSongController::OnVerticalSlide);
}

// --- which songs -----------------------------------------------------------------------------------------------------

void ListSongController::loadListSong(int tab, bool scrollToFirstLocked) {
  SaveScrollPosition();
  if (tab == SEARCH_SONGS && searchInputField->text.empty()) tab = currentTab;
  const bool isSearch = tab == SEARCH_SONGS, isFirst = currentTab == 0;
  if (!isSearch) {
    currentTab = tab;
    if (searchInputField) searchInputField->text.clear();
  }
  shownTab = tab;
  shownMode = Session().gameMode;
  listSongs = FindSongs(tab);
  noticeRowIndex = -1;
  if (tab == ALL_SONGS) AddNotice();
  if (informText) informText->SetActive(isSearch && listSongs.empty());
  scroller->source = this;
  scroller->Reload();
  scroller->JumpTo(FindStart(scrollToFirstLocked && !isFirst));
  OnScrollRect();
  if (verticalSlider) verticalSlider->Object().SetActive(scroller->content->Extent().y > scroller->Object().Extent().y);
}

void ListSongController::LoadListSongWeek(int week) {
  selectedWeek = week;
  loadListSong(WEEK_SONGS, true);
}

void ListSongController::unlockAllSong() {
  if (!Session().songData) return Log::Error("Song Data is null");
  for (const SongPtr& song : Session().listSong) GameStatic::setSongStatus(LevelController::GetSongIdKey(song->id), 1);
  loadListSong(ALL_SONGS, true);
}

static bool IsReleased(const SongPtr& song) { return LevelController::IsReleased(*song); }

static Songs NewSongs() {
  Songs songs;
  const SongData& catalogue = *Session().songData;
  for (const std::string& id : catalogue.listNewSongsID)
    if (const auto song = std::ranges::find(catalogue.listSong, id, &Song::id); song != catalogue.listSong.end())
      songs.push_back(*song);
  return songs;
}

Songs ListSongController::FindSongs(int tab) const {
  Songs songs = Session().listSong;
  switch (tab) {
    case ALL_SONGS:
      std::erase_if(songs, [](const SongPtr& song) { return !IsReleased(song); });
      return songs;
    case FAVOURITE_SONGS:
      std::erase_if(songs, [](const SongPtr& song) { return !IsReleased(song) || !GameStatic::isFavoriteSong(song->id); });
      return songs;
    case SEARCH_SONGS:
      return SearchSongs(songs, searchInputField->text);
    case YOUTUBE_SONGS:  // this tab is always empty; its toast is Vietnamese for "These songs need the network !!!"
      ToastManager::Instance()->showToast("Cần mạng để chơi bài hát trong khu vực này !!!");
      return {};
    case NEWS_SONGS:
      return NewSongs();
    case WEEK_SONGS:
      return Session().GetWeekSong(selectedWeek);
    default:
      return {};
  }
}

// Adds a notice that songs can also be unlocked in the story. It is placed above the first locked song. For this purpose, a
// song doesn't count as locked once the player has watched DEFAULT_ADS_TO_UNLOCK advertisements for it.
void ListSongController::AddNotice() {
  if (GameConstants::UNLOCK_SONG_IN_STORY <= 0) return;
  const auto isOffered = [](const SongPtr& song) {
    const int watched = GameStatic::getNumberAdsOfSong(LevelController::GetSongIdKey(song->id));
    return !SongPrice::IsUnlocked(*song) && watched < GameConstants::DEFAULT_ADS_TO_UNLOCK;
  };
  const auto first = std::ranges::find_if(listSongs, isOffered);
  if (first == listSongs.begin() || first == listSongs.end()) return;
  noticeRowIndex = static_cast<int>(first - listSongs.begin());
  listSongs.insert(first, nullptr);
}

// --- scrolling -------------------------------------------------------------------------------------------------------

void ListSongController::SaveScrollPosition() {
  if (shownTab == ALL_SONGS && LevelController::ins) Session().savedStartIndex[shownMode] = scroller->FirstVisible();
}

int ListSongController::FindStart(bool scrollToFirstLocked) const {
  const bool hasNewSongs = engine->preferences.GetInt(RECENTLY_ADDED) == 1;
  if (hasNewSongs) engine->preferences.Delete(RECENTLY_ADDED);
  if (shownTab != ALL_SONGS) return 0;
  if (hasNewSongs) {
    ToastManager::Instance()->showToast("New songs update!!!");
    return 0;
  }
  const auto left = Session().savedStartIndex.find(shownMode);
  if (!scrollToFirstLocked && left != Session().savedStartIndex.end()) return left->second;
  return std::max(GameStatic::getFirstSongLock() - ROWS_BEFORE_LOCKED, 0);
}

void ListSongController::OnScrollRect() {
  if (verticalSlider) verticalSlider->SetWithoutCallback(scroller->Position().y);
}
void ListSongController::OnVerticalSlide() { scroller->SetPosition({0, verticalSlider->value}); }

// --- the rows --------------------------------------------------------------------------------------------------------

float ListSongController::GetCellViewSize(const RowList&, int dataIndex) const {
  return dataIndex == noticeRowIndex ? NOTICE_HEIGHT : SONG_HEIGHT;
}

void ListSongController::GetCellView(RowList& list, int dataIndex) {
  if (dataIndex == noticeRowIndex) {
    list.TakeRow(*textNoticeSongPrefab);
    return;
  }
  const bool isBehindNotice = noticeRowIndex >= 0 && dataIndex > noticeRowIndex;
  const int number = isBehindNotice ? dataIndex : dataIndex + 1;
  list.TakeRow(*songPrefab).SetInfo(std::to_string(number), listSongs.at(static_cast<size_t>(dataIndex)));
}

void ListSongController::Describe(Type<ListSongController>& type) {
  type.Field("scroller", &ListSongController::scroller)
      .Field("songPrefab", &ListSongController::songPrefab)
      .Field("textNoticeSongPrefab", &ListSongController::textNoticeSongPrefab)
      .Field("verticalSlider", &ListSongController::verticalSlider)
      .Field("searchInputField", &ListSongController::searchInputField)
      .Field("informText", &ListSongController::informText)
      .Action("searchSong", &ListSongController::searchSong);
}
REGISTER_TYPE(ListSongController);

#pragma once

#include "core/GameMode.h"
#include "engine/ui/RowList.h"
#include "engine/ui/TextField.h"
#include "songs/SongData.h"

class SongUI;

// The list of a mode's songs: decides which songs are shown, in which order, and how far the list is scrolled when it opens.
// Each time a tab is shown, its songs come from LevelController, so that they always belong to the current mode.
class ListSongController : public Component, public RowSource {
 public:
  static constexpr int ALL_SONGS = 1, FAVOURITE_SONGS = 2, SEARCH_SONGS = 3, YOUTUBE_SONGS = 4, NEWS_SONGS = 5,
                       WEEK_SONGS = 6;

  Ref<RowList> scroller;
  Ref<SongUI> songPrefab;
  Ref<SceneObject> textNoticeSongPrefab;  // template for the notice above the first locked song
  Ref<Slider> verticalSlider;             // the scroll bar
  Ref<TextField> searchInputField;
  Ref<SceneObject> informText;  // shown when a search finds nothing

  Songs listSongs;          // the song of each row; null for the row that shows textNoticeSongPrefab
  int noticeRowIndex = -1;  // index of the row that shows textNoticeSongPrefab; -1: none
  int currentTab = 0;       // the latest tab that wasn't a search; 0: none yet
  int selectedWeek = -1;

  // Shows the songs of a tab. Most lists open at the top, but the list of all songs opens where the player left it, or at
  // the first locked song.
  void loadListSong(int tab, bool scrollToFirstLocked);
  void LoadListSongWeek(int week);
  void ReloadTab() { loadListSong(currentTab, true); }
  void reload() { scroller->Reload(); }  // fills the rows again with the same songs
  void unlockAllSong();                  // for developers
  void searchSong() { loadListSong(SEARCH_SONGS, false); }

  int GetNumberOfCells(const RowList&) const override { return static_cast<int>(listSongs.size()); }
  float GetCellViewSize(const RowList&, int dataIndex) const override;
  void GetCellView(RowList& list, int dataIndex) override;

  void OnStart() override;
  void OnDisable() override { SaveScrollPosition(); }
  static void Describe(Type<ListSongController>& type);

 private:
  Songs FindSongs(int tab) const;
  void AddNotice();
  void SaveScrollPosition();
  int FindStart(bool scrollToFirstLocked) const;
  void OnScrollRect();
  void OnVerticalSlide();

  int shownTab = 0;
  GameMode shownMode{};
};

#pragma once

#include "core/GameMode.h"
#include "engine/ui/RowList.h"
#include "engine/ui/TextField.h"
#include "songs/SongData.h"

class SongUI;

// The list of a mode's songs: which of them are shown, in which order, and where it stands when it opens. It takes them from
// the session each time, so nothing here can be older than the mode.
class ListSongController : public Component, public RowSource {
 public:
  static constexpr int ALL_SONGS = 1, FAVOURITE_SONGS = 2, SEARCH_SONGS = 3, YOUTUBE_SONGS = 4, NEWS_SONGS = 5,
                       WEEK_SONGS = 6;

  Ref<RowList> scroller;
  Ref<SongUI> songPrefab;
  Ref<SceneObject> textNoticeSongPrefab;  // stands before the first song that the story has not reached
  Ref<Slider> verticalSlider;             // follows the list, and moves it
  Ref<TextField> searchInputField;
  Ref<SceneObject> informText;  // nothing was found

  Songs listSongs;          // one for each row; none where the notice stands
  int noticeRowIndex = -1;  // no notice
  int currentTab = 0;       // the latest but for searches; 0: nothing has been shown yet
  int selectedWeek = -1;

  // ALL_SONGS opens at the first locked song, or where it was left.
  void loadListSong(int tab, bool scrollToFirstLocked);
  void LoadListSongWeek(int week);
  void ReloadTab() { loadListSong(currentTab, true); }
  void reload() { scroller->Reload(); }  // the same songs, filled anew
  void unlockAllSong();                  // for developers
  void searchSong() { loadListSong(SEARCH_SONGS, false); }

  int GetNumberOfCells(const RowList&) const override { return static_cast<int>(listSongs.size()); }
  float GetCellViewSize(const RowList&, int dataIndex) const override;
  void GetCellView(RowList& list, int dataIndex) override;

  void OnStart() override;
  void OnDisable() override { KeepPlace(); }
  static void Describe(Type<ListSongController>& type);

 private:
  Songs FindSongs(int tab) const;
  void AddNotice();
  void KeepPlace();
  int FindStart(bool scrollToFirstLocked) const;
  void OnScrollRect();
  void OnVerticalSlide();

  int shownTab = 0;
  GameMode shownMode{};
};

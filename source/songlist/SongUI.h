#pragma once

#include "engine/ui/Text.h"
#include "scenes/HighScore.h"
#include "scenes/SelectMode.h"
#include "songlist/SelectGameNoteDirection.h"
#include "songlist/SwapCharacterSelect.h"
#include "travel/SceneController.h"

// A song's row in a list: whether the song is unlocked or what it costs, its best score, and the options for playing it.
//
// All modes use this class, but their templates may lack some of the parts. Lists reuse their rows for other songs, so a
// callback that runs later must remember the song, not the row.
class SongUI : public Component {
 public:
  Ref<Text> indexTxt, songNameTxt, singerTxt;
  Ref<Image> avatar;  // the picture on the song's vinyl record
  std::vector<Ref<SceneObject>> Stars;
  Ref<TabHeader> favoriteStar;
  Ref<HighScore> highScore;

  Ref<SceneObject> chosen;                  // marks the song that was chosen most recently
  Ref<SceneObject> unlockGroup;             // shown if the song is unlocked
  Ref<SceneObject> tabHeader;               // shown if the song is unlocked
  Ref<SceneObject> unlockButton, iconLock;  // shown if the song is locked
  Ref<Text> numAdsRemainText;               // "x2": advertisements left to watch
  Ref<Text> numVoteTxt, rankText;           // at most one of the two is shown
  Ref<Image> mainBackground;
  std::vector<Color> backgroundColor;  // two colours: for locked songs and for unlocked ones

  Ref<SelectMode> selectMode;
  Ref<SwapCharacterSelect> swapCharacterSelect;
  Ref<SelectGameNoteDirection> selectGameNoteDirection;

  SongPtr song;

  void SetInfo(const std::string& number, const SongPtr& newSong);
  void updateInfo(const SongPtr& newSong);  // sets only name, singer and picture
  void UpdateLockState();                   // call this when the price may have changed
  void ShowChosen(bool isChosen);
  void SetVoteNumber(int votes);  // shows the number of votes in place of the rank

  void Play();
  void viewAdsToUnlock();  // starts the song after one advertisement, even if unlocking it for good takes several
  void toggleLikeSong();

  void OnStart() override;  // logs and hides a row without a song
  void OnEnable() override;
  static void Describe(Type<SongUI>& type);

 private:
  void SetLockState(bool isUnlocked, int adsRemaining);
  void ShowStars();
  void InitPickers();
  SongRowOptions Options() const;
};

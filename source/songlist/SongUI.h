#pragma once

#include "engine/ui/Text.h"
#include "scenes/HighScore.h"
#include "scenes/SelectMode.h"
#include "songlist/SelectGameNoteDirection.h"
#include "songlist/SwapCharacterSelect.h"
#include "travel/SceneController.h"

// A song in a list: whether it is open or what it costs, its record, and what can be set before it starts.
//
// All modes have this one. Their table says under which names they sell and score their songs; a template leaves out what
// its mode has no use for. Lists fill a row again and again, so whatever takes time keeps the song and not the row.
class SongUI : public Component {
 public:
  Ref<Text> indexTxt, songNameTxt, singerTxt;
  Ref<Image> avatar;  // its disc
  std::vector<Ref<SceneObject>> Stars;
  Ref<TabHeader> favoriteStar;
  Ref<HighScore> highScore;

  Ref<SceneObject> chosen;                  // seen while its record lies on the turntable
  Ref<SceneObject> unlockGroup;             // seen while it is open
  Ref<SceneObject> tabHeader;               // the same
  Ref<SceneObject> unlockButton, iconLock;  // seen while it is not
  Ref<Text> numAdsRemainText;               // "x2"
  Ref<Text> numVoteTxt, rankText;           // one of the two, in a list that has them
  Ref<Image> mainBackground;
  std::vector<Color> backgroundColor;  // locked, open

  Ref<SelectMode> selectMode;
  Ref<SwapCharacterSelect> swapCharacterSelect;
  Ref<SelectGameNoteDirection> selectGameNoteDirection;

  SongPtr song;

  void SetInfo(const std::string& number, const SongPtr& newSong);
  void updateInfo(const SongPtr& newSong);  // only who it is
  void UpdateLockState();                   // what it costs may have changed
  void ShowChosen(bool isChosen);
  void SetVoteNumber(int votes);  // in place of its rank

  void Play();
  void viewAdsToUnlock();  // each advertisement buys one play as well
  void toggleLikeSong();

  void OnStart() override;  // a row that nothing has filled is named in the log and hidden
  void OnEnable() override;
  static void Describe(Type<SongUI>& type);

 private:
  void SetLockState(bool isUnlocked, int adsRemaining);
  void ShowStars();
  void InitPickers();
  RowChoices Choices() const;
};

#include "songlist/SongUI.h"

#include "ads/AdUnlock.h"
#include "songlist/ListSongController.h"
#include "songlist/SongDiscAvatar.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"
#include "tuning/GameConstants.h"

static const PlayMode& Mode() { return PlayMode::Of(LevelController::ins->gameMode); }

static void ShowIf(const Ref<SceneObject>& part, bool isShown) {
  if (part) part->SetActive(isShown);
}

void SongUI::SetInfo(const std::string& number, const SongPtr& newSong) {
  updateInfo(newSong);
  if (indexTxt) indexTxt->text = number;
  if (favoriteStar) favoriteStar->setActive(GameStatic::isFavoriteSong(song->id));
  if (highScore) highScore->RefreshInfo(Mode().scorePrefix + song->id);
  ShowStars();
  ShowChosen(song == LevelController::ins->FindCurrentSong());
  UpdateLockState();
  InitPickers();
}

void SongUI::updateInfo(const SongPtr& newSong) {
  song = newSong;
  songNameTxt->text = song->songName;
  if (singerTxt) singerTxt->text = song->singer;
  if (avatar && SongDiscAvatar::ins) avatar->sprite = SongDiscAvatar::ins->getAvatar(song->id);
}

// Lists fill their rows right after creating them, so a row without a song is an error.
void SongUI::OnStart() {
  if (song) return;
  Log::Error("Song :: {} undefined!!!", Path());
  Object().Hide();
}

void SongUI::OnEnable() {
  if (song) ShowStars();
}

void SongUI::ShowStars() {
  const auto count = static_cast<size_t>(GameStatic::getHighScoreStar(song->id));
  for (size_t i = 0; i < Stars.size(); ++i) Stars[i]->SetActive(i < count);
}

void SongUI::ShowChosen(bool isChosen) { ShowIf(chosen, isChosen); }

// Shows the number of votes in Vietnamese: "12 Yêu cầu" means "12 requests".
void SongUI::SetVoteNumber(int votes) {
  numVoteTxt->Object().Show();
  rankText->Object().Hide();
  numVoteTxt->text = std::to_string(votes) + " Yêu cầu";
}

void SongUI::UpdateLockState() { SetLockState(SongPrice::IsUnlocked(*song), SongPrice::AdsRemaining(*song)); }

void SongUI::SetLockState(bool isUnlocked, int adsRemaining) {
  if (!isUnlocked) numAdsRemainText->text = "x" + std::to_string(adsRemaining);
  unlockGroup->SetActive(isUnlocked);
  unlockButton->SetActive(!isUnlocked);
  ShowIf(tabHeader, isUnlocked);
  ShowIf(iconLock, !isUnlocked);
  if (favoriteStar) favoriteStar->Object().SetActive(isUnlocked);
  if (mainBackground) mainBackground->color = backgroundColor.at(isUnlocked);
}

// --- options and buttons ---------------------------------------------------------------------------------------------

void SongUI::InitPickers() {
  if (selectMode) selectMode->Reset();
  if (swapCharacterSelect) swapCharacterSelect->Init(song);
  if (selectGameNoteDirection) selectGameNoteDirection->Init(song);
}

// Returns the options that are set in this row. If the row has no control for the difficulty, the current difficulty is
// used.
SongRowOptions SongUI::Options() const {
  SongRowOptions options{.difficulty = LevelController::ins->gameDifficultMode};
  if (selectMode) options.difficulty = selectMode->currentDifficultMode;
  if (swapCharacterSelect) options.isSwapCharacter = swapCharacterSelect->isSwapCharacter;
  if (selectGameNoteDirection) options.noteDirection = selectGameNoteDirection->noteDirection;
  return options;
}

void SongUI::Play() { SceneController::Of(*this).StartSongFromList(song, Options()); }

void SongUI::viewAdsToUnlock() {
  SceneController& screen = SceneController::Of(*this);
  const SongOffer offer = SongPrice::GetOffer(song);
  const auto play = [&screen, pressed = song, options = Options()] {
    // Updates all rows, because other songs can become more expensive when a song is unlocked.
    for (SongUI* row : screen.Object().AllBelow<SongUI>()) row->UpdateLockState();
    screen.StartSongFromList(pressed, options);
  };
  if (!GameConstants::IS_TEST_MODE)
    WatchAdForSong(screen, offer, Mode().adEvent + Mode().adSubject(song->id), play);
  else if (!SongPrice::CountWatchedAd(offer))
    play();
  else if (auto* list = screen.Object().GetBelow<ListSongController>())
    list->ReloadTab();
}

void SongUI::toggleLikeSong() {
  const bool isFavorite = !GameStatic::isFavoriteSong(song->id);
  GameStatic::setFavoriteSong(song->id, isFavorite);
  favoriteStar->setActive(isFavorite);
}

void SongUI::Describe(Type<SongUI>& type) {
  type.Field("indexTxt", &SongUI::indexTxt)
      .Field("songNameTxt", &SongUI::songNameTxt)
      .Field("singerTxt", &SongUI::singerTxt)
      .Field("avatar", &SongUI::avatar)
      .Field("Stars", &SongUI::Stars)
      .Field("favoriteStar", &SongUI::favoriteStar)
      .Field("highScore", &SongUI::highScore)
      .Field("chosen", &SongUI::chosen)
      .Field("unlockGroup", &SongUI::unlockGroup)
      .Field("tabHeader", &SongUI::tabHeader)
      .Field("unlockButton", &SongUI::unlockButton)
      .Field("iconLock", &SongUI::iconLock)
      .Field("numAdsRemainText", &SongUI::numAdsRemainText)
      .Field("numVoteTxt", &SongUI::numVoteTxt)
      .Field("rankText", &SongUI::rankText)
      .Field("mainBackground", &SongUI::mainBackground)
      .Field("backgroundColor", &SongUI::backgroundColor)
      .Field("selectMode", &SongUI::selectMode)
      .Field("swapCharacterSelect", &SongUI::swapCharacterSelect)
      .Field("selectGameNoteDirection", &SongUI::selectGameNoteDirection)
      .Action("Play", &SongUI::Play)
      .Action("viewAdsToUnlock", &SongUI::viewAdsToUnlock)
      .Action("toggleLikeSong", &SongUI::toggleLikeSong);
}
REGISTER_TYPE(SongUI);

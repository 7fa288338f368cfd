#include "hud/GameOverController.h"

#include "ads/AdUnlock.h"
#include "audio/AudioManager2.h"
#include "engine/ui/RichText.h"
#include "gameplay/SongExit.h"
#include "hud/GameUI.h"
#include "stage/MapData.h"
#include "state/LevelController.h"
#include "state/SongPrice.h"
#include "ui/SceneLoading.h"

static constexpr std::string_view SONG = "{song}";  // placeholder in an offer's text

void GameOverController::OnEnable() {
  if (!MapData::ins || !MapData::ins->animCustomGameOver) return;
  for (const auto& object : listGameOverObject) object->Hide();
}

void GameOverController::OnStart() {
  const Song& song = *LevelController::ins->GetCurrentSong();
  const bool isLocked = SongPrice::ModeHasPrices() && !SongPrice::IsUnlocked(song);
  btnReplay->SetActive(!isLocked);
  btnUnlockAndReplay->SetActive(isLocked);
  txtNumAdsRemain->text = "x" + std::to_string(SongPrice::AdsRemaining(song));
  const SongPtr first = LevelController::ins->GetReplaySong();
  if (txtStart) txtStart->text = first && first->id != song.id ? "from " + EscapeTags(first->songName) : "";
}

void GameOverController::OnBtnReplayClick() {
  if (GameUI::ins->BeginToLeave()) Replay();
}

// Lets the player try again after an advertisement, even if the song itself stays locked.
void GameOverController::OnClickBtnUnlockAndReplay() {
  WatchAdForSong(*this, LevelController::ins->GetCurrentSong(), [this] { OnBtnReplayClick(); });
}

void GameOverController::Replay() {
  isReplayPress = true;
  PlayClosing();
  SongExit::ins->PlayAgain();
}

void GameOverController::PlayClosing() {
  AudioManager2::Instance()->StopBGM();
  AudioManager2::Instance()->PlaySFX("gameOverEnd");
  animator->SetTrigger("Confirm");
}

void GameOverController::ShowBoostItemAutoUse(BoostType type) {
  const char* offer = type == BoostType::Health      ? "ItemBoostUseAuto"
                      : type == BoostType::GhostTap  ? "ItemGhostTappingBoostUseAuto"
                      : type == BoostType::LuckyStar ? "ItemLuckyStarBoostUseAuto"
                                                     : nullptr;
  if (!offer) return;
  SceneObject& panel = *Ref(Object().Child(offer));
  const LevelController& session = *LevelController::ins;
  const SongPtr helped = session.CanBeLost() ? session.GetCurrentSong() : session.GetNextSong();
  const std::string song = EscapeTags(helped->songName);  // the song in which the boost will be used
  for (Text* words : panel.AllBelow<Text>(SceneObject::Search::ALL))
    if (const size_t place = words->text.find(SONG); place != std::string::npos)
      words->text.replace(place, SONG.size(), song);
  // If the stage has its own game-over animation, PlayClosing hasn't closed this panel.
  Object().Child("Panel")->Hide();
  panel.Show();
}

void GameOverController::CloseBoostOffer() {
  SceneLoading::Instance()->StartLoading();
  SongExit::ins->AllowActiveScene();
}

void GameOverController::Describe(Type<GameOverController>& type) {
  type.Field("listGameOverObject", &GameOverController::listGameOverObject)
      .Field("animator", &GameOverController::animator)
      .Field("btnReplay", &GameOverController::btnReplay)
      .Field("btnUnlockAndReplay", &GameOverController::btnUnlockAndReplay)
      .Field("txtNumAdsRemain", &GameOverController::txtNumAdsRemain)
      .Field("txtStart", &GameOverController::txtStart)
      .Action("CloseBoostOffer", &GameOverController::CloseBoostOffer)
      .Action("OnBtnReplayClick", &GameOverController::OnBtnReplayClick)
      .Action("OnClickBtnUnlockAndReplay", &GameOverController::OnClickBtnUnlockAndReplay);
}
REGISTER_TYPE(GameOverController);

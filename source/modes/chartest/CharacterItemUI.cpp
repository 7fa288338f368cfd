#include "modes/chartest/CharacterItemUI.h"

#include "ads/AdsManager.h"
#include "engine/base/Callback.h"
#include "modes/chartest/CharacterDetailUI.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/PlayerStats.h"
#include "ui/ToastManager.h"

REGISTER_TYPE(CharacterItemUI);

const CharacterData& CharacterItemUI::Data() const {
  return LevelController::ins->characterConfig->characterData.at(static_cast<size_t>(id));
}

SceneObject* CharacterItemUI::SetInfo(int index) {
  id = index;
  const std::string boat = "Looks/" + Data().characterID + "/Seat";
  SceneObject* seat = btnDetail->Child(boat);
  if (!seat || !Data().characterTemplate) {
    Log::Error("{} is left out: there is no {}", Data().characterID, seat ? "characterTemplate" : boat);
    return nullptr;
  }
  for (const Ref<SceneObject>& all : looks)
    for (const auto& look : all->Children())
      if (look->name != Data().characterID) look->Destroy();
  ShowLock();
  ShowChosen();
  return &Instantiate(*Data().characterTemplate, seat);
}

void CharacterItemUI::ShowLock() {
  const bool isUnlocked = PlayerStats::IsCharacterUnlocked(Data().characterID);
  iconLock->SetActive(!isUnlocked);
  btnDetail->SetActive(isUnlocked);
}

void CharacterItemUI::ShowChosen() { chosen->SetActive(id == LevelController::ins->currentCharacterIndex); }

// A free function, so that a watched advertisement unlocks the singer even if this screen has closed by then.
static void Unlock(const CharacterData& character) {
  PlayerStats::SetCharacterUnlocked(character.characterID, 1);
  if (character.songIds.empty()) return;
  GameStatic::UnlockSong(GameStatic::MakeKeyForCharacterTestMode(character.songIds.front(), character.characterID));
}

void CharacterItemUI::UnlockCharacter() {
  const auto noReward = [] { ToastManager::Instance()->showToast("There is an error happened, please try again!"); };
  const auto reward = [character = Data(), show = Callback<>(this, &CharacterItemUI::ShowLock)] {
    Unlock(character);
    show();
  };
  AdsManager::ShowRewardedAd(reward, noReward, noReward, true);
}

void CharacterItemUI::ShowCharacterDetail() {
  LevelController::ins->currentCharacterIndex = id;
  for (CharacterItemUI* item : Object().Parent()->AllBelow<CharacterItemUI>()) item->ShowChosen();
  CharacterDetailUI::ins->Show(id, Data());
}

void CharacterItemUI::Describe(Type<CharacterItemUI>& type) {
  type.Field("looks", &CharacterItemUI::looks)
      .Field("iconLock", &CharacterItemUI::iconLock)
      .Field("btnDetail", &CharacterItemUI::btnDetail)
      .Field("chosen", &CharacterItemUI::chosen)
      .Action("UnlockCharacter", &CharacterItemUI::UnlockCharacter)
      .Action("ShowCharacterDetail", &CharacterItemUI::ShowCharacterDetail);
}

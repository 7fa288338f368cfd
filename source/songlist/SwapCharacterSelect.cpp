#include "songlist/SwapCharacterSelect.h"

#include "core/DisplayUtils.h"

SwapCharacterSelect::SwapCharacterSelect()
    : SongVariantSwitch({&Song::IsUnlockChar2, &Song::UnlockChar2,
                         "SwapCharacter:Unlock:", "You skip ads! Finish ads to unlock character!"}) {}

void SwapCharacterSelect::Init(const SongPtr& newSong) {
  DisplayUtils::ShowIcon(*char1Image, newSong->myCharacterIcon);
  DisplayUtils::ShowIcon(*char2Image, newSong->opCharacterIcon);
  Fill(newSong, false);
}

void SwapCharacterSelect::Show(bool isSecond, bool isLocked) {
  isSwapCharacter = isSecond;
  gSelect1->SetActive(!isSecond);
  gSelect2->SetActive(isSecond);
  gLockChar2->SetActive(isLocked);
}

void SwapCharacterSelect::Describe(Type<SwapCharacterSelect>& type) {
  type.Field("char1Image", &SwapCharacterSelect::char1Image)
      .Field("char2Image", &SwapCharacterSelect::char2Image)
      .Field("gSelect1", &SwapCharacterSelect::gSelect1)
      .Field("gSelect2", &SwapCharacterSelect::gSelect2)
      .Field("gLockChar2", &SwapCharacterSelect::gLockChar2)
      .Action("SelectChar1", &SwapCharacterSelect::SelectFirst)
      .Action("SelectChar2", &SwapCharacterSelect::SelectSecond)
      .Action("SwapCharacter", &SwapCharacterSelect::Swap);
}
REGISTER_TYPE(SwapCharacterSelect);

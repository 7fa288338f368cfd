#include "songlist/SelectGameNoteDirection.h"

SelectGameNoteDirection::SelectGameNoteDirection()
    : SongVariantSwitch({&Song::IsNoteUpUnlocked, &Song::UnlockNoteUp,
                         "SelectGameNoteDirection:Unlock:", "You skip ads! Finish ads to unlock mode!"}) {}

void SelectGameNoteDirection::Init(const SongPtr& newSong) {
  Object().SetActive(newSong->hasNoteUpMode);
  const bool mayRise = newSong->hasNoteUpMode && newSong->IsNoteUpUnlocked();
  Fill(newSong, mayRise && noteDirection == NoteDirection::DOWN_TO_UP);
}

void SelectGameNoteDirection::Show(bool isSecond, bool isLocked) {
  noteDirection = isSecond ? NoteDirection::DOWN_TO_UP : NoteDirection::UP_TO_DOWN;
  tabNoteDown->setActive(!isSecond);
  tabNoteUp->setActive(isSecond);
  iconNoteUpLock->SetActive(isLocked);
}

void SelectGameNoteDirection::Describe(Type<SelectGameNoteDirection>& type) {
  type.Field("noteDirection", &SelectGameNoteDirection::noteDirection)
      .Field("tabNoteUp", &SelectGameNoteDirection::tabNoteUp)
      .Field("tabNoteDown", &SelectGameNoteDirection::tabNoteDown)
      .Field("iconNoteUpLock", &SelectGameNoteDirection::iconNoteUpLock)
      .Action("SelectGameNoteDown", &SelectGameNoteDirection::SelectFirst)
      .Action("SelectGameNoteUp", &SelectGameNoteDirection::SelectSecond)
      .Action("SwapGameNote", &SelectGameNoteDirection::Swap);
}
REGISTER_TYPE(SelectGameNoteDirection);

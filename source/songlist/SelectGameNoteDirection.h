#pragma once

#include "core/GameMode.h"
#include "songlist/SongVariantSwitch.h"
#include "ui/TabController.h"

// Chooses whether the notes of a song fall or rise. Only shown if the song allows both.
class SelectGameNoteDirection : public SongVariantSwitch {
 public:
  NoteDirection noteDirection = NoteDirection::UP_TO_DOWN;
  Ref<TabHeader> tabNoteUp, tabNoteDown;
  Ref<SceneObject> iconNoteUpLock;

  SelectGameNoteDirection();
  void Init(const SongPtr& newSong);  // keeps the direction of the previous song's notes, if the new song allows it

  static void Describe(Type<SelectGameNoteDirection>& type);

 private:
  void Show(bool isSecond, bool isLocked) override;
};

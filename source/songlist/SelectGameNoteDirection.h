#pragma once

#include "core/GameMode.h"
#include "songlist/SongSwitch.h"
#include "ui/TabController.h"

// Whether the notes of a song fall or rise. Seen only where the song allows both.
class SelectGameNoteDirection : public SongSwitch {
 public:
  NoteDirection noteDirection = NoteDirection::UP_TO_DOWN;
  Ref<TabHeader> tabNoteUp, tabNoteDown;
  Ref<SceneObject> iconNoteUpLock;

  SelectGameNoteDirection();
  void Init(const SongPtr& newSong);  // keeps the direction where this song can have it

  static void Describe(Type<SelectGameNoteDirection>& type);

 private:
  void Show(bool isSecond, bool isLocked) override;
};

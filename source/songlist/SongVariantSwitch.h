#pragma once

#include "engine/scene/SceneObject.h"
#include "songs/Song.h"

// A switch in a song's row with two options, such as falling or rising notes. The second option must be unlocked for each
// song by watching an advertisement.
class SongVariantSwitch : public Component {
 public:
  SongPtr song;

  void SelectFirst() { Choose(false); }
  void SelectSecond();  // if the second option is locked, shows an advertisement first
  void Swap();

 protected:
  struct Kind {
    bool (Song::*isUnlocked)() const;
    void (Song::*unlock)();
    const char* event;  // start of the name of the analytics event; the song's id follows
    const char* whenSkipped;
  };
  explicit SongVariantSwitch(const Kind& kind) : kind(kind) {}

  void Fill(const SongPtr& newSong, bool isSecond);
  virtual void Show(bool isSecond, bool isLocked) = 0;

 private:
  void Choose(bool isSecond);

  const Kind kind;
  bool isSecondChosen = false;
};

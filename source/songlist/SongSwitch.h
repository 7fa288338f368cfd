#pragma once

#include "engine/scene/SceneObject.h"
#include "songs/Song.h"

// In the row of a song: one of two ways to play it. The second opens with an advertisement, once for each song.
class SongSwitch : public Component {
 public:
  SongPtr song;

  void SelectFirst() { Choose(false); }
  void SelectSecond();  // or offers the advertisement
  void Swap();

 protected:
  struct Kind {
    bool (Song::*isUnlocked)() const;
    void (Song::*unlock)();
    const char* event;  // reported with the song
    const char* whenSkipped;
  };
  explicit SongSwitch(const Kind& kind) : kind(kind) {}

  void Fill(const SongPtr& newSong, bool isSecond);
  virtual void Show(bool isSecond, bool isLocked) = 0;

 private:
  void Choose(bool isSecond);

  const Kind kind;
  bool isSecondChosen = false;
};

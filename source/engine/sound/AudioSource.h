#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

class Voice;

// Plays a sound. Its fields may be changed while it plays; setting another `clip` stops the current one. A hidden source
// pauses, and continues when it is shown again.
class AudioSource : public Component {
 public:
  AudioSource();
  ~AudioSource() override;

  Ref<AudioClip> clip;
  float volume = 1;
  float pitch = 1;  // factor for speed and pitch together; a semitone up is 2^(1/12)
  bool loop = false;
  bool playsOnEnable = false;
  std::string group;  // name of a mixer group, such as "Music", which has its own volume

  void Play();                                             // starts at the current position; does nothing while playing
  void Pause();                                            // keeps the current position
  void Stop();                                             // goes back to the start; also ends the sounds of PlayOnce
  void PlayOnce(const AudioClip& sound, float scale = 1);  // plays a sound in addition to `clip`
  bool IsPlaying() const;

  // Returns the position in the clip that is *heard* now, in seconds: the device's delay is already subtracted. The position
  // advances in steps; the game's SongClock has a smooth time. Once a clip has played to its end, returns the clip's length.
  double Time() const;
  void SetTime(double seconds);
  // Goes back by this many seconds, even to before the beginning of the clip. Stays silent until the old position is
  // reached, so that the player can get ready. Not for clips that loop.
  void RewindSilently(double seconds);

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Type<AudioSource>& type);

 private:
  friend class Sound;
  struct OneShot {
    std::unique_ptr<Voice> voice;
    float scale;
  };
  void ApplyFields();
  bool NoticeEnds();  // removes sounds that have ended; false if none is left
  void MoveTo(double seconds);

  std::unique_ptr<Voice> voice;  // null until the clip begins to play
  std::vector<OneShot> oneShots;
  double position = 0;       // in seconds, used while `voice` is null
  double audibleFrom = 0;    // silent before this position; see RewindSilently
  bool isWanted = false;     // true after Play, even if the clip is still being read or the object is hidden
  Ref<AudioClip> endedClip;  // the clip, if it has played to its end
};

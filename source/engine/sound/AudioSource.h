#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

class Voice;

// Plays a sound. Values may be changed while it plays; another clip ends the one that plays. A hidden source stands still
// and goes on when it is shown again.
class AudioSource : public Component {
 public:
  AudioSource();
  ~AudioSource() override;

  Ref<AudioClip> clip;
  float volume = 1;
  float pitch = 1;  // speed and height together; a semitone is 2^(1/12)
  bool loop = false;
  bool playsOnEnable = false;
  std::string group;  // a mixer group; see Sound

  void Play();                                             // from where it stands; does nothing while playing
  void Pause();                                            // keeps the place
  void Stop();                                             // back to the start; ends what was played once as well
  void PlayOnce(const AudioClip& sound, float scale = 1);  // beside whatever plays
  bool IsPlaying() const;

  // Seconds into the clip. What is *heard* now: the device's delay is taken off. It advances in steps (see SongClock of the
  // game for a smooth one). A clip that ended by itself reports its length.
  double Time() const;
  void SetTime(double seconds);
  // Steps back by so many seconds of the clip, to before its beginning if need be, and stays silent until it is back where
  // it was. Not for loops.
  void RunUp(double seconds);

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Type<AudioSource>& type);

 private:
  friend class Sound;
  struct Once {
    std::unique_ptr<Voice> voice;
    float scale;
  };
  void TakeOverValues();
  bool NoticeEnds();  // false when nothing plays any more
  void MoveTo(double seconds);

  std::unique_ptr<Voice> voice;  // once it has begun to play
  std::vector<Once> onces;
  double place = 0;          // while there is no voice
  double audibleFrom = 0;    // the end of a run-up
  bool isWanted = false;     // to play, as soon as it is shown and the clip has been read
  Ref<AudioClip> endedClip;  // the one that ended by itself
};

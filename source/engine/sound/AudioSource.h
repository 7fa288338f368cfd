#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

// Plays a sound. Values may be changed while it plays.
class AudioSource : public Component {
 public:
  Ref<AudioClip> clip;
  float volume = 1;
  float pitch = 1;  // speed and height together; a semitone is 2^(1/12)
  bool loop = false;
  bool playsOnEnable = false;
  std::string group;  // a mixer group; see Sound

  void Play();                                       // from where it stands; does nothing while playing
  void Pause();                                      // keeps the place
  void Stop();                                       // back to the start
  void PlayOnce(AudioClip& sound, float scale = 1);  // beside whatever plays, once
  void StopAt(double gameTime);                      // a planned end; below 0: none
  bool IsPlaying() const;

  // Seconds into the clip. What is *heard* now: the device's delay is taken off. It advances in steps (see SongClock of the
  // game for a smooth one). A clip that ended by itself reports its length.
  double Time() const;
  void SetTime(double seconds);

  void OnEnable() override;
  void OnDisable() override;  // a hidden source stands still
  void OnDestroy() override;
  static void Describe(Type<AudioSource>& type);

 private:
  friend class Sound;
  int voice = -1;
  double place = 0;
  bool hasEnded = false;
  bool isPaused = false;
  double stopAt = -1;
};

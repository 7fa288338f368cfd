#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "engine/sound/AudioSource.h"
#include "state/Setting.h"

// The folders of the sounds, and the keys under which their volumes are saved.
struct AudioPrefsKeys {
  static constexpr const char* BACKGROUND_PATH = "Audio/";
  static constexpr const char* SFX_PATH = "Audio/";
  static constexpr const char* VOICE_PATH = "Audio/";
  static constexpr const char* MUSIC_VOLUME_KEY = "MUSIC_VOLUME_KEY";
  static constexpr const char* SFX_VOLUME_KEY = "SFX_VOLUME_KEY";
  static constexpr const char* VOICES_VOLUME_KEY = "VOICES_VOLUME_KEY";
  static constexpr const char* BGM_ISLOOP_KEY = "BGM_ISLOOP_KEY";
  static constexpr const char* ALL_SOUND_KEY = "ALL_SOUND_KEY";
};

enum class SoundKind { Background, Voice, SFX };

// Plays all sound that isn't part of a song: one piece of music at a time, effects and voices. One instance lives for the
// whole run.
//
//   AudioManager2::Instance()->PlaySFX("confirmMenu");
class AudioManager2 : public PersistentSingleton<AudioManager2> {
 public:
  static constexpr float DEFAULT_VOLUME_VALUE = 0.5f;
  static constexpr float DEFAULT_MUSIC_VALUE = 0.3f;

  static inline Setting<float> musicVolume{AudioPrefsKeys::MUSIC_VOLUME_KEY, DEFAULT_MUSIC_VALUE};
  static inline Setting<float> sfxVolume{AudioPrefsKeys::SFX_VOLUME_KEY, DEFAULT_VOLUME_VALUE};
  static inline Setting<float> voiceVolume{AudioPrefsKeys::VOICES_VOLUME_KEY, DEFAULT_VOLUME_VALUE};
  static inline Setting<float> bgmISLOOP{AudioPrefsKeys::BGM_ISLOOP_KEY, 1};  // 1: music repeats; otherwise it plays once
  static inline Setting<float> AllSoundValue{AudioPrefsKeys::ALL_SOUND_KEY, 1};

  // The sources that play effects, and those that play voices. If all are busy, another one is added, up to a limit. Beyond
  // the limit, a new sound replaces the one on the first source.
  std::vector<Ref<AudioSource>> audioSourcesSFX, audioSourcesVoices;

  // Plays an effect. If `path` is empty, uses the default folder. If `volume` isn't above 0, uses the player's setting.
  void PlaySFX(const std::string& name, const std::string& path = {}, float volume = -1);
  void PlaySFX(const Ref<AudioClip>& clip);
  void PlayVoiceClip(const std::string& name);

  // Starts a piece of music, unless it is already playing.
  void PlayBGMusic(const std::string& name);
  void PlayBGMusic(const Ref<AudioClip>& clip, bool fade = true);  // a null clip only fades out the current music
  void StopBGM();
  // Interrupts the music to play the fanfare `clip`, raised by `key` semitones. After the fanfare, the music starts again
  // from its beginning. StopBGM stops both.
  void PlayFanfare(const Ref<AudioClip>& clip, int key);
  void PauseBGM() { bgmSource->Pause(); }
  AudioClip* GetBgmClip() const { return bgmSource->clip.get(); }
  double GetBgmTime() const { return bgmSource->Time(); }  // position in the current music, in seconds
  // Returns the source that plays the fanfare or, when it has ended, the music; null if neither is playing.
  const AudioSource* GetPlayingMusic() const;
  void SetBGMLoop(bool isLoop);
  void SetBGMLoop(bool isLoop, float loopStart, float loopEnd);  // plays only this part (in seconds), once or in a loop
  Routine SetRangeBGMMusic(bool isLoop, float loopStart, float loopEnd);

  void ChangeBGMusicVolume(float value);
  void ChangeSFXVolume(float value);
  void ChangeVoiceVolume(float value);
  void ChangeMasterVolume(float value);
  void EffectOn(bool on) { ChangeSFXVolume(on ? DEFAULT_VOLUME_VALUE : 0); }
  void MusicOn(bool on) { ChangeBGMusicVolume(on ? DEFAULT_MUSIC_VALUE : 0); }
  void Mute(bool mute);  // false: restores the previous volumes
  bool IsMute() const { return musicVolume == 0 && voiceVolume == 0 && sfxVolume == 0; }

  AudioSource& GetAudioSourceSFX() { return TakeSource(audioSourcesSFX, sfxSourceMax, sfxVolume); }
  AudioSource& GetAudioSourceVoice() { return TakeSource(audioSourcesVoices, voiceSourceMax, voiceVolume); }
  void SetAudioSourceSFXMax(int max) { sfxSourceMax = max; }
  void SetAudioSourceVoiceMax(int max) { voiceSourceMax = max; }

  void OnWake() override;
  static void Describe(Type<AudioManager2>& type);

 private:
  static constexpr float NOT_MUTE = -1;
  static inline Setting<float> musicBeforeMute{"MUSIC_VOLUME_BEFORE_MUTE", NOT_MUTE};
  static inline Setting<float> sfxBeforeMute{"SFX_VOLUME_BEFORE_MUTE", NOT_MUTE};
  static inline Setting<float> voiceBeforeMute{"VOICES_VOLUME_BEFORE_MUTE", NOT_MUTE};

  AudioSource& TakeSource(std::vector<Ref<AudioSource>>& pool, int most, float volume);
  void PlayOn(AudioSource& source, const AudioClip& clip, float volume) const;
  void SetMusicPart(float part) { bgmSource->volume = musicVolume * part * bgmVolumeFactor; }
  Routine CrossFade(Ref<AudioClip> to);

  Ref<AudioSource> bgmSource;
  Ref<AudioSource> fanfare;
  float bgmVolumeFactor = 1;
  Ref<AudioClip> music;  // the clip that is playing, or will play after a fade or fanfare
  RunningRoutine fadeRoutine, bgmLoopRoutine;
  int sfxSourceMax = 6, voiceSourceMax = 6;
};
extern template class PersistentSingleton<AudioManager2>;

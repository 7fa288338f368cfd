#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "engine/sound/AudioSource.h"
#include "state/Setting.h"

// Where sounds lie and under which keys their volumes are saved.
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

// All sound that belongs to no song: one piece of music at a time, effects and voices. There is one for the whole run.
//
//   AudioManager2::Instance()->PlaySFX("confirmMenu");
class AudioManager2 : public PersistentSingleton<AudioManager2> {
 public:
  static constexpr float DEFAULT_VOLUME_VALUE = 0.5f;
  static constexpr float DEFAULT_MUSIC_VALUE = 0.3f;

  static inline Setting<float> musicVolume{AudioPrefsKeys::MUSIC_VOLUME_KEY, DEFAULT_MUSIC_VALUE};
  static inline Setting<float> sfxVolume{AudioPrefsKeys::SFX_VOLUME_KEY, DEFAULT_VOLUME_VALUE};
  static inline Setting<float> voiceVolume{AudioPrefsKeys::VOICES_VOLUME_KEY, DEFAULT_VOLUME_VALUE};
  static inline Setting<float> bgmISLOOP{AudioPrefsKeys::BGM_ISLOOP_KEY, 1};  // whether music repeats: at 1, and only then
  static inline Setting<float> AllSoundValue{AudioPrefsKeys::ALL_SOUND_KEY, 1};

  // At most a few of each sound at once; then the first of them stops for the new one.
  std::vector<Ref<AudioSource>> audioSourcesSFX, audioSourcesVoices;

  // Effects and voices. An empty path means the usual folder, a volume of 0 or less the player's.
  void PlaySFX(const std::string& name, const std::string& path = {}, float volume = -1);
  void PlaySFX(const Ref<AudioClip>& clip);
  void PlayVoiceClip(const std::string& name);

  // Music. What plays already is not begun anew.
  void PlayBGMusic(const std::string& name);
  void PlayBGMusic(const Ref<AudioClip>& clip, bool fade = true);  // no clip: the music fades out
  void StopBGM();
  // In place of the music, which comes back after it; so many half steps higher. Whoever stops the music stops it as well.
  void PlayFanfare(const Ref<AudioClip>& clip, int key);
  void PauseBGM() { bgmSource->Pause(); }
  AudioClip* GetBgmClip() const { return bgmSource->clip.get(); }
  double GetBgmTime() const { return bgmSource->Time(); }  // seconds into it
  void SetBGMLoop(bool isLoop);
  void SetBGMLoop(bool isLoop, float loopStart, float loopEnd);  // plays only this part of the music, in seconds
  Routine SetRangeBGMMusic(bool isLoop, float loopStart, float loopEnd);

  void ChangeBGMusicVolume(float value);
  void ChangeSFXVolume(float value);
  void ChangeVoiceVolume(float value);
  void ChangeMasterVolume(float value);
  void EffectOn(bool on) { ChangeSFXVolume(on ? DEFAULT_VOLUME_VALUE : 0); }
  void MusicOn(bool on) { ChangeBGMusicVolume(on ? DEFAULT_MUSIC_VALUE : 0); }
  void Mute(bool mute);  // false: as loud as before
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
  void SetMusicPart(float part) { bgmSource->volume = musicVolume * part * bgmVolumeFactor; }
  Routine CrossFade(Ref<AudioClip> to);

  Ref<AudioSource> bgmSource;
  Ref<AudioSource> fanfare;
  float bgmVolumeFactor = 1;
  Ref<AudioClip> music;  // that plays, or will as soon as it may
  RunningRoutine fadeRoutine, bgmLoopRoutine;
  int sfxSourceMax = 6, voiceSourceMax = 6;
};
extern template class PersistentSingleton<AudioManager2>;

#include "audio/AudioManager2.h"

#include <cmath>

#include "engine/files/Resources.h"
#include "engine/sound/Sound.h"

template class PersistentSingleton<AudioManager2>;
REGISTER_TYPE(AudioManager2);

static constexpr float FADE_SECONDS = 0.3f;

// Volume boost for menu music, in decibels, so that songs don't sound much louder than menus. Menus that play a song's
// instrumental track need a larger boost, because that track is quieter.
static constexpr float MENU_BOOST = 5;
static constexpr float INSTRUMENTAL_BOOST = 10;

void AudioManager2::Describe(Type<AudioManager2>& type) {
  type.Field("audioSourcesSFX", &AudioManager2::audioSourcesSFX)
      .Field("audioSourcesVoices", &AudioManager2::audioSourcesVoices);
}

void AudioManager2::OnWake() {
  EnsureSingleInstance();
  bgmSource = Object().Get<AudioSource>();
  if (!bgmSource) bgmSource = Object().Add<AudioSource>();
  engine->sound.SetGroupDecibels("Screens", MENU_BOOST);
  engine->sound.SetGroupDecibels("Instrumentals", INSTRUMENTAL_BOOST);
  fanfare = Object().Add<AudioSource>();
  ChangeBGMusicVolume(musicVolume);
  ChangeSFXVolume(sfxVolume);
  ChangeVoiceVolume(voiceVolume);
}

// --- effects and voices ----------------------------------------------------------------------------------------------

static AudioClip* LoadClip(SoundKind kind, const std::string& name, const std::string& path = {}) {
  static constexpr const char* FOLDERS[] = {AudioPrefsKeys::BACKGROUND_PATH, AudioPrefsKeys::VOICE_PATH,
                                            AudioPrefsKeys::SFX_PATH};
  const std::string folder = path.empty() ? FOLDERS[static_cast<size_t>(kind)] : path;
  AudioClip* clip = engine->resources.Load<AudioClip>(folder + name);
  if (!clip && kind != SoundKind::Background) Log::Warning("Not found {}{}", folder, name);
  return clip;
}

// Effects are in C. While a fanfare plays, they get its key.
void AudioManager2::PlayOn(AudioSource& source, const AudioClip& clip, float volume) const {
  source.volume = volume;
  source.pitch = fanfare->IsPlaying() ? fanfare->pitch : 1;
  source.PlayOnce(clip);
}

void AudioManager2::PlaySFX(const std::string& name, const std::string& path, float volume) {
  if (const AudioClip* clip = LoadClip(SoundKind::SFX, name, path))
    PlayOn(GetAudioSourceSFX(), *clip, volume > 0 ? volume : sfxVolume);
}

void AudioManager2::PlaySFX(const Ref<AudioClip>& clip) {
  if (!clip) return Log::Warning("Not found");
  PlayOn(GetAudioSourceSFX(), *clip, sfxVolume);
}

void AudioManager2::PlayVoiceClip(const std::string& name) {
  if (const AudioClip* clip = LoadClip(SoundKind::Voice, name)) PlayOn(GetAudioSourceVoice(), *clip, voiceVolume);
}

AudioSource& AudioManager2::TakeSource(std::vector<Ref<AudioSource>>& pool, int most, float volume) {
  for (const Ref<AudioSource>& source : pool)
    if (!source->IsPlaying()) return *source;
  if (!pool.empty() && std::ssize(pool) >= most) {
    pool.front()->Stop();
    return *pool.front();
  }
  AudioSource& added = Object().Add<AudioSource>();
  added.volume = volume;
  pool.emplace_back(added);
  return added;
}

// --- music -----------------------------------------------------------------------------------------------------------

static void PutOn(AudioSource& source, const Ref<AudioClip>& clip) {
  const bool isInstrumental = clip && clip->name.ends_with("_Inst");
  source.clip = clip;
  source.group = isInstrumental ? "Instrumentals" : "Screens";
}

void AudioManager2::PlayBGMusic(const std::string& name) {
  if (AudioClip* clip = LoadClip(SoundKind::Background, name))
    PlayBGMusic(Ref<AudioClip>(clip));
  else
    Log::Warning("Not found BGMusic: {}", name);
}

void AudioManager2::PlayBGMusic(const Ref<AudioClip>& clip, bool fade) {
  if (clip && clip == music && bgmSource->IsPlaying()) return;
  fadeRoutine.Stop();
  music = clip;
  if (fade) {
    fadeRoutine = Run(CrossFade(clip));
    return;
  }
  PutOn(*bgmSource, clip);
  bgmSource->loop = bgmISLOOP == 1;
  SetMusicPart(1);
  bgmSource->Play();
}

// Fades out the current music, then fades in `to`. Uses real time, because the game may be paused. The current music drops
// to 30% at once and fades out from there; the new music fades in to 30%, then jumps to its full volume.
Routine AudioManager2::CrossFade(Ref<AudioClip> to) {
  if (bgmSource->clip)
    for (float left = FADE_SECONDS; left > 0; left -= engine->clock.realDelta) {
      SetMusicPart(left);
      co_await NextFrame();
    }
  SetMusicPart(0);
  if (to) co_await Until([this] { return !fanfare->IsPlaying(); });
  PutOn(*bgmSource, to);
  if (!to) {
    bgmSource->Stop();
    co_return;
  }
  bgmSource->Play();
  for (float passed = 0; passed < FADE_SECONDS; passed += engine->clock.realDelta) {
    SetMusicPart(passed);
    co_await NextFrame();
  }
  SetMusicPart(1);
  bgmSource->loop = bgmISLOOP == 1;
}

void AudioManager2::StopBGM() {
  fadeRoutine.Stop();
  music = nullptr;
  bgmSource->Stop();
  fanfare->Stop();
}

void AudioManager2::PlayFanfare(const Ref<AudioClip>& clip, int key) {
  if (!clip || sfxVolume == 0) return;  // a silent fanfare shouldn't interrupt the music
  const Ref<AudioClip> interrupted = music;
  StopBGM();
  fanfare->clip = clip;
  fanfare->pitch = std::exp2(static_cast<float>(key) / 12);
  fanfare->Play();
  PlayBGMusic(interrupted);
}

const AudioSource* AudioManager2::GetPlayingMusic() const {
  const Ref<AudioSource>& source = fanfare->IsPlaying() ? fanfare : bgmSource;
  return source->IsPlaying() ? source.get() : nullptr;
}

void AudioManager2::SetBGMLoop(bool isLoop) {
  bgmISLOOP = isLoop;
  bgmSource->loop = isLoop;
}

void AudioManager2::SetBGMLoop(bool isLoop, float loopStart, float loopEnd) {
  if (loopStart >= loopEnd) return Log::Error("Loop end time must be bigger than loop start time");
  if (loopStart < 0) return Log::Error("Loop time must be bigger than 0");
  if (!bgmSource->clip) return;
  if (loopEnd > bgmSource->clip->Length() && bgmSource->IsPlaying())
    Log::Error("Loop time must be bigger than audio clip length");
  bgmLoopRoutine.Stop();
  bgmLoopRoutine = Run(SetRangeBGMMusic(isLoop, loopStart, loopEnd));
}

Routine AudioManager2::SetRangeBGMMusic(bool isLoop, float loopStart, float loopEnd) {
  if (!bgmSource->IsPlaying()) co_return;
  if (loopEnd <= 0) {  // without an end, the whole clip is played
    bgmSource->SetTime(0);
    co_return;
  }
  SetBGMLoop(isLoop);
  do {
    bgmSource->SetTime(loopStart);
    co_await Seconds(loopEnd - loopStart);
  } while (bgmISLOOP == 1 && bgmSource->IsPlaying());
  StopBGM();
  bgmSource->clip = nullptr;
}

// --- volumes ---------------------------------------------------------------------------------------------------------

void AudioManager2::ChangeBGMusicVolume(float value) {
  musicVolume = value;
  SetMusicPart(1);
}

void AudioManager2::ChangeSFXVolume(float value) {
  sfxVolume = value;
  fanfare->volume = value;
  for (const Ref<AudioSource>& source : audioSourcesSFX) source->volume = value;
}

void AudioManager2::ChangeVoiceVolume(float value) {
  voiceVolume = value;
  for (const Ref<AudioSource>& source : audioSourcesVoices) source->volume = value;
}

void AudioManager2::ChangeMasterVolume(float value) {
  ChangeBGMusicVolume(value);
  ChangeSFXVolume(value);
  ChangeVoiceVolume(value);
}

// Saves the previous volumes, because the game may be closed while it is muted.
void AudioManager2::Mute(bool mute) {
  if (mute == (musicBeforeMute >= 0)) return;
  if (mute) {
    musicBeforeMute = float{musicVolume};
    sfxBeforeMute = float{sfxVolume};
    voiceBeforeMute = float{voiceVolume};
    return ChangeMasterVolume(0);
  }
  ChangeBGMusicVolume(musicBeforeMute);
  ChangeSFXVolume(sfxBeforeMute);
  ChangeVoiceVolume(voiceBeforeMute);
  musicBeforeMute = NOT_MUTE;
}

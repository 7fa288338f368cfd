#include "audio/MusicPlayer.h"

#include "engine/Engine.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"

REGISTER_TYPE(MusicPlayer);

void MusicPlayer::OnWake() {
  const auto addSource = [this](const char* name) {
    return &engine->world.Adopt(std::make_unique<SceneObject>(name), &Object()).Add<AudioSource>();
  };
  audioSource = addSource("Instruments");
  audioSource->group = group;
  voiceAudioSource = addSource("Voices");
  Log::Info("Init audio source");
}

void MusicPlayer::LoadSongAudio(const SongPtr& newSong, const Ref<AudioClip>& clip) {
  Dispose();
  song = newSong;
  hasVocal = isLoadCompletedRaised = false;
  Run(LoadTrack(audioSource, clip));
}

void MusicPlayer::LoadSongAudio(const SongPtr& newSong, const StageMusic& stage) {
  Dispose();
  song = newSong;
  isLoadCompletedRaised = false;
  const bool isStages = static_cast<bool>(stage.musicInst);
  hasVocal = song->hasVocal && (!isStages || stage.musicVoice);
  Run(LoadTrack(audioSource, isStages ? stage.musicInst : ClipFromFile(song->GetInstFileName())));
  if (hasVocal) Run(LoadTrack(voiceAudioSource, isStages ? stage.musicVoice : ClipFromFile(song->GetVoicesFileName())));
}

// Prefers a downloaded copy to the one packed with the game.
static std::optional<std::filesystem::path> FindMusic(const std::string& fileId) {
  const std::string name = "MusicData/" + fileId;
  if (!IsSafeName(name)) return std::nullopt;
  const auto downloaded = engine->files.PathOf(name + ".mp3");
  if (downloaded && std::filesystem::exists(*downloaded)) return downloaded;
  return engine->resources.FindFile(name, {".mp3"});
}

Ref<AudioClip> MusicPlayer::ClipFromFile(const std::string& fileId) {
  const auto path = FindMusic(fileId);
  Log::Info("load from directory :: path :: {}", path ? path->string() : "none for " + fileId);
  clipsFromFiles.push_back(AudioClip::ReadInBackground(path ? path->string() : "", fileId));
  return clipsFromFiles.back().get();
}

Routine MusicPlayer::LoadTrack(Ref<AudioSource> source, Ref<AudioClip> clip) {
  loadedClips.push_back(clip);
  clip->Load();
  co_await NextFrame();
  co_await Until([clip] { return clip->IsReady(); });
  if (clip->Length() <= 0) {
    onLoadMusicError.Raise();
    co_return;
  }
  source->clip = clip;
  OnAudioLoaded();
}

void MusicPlayer::OnAudioLoaded() {
  Log::Info("Load song complete {}{}", audioSource->clip ? " audio 1 " : " ", voiceAudioSource->clip ? " audio 2" : "");
  if (!IsAudioReady()) return;
  isLoadCompletedRaised = true;
  onLoadMusicCompleted.Raise();
}

bool MusicPlayer::IsAudioReady() {
  if (!song || !audioSource->clip) return false;
  return !hasVocal || (voiceAudioSource->clip && !isLoadCompletedRaised);
}

void MusicPlayer::Dispose() {
  StopRoutines();
  for (const Ref<AudioSource>& source : {audioSource, voiceAudioSource}) {
    if (!source) continue;
    source->Stop();
    source->clip = nullptr;
  }
  for (const Ref<AudioClip>& clip : std::exchange(loadedClips, {}))
    if (clip) clip->Unload();  // null if a player's own song has already been deleted
  clipsFromFiles.clear();
}

// Starts, pauses or seeks both tracks at exactly the same time, because even an offset of 0.01 seconds can be heard.
void MusicPlayer::ForBothTracks(const std::function<void(AudioSource&)>& act) {
  const Sound::SyncScope together(engine->sound);
  act(*audioSource);
  act(*voiceAudioSource);
}

// Starts the instruments and the vocals, except for a track that is shorter than the other and has already ended.
void MusicPlayer::Play() {
  const double time = audioSource->Time();
  ForBothTracks([time](AudioSource& track) {
    if (track.clip && time < track.clip->Length()) track.Play();
  });
  GetTime();  // updates the song clock, now that the music is playing
}

void MusicPlayer::Pause() {
  ForBothTracks([](AudioSource& track) { track.Pause(); });
  GetTime();
}

void MusicPlayer::ChangeTime(float seconds) {
  const bool isPlaying = audioSource->IsPlaying();
  ForBothTracks([seconds](AudioSource& track) { track.SetTime(seconds); });
  clock.Set(engine->clock.real, audioSource->Time());
  if (isPlaying) Play();
}

void MusicPlayer::RewindSilently(float seconds) {
  ForBothTracks([seconds](AudioSource& track) { track.RewindSilently(seconds); });
  clock.Set(engine->clock.real, audioSource->Time());
}

void MusicPlayer::ChangePlaybackSpeed(float speed) {
  audioSource->pitch = voiceAudioSource->pitch = speed;
  GetTime();
}

void MusicPlayer::SetVolume(bool vocal, float volume) { (vocal ? voiceAudioSource : audioSource)->volume = volume; }

float MusicPlayer::GetTime() {
  const double rate = audioSource->IsPlaying() ? audioSource->pitch : 0;
  return static_cast<float>(clock.Read(engine->clock.real, audioSource->Time(), rate));
}

float MusicPlayer::GetLength() { return audioSource->clip ? static_cast<float>(audioSource->clip->Length()) : 0; }

#pragma once

#include <functional>

#include "audio/SongClock.h"
#include "engine/scene/SceneObject.h"
#include "songs/Song.h"

class AudioClip;
class AudioSource;
class VideoSurface;

// What a stage brings along for its song, in place of the song's own files.
struct StageMusic {
  std::vector<std::string> noteDatas;  // charts, one for each difficulty
  Ref<AudioClip> musicInst, musicVoice;
  Ref<VideoSurface> film;    // seen while the song plays
  bool isFilmMusic = false;  // and heard
};

// Plays a song: the instruments, and the singing where it is a track of its own. What it says is the time is what is heard,
// and everything in the song goes by it.
class MusicPlayer : public Component {
 public:
  Ref<AudioSource> audioSource;       // the instruments
  Ref<AudioSource> voiceAudioSource;  // the singing
  std::string group;                  // the instruments' mixer group, which can be switched off; see SoundManager

  Event<> onLoadMusicCompleted;
  Event<> onLoadMusicError;  // instead of it

  // A song of the player's own, of one track. It is ready on a later frame.
  virtual void LoadSongAudio(const SongPtr& newSong, const Ref<AudioClip>& clip);
  // The stage's tracks, else the song's files. They, too, are ready on a later frame.
  virtual void LoadSongAudio(const SongPtr& newSong, const StageMusic& stage);
  void Dispose();  // gives back the memory of what it loaded

  virtual void Play();
  virtual void Pause();
  virtual void ChangeTime(float seconds);
  // Goes so many seconds back, to before the beginning if need be, and runs up in silence to where the music goes on.
  virtual void RunUp(float seconds);
  virtual void ChangePlaybackSpeed(float speed);  // and pitch
  virtual void SetVolume(bool vocal, float volume);

  virtual float GetTime();
  virtual float GetLength();
  AudioSource* GetAudioSource() const { return audioSource.get(); }

  void OnWake() override;
  static void Describe(Type<MusicPlayer>& type) { type.Field("group", &MusicPlayer::group); }

 protected:
  virtual bool IsAudioReady();
  virtual void OnAudioLoaded();  // once for each track

  SongPtr song;

 private:
  void WithBoth(const std::function<void(AudioSource&)>& act);
  Ref<AudioClip> ClipFromFile(const std::string& fileId);
  Routine LoadTrack(Ref<AudioSource> source, Ref<AudioClip> clip);

  bool hasVocal = false;  // of what is loaded; the song's record may say otherwise
  bool isLoadCompletedRaised = false;
  std::vector<std::unique_ptr<AudioClip>> clipsFromFiles;
  std::vector<Ref<AudioClip>> loadedClips;
  SongClock clock;
};

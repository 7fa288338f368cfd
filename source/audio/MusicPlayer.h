#pragma once

#include <functional>

#include "audio/SongClock.h"
#include "engine/scene/SceneObject.h"
#include "songs/Song.h"

class AudioClip;
class AudioSource;
class VideoSurface;

// Charts, music and a film that belong to a stage. They replace the song's own files.
struct StageMusic {
  std::vector<std::string> noteDatas;  // charts, one for each difficulty
  Ref<AudioClip> musicInst, musicVoice;
  Ref<VideoSurface> film;    // shown while the song plays
  bool isFilmMusic = false;  // true: the film's sound is used as the music
};

// Plays a song: the instruments, and the vocals if they are a separate track. GetTime returns the position of the sound that
// is heard at this moment. Everything in the song follows this time.
class MusicPlayer : public Component {
 public:
  Ref<AudioSource> audioSource;       // the instruments
  Ref<AudioSource> voiceAudioSource;  // the vocals; has no clip if the song has no track for them
  std::string group;                  // the instruments' mixer group, which SoundManager can mute

  Event<> onLoadMusicCompleted;
  Event<> onLoadMusicError;  // raised instead of onLoadMusicCompleted if a track can't be loaded

  // Loads a player's own song, which has one track. The track is ready in a later frame.
  virtual void LoadSongAudio(const SongPtr& newSong, const Ref<AudioClip>& clip);
  // Loads the stage's tracks or, if the stage has none, the song's files. The tracks are ready in a later frame.
  virtual void LoadSongAudio(const SongPtr& newSong, const StageMusic& stage);
  void Dispose();  // unloads the tracks

  virtual void Play();
  virtual void Pause();
  virtual void ChangeTime(float seconds);
  // Jumps back by this many seconds, even to a time below 0, and plays silence until the old position is reached again.
  virtual void RewindSilently(float seconds);
  virtual void ChangePlaybackSpeed(float speed);  // changes the pitch as well
  virtual void SetVolume(bool vocal, float volume);

  virtual float GetTime();
  virtual float GetLength();
  AudioSource* GetAudioSource() const { return audioSource.get(); }

  void OnWake() override;
  static void Describe(Type<MusicPlayer>& type) { type.Field("group", &MusicPlayer::group); }

 protected:
  virtual bool IsAudioReady();
  virtual void OnAudioLoaded();  // called once for each track

  SongPtr song;

 private:
  void ForBothTracks(const std::function<void(AudioSource&)>& act);
  Ref<AudioClip> ClipFromFile(const std::string& fileId);
  Routine LoadTrack(Ref<AudioSource> source, Ref<AudioClip> clip);

  bool hasVocal = false;  // whether the loaded music has a vocal track; Song::hasVocal may differ
  bool isLoadCompletedRaised = false;
  std::vector<std::unique_ptr<AudioClip>> clipsFromFiles;
  std::vector<Ref<AudioClip>> loadedClips;
  SongClock clock;
};

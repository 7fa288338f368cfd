#pragma once

#include <cstdint>
#include <filesystem>
#include <future>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/sound/AudioClip.h"

class AudioSource;
class SoundDevice;
class Voice;
struct EngineSettings;

// Plays all sound. In tests and on machines without a sound card, each frame renders its part of the sound into memory
// instead.
//
// If the sound device disappears, all sound pauses while the game searches for another one. If there is none, the sound runs
// on silently until a device appears.
class Sound {
 public:
  explicit Sound(const EngineSettings& settings);
  ~Sound();

  // Sets the volume of a mixer group, such as "Music". A group whose volume was never set plays at full volume.
  void SetGroupVolume(const std::string& group, float volume);
  void SetGroupDecibels(const std::string& group, float decibels);  // 0: full volume; -80 and less: silence
  float GroupVolume(std::string_view group) const;

  void Step(double seconds);    // call once a frame: applies changed values and notices which sounds have ended
  void SetPaused(bool paused);  // pauses all sound

  // Raised when the sound was interrupted, for example because the device disappeared, a phone call came or the game froze
  // for a moment. No sound is lost, but the game may want to pause, so that the player can get ready again.
  Event<> onInterrupted;
  void HandleInterruption();  // call after the game froze: all sounds continue from where they were before
  void ChangeDevice();        // opens a new device, as if the current one had disappeared

  double Latency() const { return latency; }  // seconds between playing a sound and hearing it

  // Starts and pauses several sources at exactly the same moment: while this object exists, all starts and pauses wait until
  // it is destroyed.
  class SyncScope {
   public:
    explicit SyncScope(Sound& sound) : sound(sound) { ++sound.gathering; }
    ~SyncScope();

   private:
    Sound& sound;
  };

  // Whether sound is only rendered into memory, as in tests. Only then can it be measured and recorded: in stereo, with
  // 44100 samples per second.
  bool RendersToMemory() const { return rendersToMemory; }
  float Peak() const { return peak; }  // the loudest sample of the game's last frame, from 0 to 1
  void Record(bool on);                // true: begins a new recording and discards the old one
  const std::vector<float>& Recorded() const { return recorded; }
  bool SaveRecording(const std::filesystem::path& file) const;  // as WAV

 private:
  friend class AudioClip;
  friend class AudioSource;
  friend class Voice;
  std::shared_ptr<AudioClip::Samples> MakeSamples();
  void LookAfterDevice(double seconds);
  bool HasDevice() const;  // false once the device has disappeared
  void MoveTo(std::unique_ptr<SoundDevice> next);
  void AddPlaying(AudioSource& source);
  void SetRunning(uint32_t source, bool runs);  // `source`: OpenAL's id for the source
  void Forget(uint32_t source);
  void FeedVoices();
  void Render(double seconds);
  void MeasureDelay(double seconds);

  std::unique_ptr<SoundDevice> device;
  std::future<std::unique_ptr<SoundDevice>> search;  // the running search for another device
  double sinceSearch = 0;
  bool isDeviceMissed = false;  // the device disappeared, and no other speakers have been found yet
  bool wasRunning = false;      // the result of SoundDevice::IsRunning in the previous frame
  std::set<Voice*> voices;
  std::vector<std::weak_ptr<AudioClip::Samples>> samples;
  std::vector<Ref<AudioSource>> playing;
  std::map<std::string, float, std::less<>> groupVolumes;
  int gathering = 0;
  std::vector<uint32_t> starting, halting;
  const bool rendersToMemory;
  bool isPaused = false;
  double latency = 0;
  double owed = 0;  // fraction of a sample that is left over from the last frame
  float peak = 0;
  bool isRecording = false;
  std::vector<float> part, recorded;
};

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

// The sound device. Without speakers the sound is rendered into memory, exactly as long as the frames say, so that a
// rehearsal hears the same as a player. A machine without a sound card does the same in real time.
//
// When the device goes away, everything stands still while another one is looked for, and goes on there. If there is none,
// the sound runs on in silence until one comes; so it does while speakers sleep.
class Sound {
 public:
  explicit Sound(const EngineSettings& settings);
  ~Sound();

  // Mixer groups: "Music", "Effects" ... A group that nobody has set plays at full volume.
  void SetGroupVolume(const std::string& group, float volume);
  void SetGroupDecibels(const std::string& group, float decibels);  // 0: full volume; -80 and less: nothing
  float GroupVolume(std::string_view group) const;

  void Step(double seconds);    // the frame begins, so long after the one before: takes over changed values, notices ends
  void SetPaused(bool paused);  // everything stands still

  // Game and sound have come apart: the device went away, or the game stood still. Nothing of the sound is lost by that, but
  // whoever plays along with it may want to collect themselves.
  Event<> onInterrupted;
  void Interrupt();     // the game stood still: what plays goes on where it was before that
  void ChangeDevice();  // to a new one, as when the present one is lost

  double Delay() const { return delay; }  // seconds from the game to the ear

  // Several sources start or halt in the same moment of sound: what is asked of them while this lives happens at its end.
  class Together {
   public:
    explicit Together(Sound& sound) : sound(sound) { ++sound.gathering; }
    ~Together();

   private:
    Sound& sound;
  };

  // Only without speakers. Stereo, 44100 a second.
  bool IsRendered() const { return isRendered; }
  float Peak() const { return peak; }  // the loudest sample of the last step, 0 to 1
  void Record(bool on);                // it begins anew: what was kept before is forgotten
  const std::vector<float>& Recorded() const { return recorded; }
  bool SaveRecorded(const std::filesystem::path& file) const;  // as WAV

 private:
  friend class AudioClip;
  friend class AudioSource;
  friend class Voice;
  std::shared_ptr<AudioClip::Samples> MakeSamples();
  void LookAfterDevice(double seconds);
  bool HasDevice() const;  // the present one has not gone away
  void MoveTo(std::unique_ptr<SoundDevice> next);
  void Follow(AudioSource& source);
  void SetRunning(uint32_t source, bool runs);  // one of OpenAL's
  void Forget(uint32_t source);
  void FeedVoices();
  void Render(double seconds);
  void MeasureDelay(double seconds);

  std::unique_ptr<SoundDevice> device;
  std::future<std::unique_ptr<SoundDevice>> search;  // for another one
  double sinceSearch = 0;
  bool isDeviceMissed = false;  // there was one
  bool wasRunning = false;      // at the last frame it took the sound by itself
  std::set<Voice*> voices;
  std::vector<std::weak_ptr<AudioClip::Samples>> samples;
  std::vector<Ref<AudioSource>> playing;
  std::map<std::string, float, std::less<>> groupVolumes;
  int gathering = 0;
  std::vector<uint32_t> starting, halting;
  const bool isRendered;
  bool isPaused = false;
  double delay = 0;
  double owed = 0;  // samples that the frames have asked for, less those rendered
  float peak = 0;
  bool isRecording = false;
  std::vector<float> part, recorded;
};

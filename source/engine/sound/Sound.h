#pragma once

#include <memory>
#include <string>
#include <vector>

class AudioClip;
class AudioSource;
struct EngineSettings;

// The sound device. Without speakers the sound is rendered into memory, exactly as long as the frames say, so that a
// rehearsal hears the same as a player.
class Sound {
 public:
  explicit Sound(const EngineSettings& settings);
  ~Sound();

  // Mixer groups: "Music", "Effects" ... A group that nobody has set plays at full volume.
  void SetGroupVolume(const std::string& group, float volume);
  float GroupVolume(const std::string& group) const;

  void Step(double seconds);  // once a frame: renders, takes over changed values, notices ends
  void SetPaused(bool paused);

  float Peak() const;  // the loudest sample of the last step, 0 to 1; only without speakers
  void Record(bool on);
  const std::vector<float>& Recorded() const;  // stereo, 44100 a second

  struct Device;
  Device& Internals() { return *device; }

 private:
  std::unique_ptr<Device> device;
};

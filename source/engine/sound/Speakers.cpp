#define AL_ALEXT_PROTOTYPES
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/sound/SoundDevice.h"

namespace {

// The system's default speakers.
class Speakers : public SoundDevice {
 public:
  explicit Speakers(ALCdevice* device) : SoundDevice(device, 0) {}
  bool IsAudible() const override { return true; }
  bool IsRunning() override { return true; }
  double Latency() const override {
    ALCint64SOFT nanoseconds = 0;
    alcGetInteger64vSOFT(device, ALC_DEVICE_LATENCY_SOFT, 1, &nanoseconds);
    return static_cast<double>(nanoseconds) / 1e9;
  }
  void SetPaused(bool paused) override { paused ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device); }
};

}  // namespace

std::unique_ptr<SoundDevice> OpenSpeakers() {
  if (ALCdevice* device = alcOpenDevice(nullptr)) return std::make_unique<Speakers>(device);
  return std::make_unique<SoundDevice>();
}

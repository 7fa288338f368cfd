#include "engine/sound/SoundDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/alc.h>
#include <AL/alext.h>

SoundDevice::SoundDevice() : SoundDevice(alcLoopbackOpenDeviceSOFT(nullptr), RATE) {}
SoundDevice::SoundDevice(ALCdevice* device, int rate) : rate(rate), device(device) {}

SoundDevice::~SoundDevice() {
  if (context) alcMakeContextCurrent(nullptr);
  alcDestroyContext(context);
  alcCloseDevice(device);
}

void SoundDevice::Begin() {
  const ALCint format[] = {
      ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, rate, 0};
  context = alcCreateContext(device, rate > 0 ? format : nullptr);
  alcMakeContextCurrent(context);
}

bool SoundDevice::IsConnected() const {
  ALCint isThere = ALC_TRUE;
  alcGetIntegerv(device, ALC_CONNECTED, 1, &isThere);
  return isThere == ALC_TRUE;
}

void SoundDevice::Render(float* frames, int count) { alcRenderSamplesSOFT(device, frames, count); }

#pragma once

#include <AL/alc.h>

#include <memory>

// A device that OpenAL plays on. This base class has no speakers: it renders into memory when Render() is called. Opening a
// device takes time and may happen on any thread.
class SoundDevice {
 public:
  static constexpr int RATE = 44100;  // samples per second

  SoundDevice();
  virtual ~SoundDevice();
  SoundDevice(const SoundDevice&) = delete;
  virtual void Begin();  // makes this the device that plays all sound

  bool IsConnected() const;  // false once the device has disappeared
  virtual bool IsAudible() const { return false; }
  virtual bool IsRunning() { return false; }      // true: renders on its own thread; false: call Render()
  virtual void Render(float* frames, int count);  // fills `frames` with `count` sample frames, in stereo
  virtual double Latency() const { return 0; }    // seconds until rendered sound is heard
  virtual void SetPaused(bool) {}                 // pauses the device's own thread, if it has one

  const int rate;  // samples per second of the rendered sound

 protected:
  SoundDevice(ALCdevice* device, int rate);  // `rate` 0: the device chooses the rate
  ALCdevice* const device;

 private:
  ALCcontext* context = nullptr;
};

// Opens the system's speakers. If there are none, returns a device without speakers.
std::unique_ptr<SoundDevice> OpenSpeakers();

#pragma once

#include <AL/alc.h>

#include <memory>

// Where OpenAL mixes to. This one is nothing but memory: it renders as much as somebody asks for, exactly as long as the
// frames say. Opening one takes its time and may happen on any thread.
class SoundDevice {
 public:
  static constexpr int RATE = 44100;  // moments a second

  SoundDevice();
  virtual ~SoundDevice();
  SoundDevice(const SoundDevice&) = delete;
  virtual void Begin();  // from now on all sound goes there

  bool IsThere() const;                               // it has not gone away
  virtual bool AreSpeakers() const { return false; }  // or nobody hears anything
  virtual bool IsRunning() { return false; }          // it takes the sound by itself; otherwise somebody renders it
  virtual void Render(float* moments, int count);     // stereo
  virtual double Delay() const { return 0; }          // seconds from there to the ear
  virtual void SetPaused(bool) {}                     // of one that runs

  const int rate;  // of what is rendered

 protected:
  SoundDevice(ALCdevice* device, int rate);  // a rate of 0: it has its own
  ALCdevice* const device;

 private:
  ALCcontext* context = nullptr;
};

// A device without speakers where there are none.
std::unique_ptr<SoundDevice> OpenSpeakers();

#define AL_ALEXT_PROTOTYPES
#include <AL/alc.h>
#include <AL/alext.h>
#include <emscripten/webaudio.h>

#include <array>
#include <atomic>
#include <chrono>

#include "engine/sound/SoundDevice.h"

extern "C" {
int PageOpenSpeakers();  // the speakers start with the first touch, because browsers allow no sound before it
int PageSpeakersRate(int context);
void PagePauseSpeakers(int context, bool paused);
double PageSpeakersDelay(int context);
}

namespace {

constexpr int BLOCK_LENGTH = 128;  // samples per channel in each request of a browser; never another number

alignas(16) std::array<char, 1 << 17> stack;  // stack memory of the speakers' thread
std::atomic<bool> hasRequestedSound = false;  // whether the speakers have requested sound since the game last checked
ALCdevice* playing = nullptr;                 // OpenAL's device; only the thread that has set `isDeviceLocked` may use it
std::atomic_flag isDeviceLocked;

// Locks OpenAL's device, like a mutex, for the game's thread. The wait is short: the speakers' thread only mixes a few
// samples at a time.
struct DeviceLock {
  DeviceLock() {
    while (isDeviceLocked.test_and_set()) continue;
  }
  ~DeviceLock() { isDeviceLocked.clear(); }
};

// Mixes the next samples, on the speakers' thread. This thread must never wait, so it plays silence while the game's thread
// uses OpenAL's device.
bool Mix(int, const AudioSampleFrame*, int, AudioSampleFrame* outputs, int, const AudioParamFrame*, void*) {
  std::array<float, BLOCK_LENGTH * 2> mixed = {};
  if (!isDeviceLocked.test_and_set()) {
    if (playing) alcRenderSamplesSOFT(playing, mixed.data(), BLOCK_LENGTH);
    isDeviceLocked.clear();
  }
  for (size_t i = 0; i < BLOCK_LENGTH; ++i) {
    outputs[0].data[i] = mixed[2 * i];
    outputs[0].data[BLOCK_LENGTH + i] = mixed[2 * i + 1];
  }
  hasRequestedSound = true;
  return true;
}

void Connect(int context, bool isDone, void*) {
  int channels = 2;
  EmscriptenAudioWorkletNodeCreateOptions options = {0, 1, &channels};
  if (!isDone) return;
  const int node = emscripten_create_wasm_audio_worklet_node(context, "speakers", &options, Mix, nullptr);
  emscripten_audio_node_connect(node, context, 0, 0);
}

void Prepare(int context, bool isDone, void*) {
  const WebAudioWorkletProcessorCreateOptions options = {"speakers", 0, nullptr};
  if (isDone) emscripten_create_wasm_audio_worklet_processor_async(context, &options, Connect, nullptr);
}

int MakeContext() {
  const int context = PageOpenSpeakers();
  emscripten_start_wasm_audio_worklet_thread_async(context, stack.data(), stack.size(), Prepare, nullptr);
  return context;
}

// The speakers of a browser. They fetch the sound on their own thread, a little at a time, so that a slow frame of the game
// can't interrupt it. They are asleep until the first touch, and while the phone uses its speakers for something else, for
// example a call.
class Speakers : public SoundDevice {
 public:
  explicit Speakers(int context)
      : SoundDevice(alcLoopbackOpenDeviceSOFT(nullptr), PageSpeakersRate(context)), context(context) {}
  ~Speakers() override {
    const DeviceLock lock;
    playing = nullptr;
  }
  void Begin() override {
    SoundDevice::Begin();
    const DeviceLock lock;
    playing = device;
  }
  bool IsAudible() const override { return true; }
  bool IsRunning() override {
    const auto now = Clock::now();
    if (hasRequestedSound.exchange(false)) lastRequest = now;
    return now - lastRequest < LONGEST_PAUSE;
  }
  void Render(float* frames, int count) override {
    const DeviceLock lock;  // keeps the speakers' thread from using OpenAL's device at the same time
    SoundDevice::Render(frames, count);
  }
  double Latency() const override { return PageSpeakersDelay(context); }
  void SetPaused(bool paused) override {
    PagePauseSpeakers(context, paused);
    lastRequest = Clock::now();  // so that IsRunning() returns true while the speakers wake up
  }

 private:
  using Clock = std::chrono::steady_clock;
  static constexpr std::chrono::milliseconds LONGEST_PAUSE{500};

  const int context;
  Clock::time_point lastRequest{};
};

}  // namespace

std::unique_ptr<SoundDevice> OpenSpeakers() {
  static const int context = MakeContext();
  return std::make_unique<Speakers>(context);
}

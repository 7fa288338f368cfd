#define AL_ALEXT_PROTOTYPES
#include <AL/alc.h>
#include <AL/alext.h>
#include <emscripten/webaudio.h>

#include <array>
#include <atomic>
#include <chrono>

#include "engine/sound/SoundDevice.h"

extern "C" {
int PageOpenSpeakers();  // they wake with the first touch, since no page may sound before it
int PageSpeakersRate(int context);
void PagePauseSpeakers(int context, bool paused);
double PageSpeakersDelay(int context);
}

namespace {

constexpr int MOMENTS = 128;  // browsers have no other number

alignas(16) std::array<char, 1 << 17> stack;  // of the speakers' thread
std::atomic<bool> haveAsked = false;          // for sound, since the game last looked
ALCdevice* playing = nullptr;                 // belongs to whichever thread has taken it
std::atomic_flag isTaken;

// The game's thread. It only ever waits for a few moments of sound to be mixed.
struct Taken {
  Taken() {
    while (isTaken.test_and_set()) continue;
  }
  ~Taken() { isTaken.clear(); }
};

// The speakers' thread, which must never wait: while the game has the device, they are silent.
bool Mix(int, const AudioSampleFrame*, int, AudioSampleFrame* outputs, int, const AudioParamFrame*, void*) {
  std::array<float, MOMENTS * 2> mixed = {};
  if (!isTaken.test_and_set()) {
    if (playing) alcRenderSamplesSOFT(playing, mixed.data(), MOMENTS);
    isTaken.clear();
  }
  for (size_t i = 0; i < MOMENTS; ++i) {
    outputs[0].data[i] = mixed[2 * i];
    outputs[0].data[MOMENTS + i] = mixed[2 * i + 1];
  }
  haveAsked = true;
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

// A browser's speakers take the sound themselves, a little at a time and on a thread of their own, so that no frame of the
// game can be too late for them. They sleep until the first touch, and whenever the phone wants them for itself.
class Speakers : public SoundDevice {
 public:
  explicit Speakers(int context)
      : SoundDevice(alcLoopbackOpenDeviceSOFT(nullptr), PageSpeakersRate(context)), context(context) {}
  ~Speakers() override {
    const Taken taken;
    playing = nullptr;
  }
  void Begin() override {
    SoundDevice::Begin();
    const Taken taken;
    playing = device;
  }
  bool AreSpeakers() const override { return true; }
  bool IsRunning() override {
    const auto now = Clock::now();
    if (haveAsked.exchange(false)) lastAsked = now;
    return now - lastAsked < LONGEST_PAUSE;
  }
  void Render(float* moments, int count) override {
    const Taken taken;  // they may wake at any moment
    SoundDevice::Render(moments, count);
  }
  double Delay() const override { return PageSpeakersDelay(context); }
  void SetPaused(bool paused) override {
    PagePauseSpeakers(context, paused);
    lastAsked = Clock::now();  // they take a moment to wake
  }

 private:
  using Clock = std::chrono::steady_clock;
  static constexpr std::chrono::milliseconds LONGEST_PAUSE{500};

  const int context;
  Clock::time_point lastAsked{};
};

}  // namespace

std::unique_ptr<SoundDevice> OpenSpeakers() {
  static const int context = MakeContext();
  return std::make_unique<Speakers>(context);
}

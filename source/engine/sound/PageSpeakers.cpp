#define AL_ALEXT_PROTOTYPES
#include <AL/alc.h>
#include <AL/alext.h>
#include <emscripten/webaudio.h>

#include <array>
#include <atomic>

#include "engine/sound/SoundDevice.h"

extern "C" {
int PageOpenSpeakers(int context);  // they wake with the first touch, since no page may sound before it; their rate
void PagePauseSpeakers(int context, bool paused);
double PageSpeakersDelay(int context);
}

namespace {

constexpr int MOMENTS = 128;  // browsers have no other number

alignas(16) std::array<char, 1 << 17> stack;  // of the speakers' thread
std::atomic_flag isTaken;                     // the device, by one of the two threads
ALCdevice* playing = nullptr;
std::atomic<bool> areAwake = false;

void Play(ALCdevice* device) {
  while (isTaken.test_and_set()) continue;  // for a part of a millisecond
  playing = device;
  isTaken.clear();
}

// On the speakers' thread, which must never wait.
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
  areAwake = true;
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
  EmscriptenWebAudioCreateAttributes attributes = {"interactive", 0};
  const int context = emscripten_create_audio_context(&attributes);
  emscripten_start_wasm_audio_worklet_thread_async(context, stack.data(), stack.size(), Prepare, nullptr);
  return context;
}

// A browser's speakers take the sound themselves, a little at a time and on a thread of their own, so that no frame of the
// game can be too late for them.
class Speakers : public SoundDevice {
 public:
  explicit Speakers(int context)
      : SoundDevice(alcLoopbackOpenDeviceSOFT(nullptr), PageOpenSpeakers(context)), context(context) {}
  ~Speakers() override { Play(nullptr); }
  void Begin() override {
    SoundDevice::Begin();
    Play(device);
  }
  bool AreSpeakers() const override { return true; }
  bool IsRunning() const override { return areAwake; }
  void Render(float* moments, int count) override {
    Play(nullptr);  // they may wake at any moment
    SoundDevice::Render(moments, count);
    Play(device);
  }
  double Delay() const override { return PageSpeakersDelay(context); }
  void SetPaused(bool paused) override { PagePauseSpeakers(context, paused); }

 private:
  const int context;
};

}  // namespace

std::unique_ptr<SoundDevice> OpenSpeakers() {
  static const int context = MakeContext();
  return std::make_unique<Speakers>(context);
}

#include "engine/sound/Sound.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "engine/EngineSettings.h"
#include "engine/base/Log.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Voice.h"

namespace {

constexpr int RATE = 44100;
constexpr double SEARCH_PAUSE = 2;  // seconds between two tries to find a device

// The position of a sound moves in steps of one period of the device. The usual period is too long to judge a tap, and the
// library takes another one only from a file that is named before the first device is opened.
void AskForShortPeriods(const std::filesystem::path& content) {
  setenv("ALSOFT_CONF", std::filesystem::absolute(content / "openal.conf").c_str(), 0);
}

}  // namespace

// Opening one takes its time and may happen on any thread. Without speakers, or when there are none, it renders into memory.
struct Sound::Device {
  explicit Device(bool hasSpeakers) : device(hasSpeakers ? alcOpenDevice(nullptr) : nullptr), isLoopback(!device) {
    if (isLoopback) device = alcLoopbackOpenDeviceSOFT(nullptr);
  }
  void Begin() {
    const ALCint loopbackFormat[] = {
        ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, RATE, 0};
    context = alcCreateContext(device, isLoopback ? loopbackFormat : nullptr);
    alcMakeContextCurrent(context);
  }
  ~Device() {
    if (context) alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
  }
  Device(const Device&) = delete;

  ALCdevice* device;
  ALCcontext* context = nullptr;
  const bool isLoopback;
};

Sound::Sound(const EngineSettings& settings) : isRendered(!settings.hasSpeakers) {
  AskForShortPeriods(settings.content);
  device = std::make_unique<Device>(settings.hasSpeakers);
  if (device->isLoopback && settings.hasSpeakers) Log::Warning("there is no sound card; the sound goes nowhere");
  device->Begin();
}

Sound::~Sound() = default;

std::shared_ptr<AudioClip::Samples> Sound::MakeSamples() {
  std::erase_if(samples, [](const auto& each) { return each.expired(); });
  auto made = std::make_shared<AudioClip::Samples>();
  samples.push_back(made);
  return made;
}

// --- the device ------------------------------------------------------------------------------------------------------

bool Sound::HasDevice() const {
  ALCint isThere = ALC_TRUE;
  alcGetIntegerv(device->device, ALC_CONNECTED, 1, &isThere);
  return isThere == ALC_TRUE;
}

void Sound::Interrupt() {
  for (Voice* voice : voices) voice->Leave();
  onInterrupted.Raise();
}

void Sound::LookAfterDevice(double seconds) {
  const bool isGone = !HasDevice();
  if (isGone && !search.valid()) {
    Log::Warning("the sound device went away");
    isDeviceMissed = true;
    sinceSearch = SEARCH_PAUSE;
    Interrupt();
  }
  if (!isDeviceMissed) return;
  sinceSearch += seconds;
  if (!search.valid() && sinceSearch > SEARCH_PAUSE)
    search = std::async(std::launch::async, [] { return std::make_unique<Device>(true); });
  if (!search.valid() || search.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
  std::unique_ptr<Device> found = search.get();
  sinceSearch = 0;
  isDeviceMissed = found->isLoopback;
  if (isGone || !isDeviceMissed) MoveTo(std::move(found));
}

void Sound::ChangeDevice() { MoveTo(std::make_unique<Device>(!isRendered)); }

void Sound::MoveTo(std::unique_ptr<Device> next) {
  for (Voice* voice : voices) voice->Leave();
  for (const auto& each : samples)
    if (const auto sound = each.lock()) sound->Leave();
  device = std::move(next);
  device->Begin();
  delay = 0;
  SetPaused(isPaused);
  onInterrupted.Raise();  // a song takes a moment to be read again
}

// --- what is heard ---------------------------------------------------------------------------------------------------

void Sound::SetGroupVolume(const std::string& group, float volume) { groupVolumes[group] = volume; }

void Sound::SetGroupDecibels(const std::string& group, float decibels) {
  SetGroupVolume(group, decibels <= -80 ? 0 : std::pow(10.0f, decibels / 20));
}

float Sound::GroupVolume(std::string_view group) const {
  const auto found = groupVolumes.find(group);
  return found == groupVolumes.end() ? 1 : found->second;
}

void Sound::Follow(AudioSource& source) {
  if (std::ranges::find(playing, &source, &Ref<AudioSource>::get) == playing.end()) playing.emplace_back(source);
}

// One that got no source is left out, for it would keep the others from starting.
void Sound::SetRunning(uint32_t source, bool runs) {
  if (source == 0) return;
  const Together alone(*this);
  Forget(source);
  (runs ? starting : halting).push_back(source);
}

void Sound::Forget(uint32_t source) {
  std::erase(starting, source);
  std::erase(halting, source);
}

Sound::Together::~Together() {
  if (--sound.gathering > 0) return;
  if (!sound.starting.empty())
    for (Voice* voice : sound.voices) voice->Feed();
  alSourcePausev(static_cast<ALsizei>(sound.halting.size()), sound.halting.data());
  alSourcePlayv(static_cast<ALsizei>(sound.starting.size()), sound.starting.data());
  sound.halting.clear();
  sound.starting.clear();
}

// One that had nothing left to play has fallen behind the others.
void Sound::FeedVoices() {
  bool areTogether = true;
  for (Voice* voice : voices) areTogether = voice->Feed() && areTogether;
  if (!areTogether) Interrupt();
}

void Sound::Step(double seconds) {
  LookAfterDevice(seconds);
  FeedVoices();
  for (const Ref<AudioSource>& source : playing)
    if (source) source->TakeOverValues();
  if (device->isLoopback)
    Render(seconds);
  else
    MeasureDelay(seconds);
  std::erase_if(playing, [](const Ref<AudioSource>& source) { return !source || !source->NoticeEnds(); });
}

void Sound::SetPaused(bool paused) {
  isPaused = paused;
  if (device->isLoopback) return;
  if (paused)
    alcDevicePauseSOFT(device->device);
  else
    alcDeviceResumeSOFT(device->device);
}

void Sound::Render(double seconds) {
  if (isPaused) return;
  owed += seconds * RATE;
  const auto count = static_cast<size_t>(owed);
  owed -= static_cast<double>(count);
  part.resize(count * 2);
  alcRenderSamplesSOFT(device->device, part.data(), static_cast<ALCsizei>(count));
  peak = 0;
  for (const float sample : part) peak = std::max(peak, std::abs(sample));
  if (isRecording) recorded.insert(recorded.end(), part.begin(), part.end());
}

// Averaged over a second, for some devices report it in leaps.
void Sound::MeasureDelay(double seconds) {
  ALCint64SOFT now = 0;
  alcGetInteger64vSOFT(device->device, ALC_DEVICE_LATENCY_SOFT, 1, &now);
  const double measured = static_cast<double>(now) / 1e9;
  delay = delay == 0 ? measured : delay + (measured - delay) * std::min(seconds, 1.0);
}

bool Sound::SaveRecorded(const std::filesystem::path& file) const {
  std::filesystem::create_directories(file.parent_path());
  SF_INFO format = {.samplerate = RATE, .channels = 2, .format = SF_FORMAT_WAV | SF_FORMAT_PCM_16};
  SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &format);
  if (!out) return false;
  const auto count = static_cast<sf_count_t>(recorded.size());
  const bool isWhole = sf_write_float(out, recorded.data(), count) == count;
  return sf_close(out) == 0 && isWhole;
}

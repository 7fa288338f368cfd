#include "engine/sound/Sound.h"

#include <AL/al.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <fstream>
#include <utility>

#include "engine/EngineSettings.h"
#include "engine/base/Log.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Samples.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/Voice.h"

namespace {

constexpr double SEARCH_PAUSE = 2;  // seconds between two searches for a device

// Makes OpenAL mix in short steps. The position of a sound advances by one such step at a time, and the default step is too
// long to judge a tap. The length of a step can only be set in a configuration file, and OpenAL has to know the path of this
// file before the first device is opened.
void AskForShortPeriods(const std::filesystem::path& content) {
  setenv("ALSOFT_CONF", std::filesystem::absolute(content / "openal.conf").c_str(), 0);
}

}  // namespace

Sound::Sound(const EngineSettings& settings) : rendersToMemory(!settings.hasSpeakers) {
  AskForShortPeriods(settings.content);
  device = rendersToMemory ? std::make_unique<SoundDevice>() : OpenSpeakers();
  if (!rendersToMemory && !device->IsAudible()) Log::Warning("no speakers were found; the game plays without sound");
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

bool Sound::HasDevice() const { return device->IsConnected(); }

void Sound::HandleInterruption() {
  for (Voice* voice : voices) voice->Release();
  onInterrupted.Raise();
}

void Sound::LookAfterDevice(double seconds) {
  const bool isGone = !HasDevice();
  if (isGone && !search.valid()) {
    Log::Warning("the sound device has disappeared; searching for another one");
    isDeviceMissed = true;
    sinceSearch = SEARCH_PAUSE;
    HandleInterruption();
  }
  if (!isDeviceMissed) return;
  sinceSearch += seconds;
  if (!search.valid() && sinceSearch > SEARCH_PAUSE) search = std::async(std::launch::async, OpenSpeakers);
  if (!search.valid() || search.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
  std::unique_ptr<SoundDevice> found = search.get();
  sinceSearch = 0;
  isDeviceMissed = !found->IsAudible();
  if (isGone || !isDeviceMissed) MoveTo(std::move(found));
}

void Sound::ChangeDevice() { MoveTo(rendersToMemory ? std::make_unique<SoundDevice>() : OpenSpeakers()); }

void Sound::MoveTo(std::unique_ptr<SoundDevice> next) {
  for (Voice* voice : voices) voice->Release();
  for (const auto& each : samples)
    if (const auto sound = each.lock()) sound->Release();
  device = std::move(next);
  device->Begin();
  latency = 0;
  SetPaused(isPaused);
  onInterrupted.Raise();  // lets the game pause: all sounds were freed with the old device, and must be read again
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

void Sound::AddPlaying(AudioSource& source) {
  if (std::ranges::find(playing, &source, &Ref<AudioSource>::get) == playing.end()) playing.emplace_back(source);
}

// Starts or pauses a source of OpenAL. While a SyncScope exists, sources are only collected; they start or pause together
// when the SyncScope is destroyed. Source 0 stands for none and is ignored, because OpenAL would refuse to start a group of
// sources that contains it.
void Sound::SetRunning(uint32_t source, bool runs) {
  if (source == 0) return;
  const SyncScope alone(*this);
  Forget(source);
  (runs ? starting : halting).push_back(source);
}

void Sound::Forget(uint32_t source) {
  std::erase(starting, source);
  std::erase(halting, source);
}

Sound::SyncScope::~SyncScope() {
  if (--sound.gathering > 0) return;
  if (!sound.starting.empty())
    for (Voice* voice : sound.voices) voice->Feed();
  alSourcePausev(static_cast<ALsizei>(sound.halting.size()), sound.halting.data());
  alSourcePlayv(static_cast<ALsizei>(sound.starting.size()), sound.starting.data());
  sound.halting.clear();
  sound.starting.clear();
}

// Gives all voices more sound to play. If a voice had run out of sound, it lags behind the others, so all voices are stopped
// and start again together.
void Sound::FeedVoices() {
  bool areTogether = true;
  for (Voice* voice : voices) areTogether = voice->Feed() && areTogether;
  if (!areTogether) HandleInterruption();
}

void Sound::Step(double seconds) {
  LookAfterDevice(seconds);
  FeedVoices();
  for (const Ref<AudioSource>& source : playing)
    if (source) source->ApplyFields();
  const bool isRunning = device->IsRunning();
  // The speakers may stop by themselves, for example for a phone call.
  if (std::exchange(wasRunning, isRunning) && !isRunning && !isPaused) {
    Log::Warning("the speakers have stopped; the game goes on without sound");
    onInterrupted.Raise();
  }
  if (isRunning)
    MeasureDelay(seconds);
  else
    Render(seconds);
  std::erase_if(playing, [](const Ref<AudioSource>& source) { return !source || !source->NoticeEnds(); });
}

void Sound::SetPaused(bool paused) {
  isPaused = paused;
  device->SetPaused(paused);
}

void Sound::Render(double seconds) {
  if (isPaused) return;
  owed += seconds * device->rate;
  const auto count = static_cast<size_t>(owed);
  owed -= static_cast<double>(count);
  part.resize(count * 2);
  device->Render(part.data(), static_cast<int>(count));
  peak = 0;
  for (const float sample : part) peak = std::max(peak, std::abs(sample));
  if (isRecording) recorded.insert(recorded.end(), part.begin(), part.end());
}

// Averages the device's delay over a second, because some devices report values that jump.
void Sound::MeasureDelay(double seconds) {
  const double measured = device->Latency();
  latency = latency == 0 ? measured : latency + (measured - latency) * std::min(seconds, 1.0);
}

void Sound::Record(bool on) {
  if (on) recorded.clear();
  isRecording = on;
}

bool Sound::SaveRecording(const std::filesystem::path& file) const {
  std::filesystem::create_directories(file.parent_path());
  const auto bytes = static_cast<uint32_t>(recorded.size() * sizeof(int16_t));
  const struct {
    char riff[4] = {'R', 'I', 'F', 'F'};
    uint32_t rest;
    char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
    uint32_t formatSize = 16;
    uint16_t format = 1, channels = 2;  // format 1: uncompressed samples
    uint32_t rate = SoundDevice::RATE, bytesPerSecond = SoundDevice::RATE * 4;
    uint16_t bytesPerFrame = 4, bits = 16;
    char data[4] = {'d', 'a', 't', 'a'};
    uint32_t size;
  } head = {.rest = bytes + 36, .size = bytes};
  std::vector<int16_t> samples;
  for (const float value : recorded)
    samples.push_back(static_cast<int16_t>(std::lrint(std::clamp(value, -1.0f, 1.0f) * 32767)));
  std::ofstream out(file, std::ios::binary);
  out.write(reinterpret_cast<const char*>(&head), sizeof(head));
  out.write(reinterpret_cast<const char*>(samples.data()), bytes);
  return !out.flush().fail();
}

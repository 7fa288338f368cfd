#include "engine/film/VideoSurface.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Textures.h"
#include "engine/files/Resources.h"
#include "engine/film/FilmReader.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Graphic.h"

static constexpr double LONGEST_WAIT = 3;  // seconds that a film may take to open; after that, it has failed

VideoSurface::VideoSurface() = default;

VideoSurface::~VideoSurface() {
  if (sprite && engine) engine->screen.GetTextures().Destroy(sprite->page);
}

void VideoSurface::OnWake() {
  sprite = std::make_unique<Sprite>();
  sprite->page = engine->screen.GetTextures().Create(1, 1);
  if (auto* renderer = Object().Get<SpriteRenderer>()) renderer->sprite = sprite.get();
  if (auto* image = Object().Get<Image>()) image->sprite = sprite.get();
  Load();
}

// --- the file --------------------------------------------------------------------------------------------------------

void VideoSurface::Load() {
  if (loaded == video) return;
  loaded = video;
  reader.reset();
  length = time = 0;
  loadedAt = engine->clock.real;
  const auto file = engine->resources.FindFile(video, {".mp4"});
  if (!file) return Fail("there is no such film");
  reader = std::make_unique<FilmReader>(file->string());
}

void VideoSurface::Unload() {
  if (AudioClip* sound = Sound()) sound->Unload();
  reader.reset();
  loaded.clear();
}

void VideoSurface::Fail(const std::string& reason) {
  Log::Error("film \"{}\": {}", loaded, reason);
  reader.reset();
}

bool VideoSurface::IsReady() {
  if (!reader || length > 0) return true;
  if (engine->sound.RendersToMemory()) reader->WaitFor(startTime + time);
  const FilmReader::State state = reader->GetState();
  if (state == FilmReader::State::OPEN)
    length = (endTime > 0 ? std::min<double>(endTime, reader->Length()) : reader->Length()) - startTime;
  else if (state == FilmReader::State::BROKEN)
    Fail(reader->Problem());
  else if (engine->clock.real > loadedAt + LONGEST_WAIT)
    Fail("it takes too long to open");
  else
    return false;
  if (reader && length <= 0) Fail("startTime is not before the end");
  return true;
}

bool VideoSurface::HasBeenShown() { return reader && Length() > 0 && reader->SecondsShown() >= startTime + length; }

AudioClip* VideoSurface::Sound() const { return engine->resources.Load<AudioClip>(video); }

// --- the picture -----------------------------------------------------------------------------------------------------

void VideoSurface::Show(double seconds) {
  isPlaying = false;
  ShowFrameAt(seconds);
}

void VideoSurface::ShowFrameAt(double seconds) {
  const bool isReady = IsReady();
  time = loop && length > 0 ? std::fmod(seconds, length) : seconds;
  if (!isReady) return;
  if (reader && engine->sound.RendersToMemory()) reader->WaitFor(startTime + time);  // tests must always show the same frame
  if (auto frame = reader ? reader->FrameAt(startTime + time) : nullptr) {
    sprite->uvRect = cut;
    sprite->size = glm::vec2(frame->width, frame->height) * glm::vec2(cut.z - cut.x, cut.w - cut.y);
    engine->screen.GetTextures().Show(sprite->page, std::move(frame));
  }
  if (!isUnderWay && time > 0 && time < length) {
    isUnderWay = true;
    onStarted.Raise();
  } else if (isUnderWay && time >= length) {
    isUnderWay = false;
    onEnded.Raise();
  }
}

void VideoSurface::OnLateUpdate() {
  auto* renderer = Object().Get<SpriteRenderer>();
  if (!camera || !renderer || sprite->size.x <= 0) return;
  const glm::vec3 scale = Object().WorldScale();
  const glm::vec2 seen = camera->size * 2 * glm::vec2(engine->screen.Aspect(), 1);
  const glm::vec2 times = seen / sprite->size;
  renderer->size = sprite->size * std::max(times.x, times.y) / glm::vec2(scale);
  Object().SetWorldPosition({glm::vec2(camera->Object().WorldPosition()), Object().WorldPosition().z});
}

// --- playing by itself -----------------------------------------------------------------------------------------------

void VideoSurface::OnEnable() {
  if (playsOnEnable) Play();
}

void VideoSurface::Play() {
  isPlaying = true;
  if (time >= length) time = 0;
  if (reader) time = std::max(time, reader->SecondsShown() - startTime);
  auto* sound = Object().Get<AudioSource>();
  if (!sound) return;
  if (!sound->clip) sound->clip = Sound();
  sound->SetTime(startTime + time);
  sound->Play();
}

void VideoSurface::Pause() {
  isPlaying = false;
  if (auto* sound = Object().Get<AudioSource>()) sound->Pause();
}

// Keeps the film in time with its sound. If the sound ends first, the rest of the film is silent.
void VideoSurface::OnUpdate() {
  if (!isPlaying || !IsReady()) return;
  const auto* sound = Object().Get<AudioSource>();
  ShowFrameAt(sound && sound->IsPlaying() ? sound->Time() - startTime : time + engine->clock.delta);
  if (time < length) return;
  Pause();
  if (!reader) onEnded.Raise();
}

void VideoSurface::Describe(Type<VideoSurface>& type) {
  type.Field("video", &VideoSurface::video)
      .Field("startTime", &VideoSurface::startTime)
      .Field("endTime", &VideoSurface::endTime)
      .Field("playsOnEnable", &VideoSurface::playsOnEnable)
      .Field("loop", &VideoSurface::loop)
      .Field("cut", &VideoSurface::cut)
      .Field("camera", &VideoSurface::camera)
      .Action("Play", &VideoSurface::Play)
      .Action("Pause", &VideoSurface::Pause);
}
REGISTER_TYPE(VideoSurface);

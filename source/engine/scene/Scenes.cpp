#include "engine/scene/Scenes.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Textures.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "engine/touch/Input.h"

static constexpr float PROGRESS_WHEN_READ = 0.9f;

Scenes::Scenes() = default;
Scenes::~Scenes() = default;

void Scenes::Load(const std::string& scene) { Preload(scene)->mayBegin = true; }

std::shared_ptr<SceneLoad> Scenes::Preload(const std::string& scene) {
  if (next) next->isDone = true;
  next = std::make_shared<SceneLoad>();
  next->name = scene;
  return next;
}

// Reads the requested scene and begins it, one frame after the request. Before that, the caller of Preload can set
// `mayBegin` to false, so that the scene waits after it has been read.
void Scenes::Step() {
  const std::shared_ptr<SceneLoad> load = next;
  if (!load) return;
  if (!load->tree && !Read(*load)) {
    load->isDone = true;
    next = nullptr;
  } else if (load->mayBegin) {
    Begin(*load);
  }
}

bool Scenes::Exists(const std::string& scene) const {
  return engine->resources.FindFile("scenes/" + scene, {".json"}).has_value();
}

bool Scenes::Read(SceneLoad& load) {
  const auto json = engine->resources.ReadJson("scenes/" + load.name, ".json");
  if (!json && !Exists(load.name)) Log::Error("there is no scene \"{}\"", load.name);
  if (!json) engine->resources.ReportMissing("scenes/" + load.name);
  if (!json) return false;
  load.tree = BuildObject(*json, load.name + ".json");
  if (!json->Has("name")) load.tree->name = load.name;
  load.progress = PROGRESS_WHEN_READ;
  return true;
}

bool Scenes::HasJustBegun() const { return !name.empty() && engine->clock.frame == firstFrame; }

void Scenes::Begin(SceneLoad& load) {
  next = nullptr;
  firstFrame = engine->clock.frame;
  engine->input.Cancel();
  engine->world.DestroyScene();
  engine->screen.GetTextures().BeginScene();
  name = load.name;
  engine->clock.scene = 0;
  engine->world.Adopt(std::move(load.tree));
  load.progress = 1;
  load.isDone = true;
}

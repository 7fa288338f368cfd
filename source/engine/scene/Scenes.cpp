#include "engine/scene/Scenes.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "engine/touch/Input.h"

static constexpr float PROGRESS_WHEN_READ = 0.9f;

Scenes::Scenes() = default;
Scenes::~Scenes() = default;

void Scenes::Load(const std::string& scene) { LoadInBackground(scene)->mayBegin = true; }

std::shared_ptr<SceneLoad> Scenes::LoadInBackground(const std::string& scene) {
  if (next) next->isDone = true;
  next = std::make_shared<SceneLoad>();
  next->name = scene;
  return next;
}

// A load takes one frame to be read, so that its caller can still hold it back.
void Scenes::Step() {
  const std::shared_ptr<SceneLoad> load = next;
  if (!load) return;
  if (!load->tree) {
    const auto text = engine->resources.ReadText("scenes/" + load->name);
    if (!text) {
      Log::Error("there is no scene \"{}\"", load->name);
      load->isDone = true;
      next = nullptr;
      return;
    }
    Json json;
    try {
      json = Json::Parse(*text);
    } catch (const JsonError& error) {
      Log::Error("scenes/{}.json: {}", load->name, error.what());
    }
    load->tree = BuildObject(json, load->name + ".json");
    if (!json.Has("name")) load->tree->name = load->name;
    load->progress = PROGRESS_WHEN_READ;
  }
  if (load->mayBegin) Begin(*load);
}

void Scenes::Begin(SceneLoad& load) {
  next = nullptr;
  engine->input.Cancel();
  engine->preferences.Save();
  engine->world.DestroyScene();
  name = load.name;
  engine->clock.scene = 0;
  engine->world.Adopt(std::move(load.tree));
  load.progress = 1;
  load.isDone = true;
}

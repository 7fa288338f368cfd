#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"

// An engine for one benchmark, without a window or speakers. It saves values in a temporary folder.
struct BenchGame {
  BenchGame() : game(Settings()) {}

  static EngineSettings Settings() {
    EngineSettings settings;
    settings.data = std::filesystem::temp_directory_path() / "zarbo-bench";
    return settings;
  }
  SceneObject& Build(const std::string& json) { return game.world.Adopt(BuildObject(Json::Parse(json), "bench")); }

  Engine game;
};

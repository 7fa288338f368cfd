#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"

// Gives each test its own engine, with an empty folder for saved data and a content folder that the test can write to. An
// error in the log fails the test, unless the test expects it and removes it with TakeErrors.
class TestGame : public testing::Test {
 protected:
  explicit TestGame(bool usesGameContent = false) {
    ForgetLastTest();
    folder = std::filesystem::path(testing::TempDir()) / fmt::format("zarbo-test-{}", getpid());  // a new one for each run
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    settings.data = folder / "data";
    if (!usesGameContent) settings.content = folder / "content";
    Log::SetSink([this](Log::Level level, const std::string& text) {
      if (level == Log::Level::ERROR) errors.push_back(text);
    });
    Restart();
  }

  ~TestGame() override {
    game.reset();
    Log::SetSink(nullptr);
    for (const std::string& error : errors) ADD_FAILURE() << "an error that the test did not expect: " << error;
    std::filesystem::remove_all(folder);
  }

  // Closes the game and opens it again, as a player would.
  void Restart() {
    game.reset();
    game = std::make_unique<Engine>(settings);
  }
  void RestartInWindow(int width, int height) {  // pixels
    settings.width = width;
    settings.height = height;
    Restart();
  }

  void Frames(int count, double seconds = 1.0 / 60) {
    for (int i = 0; i < count; ++i) game->RunFrame(seconds);
  }
  void Wait(double seconds) { Frames(static_cast<int>(seconds * 60 + 0.5)); }

  void WriteContent(const std::string& name, const std::string& text) {
    const auto path = folder / "content" / name;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path) << text;
  }

  // Builds objects from JSON, which has the format of a scene file, and adds them to the world.
  SceneObject& Build(const std::string& json) { return game->world.Adopt(BuildObject(Json::Parse(json), "test")); }

  std::vector<std::string> TakeErrors() { return std::exchange(errors, {}); }

  EngineSettings settings;
  std::filesystem::path folder;
  std::unique_ptr<Engine> game;

 private:
  static void ForgetLastTest();

  std::vector<std::string> errors;
};

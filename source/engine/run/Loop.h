#pragma once

#include <functional>

class Engine;
struct EngineSettings;

// Opens the window and runs the game until the player closes it. `start` loads the first scene.
void RunInWindow(const EngineSettings& settings, const std::function<void(Engine&)>& start);

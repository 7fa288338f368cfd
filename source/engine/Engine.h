#pragma once

#include <memory>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Routine.h"

class Animations;
class Canvases;
class Contacts;
class Files;
class Input;
class GlyphCache;
class PlatformServices;
class Preferences;
class Resources;
class Scenes;
class Screen;
class Sound;
class Tweens;
class World;

struct EngineSettings;

// All services of the running game, and the function that runs a frame. There is one Engine at a time, and all code reaches
// it as `engine`. A test creates its own and calls RunFrame itself.
class Engine {
 public:
  explicit Engine(const EngineSettings& settings);
  ~Engine();

  // Runs one frame. `seconds` is the real time that has passed since the previous frame.
  void RunFrame(double seconds);
  void Pause(bool paused);  // true: the application goes to the background; false: it returns
  void Quit() { isQuitting = true; }
  bool IsQuitting() const { return isQuitting; }

  const bool isDevelopment;  // enables the developers' keys and console
  const bool isMobile;

 private:
  struct Services;
  std::unique_ptr<Services> services;
  bool isQuitting = false;

 public:
  Clock& clock;
  Random& random;
  Files& files;              // the folder that the game may write to
  Preferences& preferences;  // the player's saved values
  Resources& resources;      // the files that the game ships with
  Screen& screen;
  Input& input;
  Sound& sound;
  PlatformServices& platform;  // advertisements, analytics, the store ...
  Routines& routines;
  Tweens& tweens;
  Animations& animations;
  Contacts& contacts;
  GlyphCache& glyphs;
  Canvases& canvases;
  World& world;
  Scenes& scenes;
};

extern Engine* engine;

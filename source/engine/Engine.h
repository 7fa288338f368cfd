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
class Letters;
class Outside;
class Preferences;
class Resources;
class Scenes;
class Screen;
class Sound;
class Tweens;
class World;

struct EngineSettings;

// Everything that exists once while the game runs, and the loop that moves it. There is one at a time, and everybody finds
// it under the name `engine`; a test makes its own and moves its clocks by hand.
class Engine {
 public:
  explicit Engine(const EngineSettings& settings);
  ~Engine();

  // One frame of the game, `seconds` of real time after the one before. Its order is written down in Engine.cpp and nowhere
  // else.
  void Frame(double seconds);
  void Pause(bool paused);  // the application goes to the background or returns
  void Quit() { isQuitting = true; }
  bool IsQuitting() const { return isQuitting; }

  const bool isDevelopment;  // keys for developers work
  const bool isMobile;

 private:
  struct Services;
  std::unique_ptr<Services> services;
  bool isQuitting = false;

 public:
  Clock& clock;
  Random& random;
  Files& files;              // the writable data folder
  Preferences& preferences;  // the player's saved values
  Resources& resources;      // what the game was packed with
  Screen& screen;
  Input& input;
  Sound& sound;
  Outside& outside;  // advertisements, analytics, the store ...
  Routines& routines;
  Tweens& tweens;
  Animations& animations;
  Contacts& contacts;
  Letters& letters;
  Canvases& canvases;
  World& world;
  Scenes& scenes;
};

extern Engine* engine;

#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

#include "engine/draw/Backdrop.h"

// The settings of an engine, chosen by the game or by a test before the engine starts.
struct EngineSettings {
  std::filesystem::path content = "content";     // the game's scenes, songs and other data
  std::filesystem::path pictures = "build/art";  // the texture sheets made from content/art
  std::filesystem::path font = "content/fonts/quicksand-bold.ttf";
  std::filesystem::path data;     // where the game saves values and files; empty: the player's own folder
  int width = 540, height = 960;  // size of the window, in pixels; more on a high-density display
  std::string title = "Zarbo", version;
  std::filesystem::path icon = "page/icon-192.png";
  Backdrop backdrop;
  bool hasWindow = false;    // false: frames are drawn in memory, and only on request
  bool hasSpeakers = false;  // false: sound is rendered into memory, in step with the frames
  bool isMobile = false;     // true: the game behaves as on a phone, whatever it runs on
  bool isDevelopment = false;
  uint64_t seed = 1;
};

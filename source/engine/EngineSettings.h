#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

// What a program, a rehearsal or a test decides before the engine starts.
struct EngineSettings {
  std::filesystem::path content = "content";     // what authors edit
  std::filesystem::path pictures = "build/art";  // the texture sheets made from content/art
  std::filesystem::path font = "content/fonts/quicksand-bold.ttf";
  std::filesystem::path data;     // saved values and files; empty: the player's own folder
  int width = 540, height = 960;  // of the window, in pixels
  std::string title = "Zarbo", version;
  std::filesystem::path icon = "page/icon-192.png";
  bool hasWindow = false;    // false: pictures are drawn in memory, and only when asked for
  bool hasSpeakers = false;  // false: sound is rendered into memory, in step with the frames
  bool isMobile = false;     // how the game should behave, not what it runs on
  bool isDevelopment = false;
  uint64_t seed = 1;
};

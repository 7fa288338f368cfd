#pragma once

#include <filesystem>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <optional>

class DrawList;
class Textures;
struct EngineSettings;

// The game's window, and the viewport inside it that shows the game: at most 3:4 wide, with dark margins at the sides. Draws
// a whole frame in a few draw calls.
class Screen {
 public:
  explicit Screen(const EngineSettings& settings);
  ~Screen();

  int Width() const { return width; }  // width of the viewport in pixels, without the margins
  int Height() const { return height; }
  float Aspect() const { return static_cast<float>(width) / static_cast<float>(height); }
  glm::vec2 WindowSize() const;  // in pixels, including the margins at the sides
  glm::vec4 notches{0};          // pixels taken by notches and rounded corners: left, bottom, right, top of the window
  glm::vec4 SafeArea() const;    // the viewport without notches: left, bottom, width, height
  void Resize(int windowWidth, int windowHeight);
  double MatchRefreshRate();  // call once a frame; returns how long a frame stays on the screen, in seconds
  glm::vec2 WindowToViewport(glm::vec2 window) const;  // y points down in the window, and up in the viewport

  void Draw();  // draws the world; without a window, only updates LastFrame()
  // Fades from the last frame to the next ones, while the game goes on. `area` is the part of the screen that fades: left,
  // bottom, right, top, in pixels. Without an area, the whole screen fades.
  void Dissolve(std::optional<glm::vec4> area = {});
  void EndDissolve();  // shows the new view at once
  Textures& GetTextures();
  bool CanRemoveCover() const;  // whether all pictures behind a full-screen cover are loaded, so that it can be removed
  const DrawList& LastFrame() const;
  bool SaveScreenshot(const std::filesystem::path& file);  // draws a frame and saves it as a PNG

 private:
  int MarginWidth() const;  // in pixels; both margins have the same width
  void Compose();
  bool Render();

  struct Backend;
  std::unique_ptr<Backend> backend;
  int width = 0, height = 0;
};

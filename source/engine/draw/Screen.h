#pragma once

#include <filesystem>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>

class DrawList;
class Textures;
struct EngineSettings;

// The picture that the player sees: the window's size, the part of it that the game fills (never wider than 3:4, with night
// at the sides), and the drawing of a whole frame in a few calls.
class Screen {
 public:
  explicit Screen(const EngineSettings& settings);
  ~Screen();

  int Width() const { return width; }  // of the game's part, in pixels
  int Height() const { return height; }
  float Aspect() const { return static_cast<float>(width) / static_cast<float>(height); }
  glm::vec2 WindowSize() const;  // with the night at the sides
  glm::vec4 notches{0};          // how far they and rounded corners reach in: left, bottom, right, top
  glm::vec4 SafeArea() const;    // left, bottom, width, height: free of them
  void Resize(int windowWidth, int windowHeight);
  double FollowDisplay();                        // once a frame; gives for how many seconds a picture is shown
  glm::vec2 FromWindow(glm::vec2 window) const;  // from a window's point (y down) to a pixel of the game's part (y up)

  void Draw();      // the whole world, now; without a window only the layout of the frame is made, not its pixels
  void Dissolve();  // what is seen now fades into what comes. Only the eye is told: nothing else waits for it
  Textures& GetTextures();
  bool CanUncover() const;        // what a sheet over the whole screen hides can be shown without a halt
  const DrawList& Frame() const;  // as it was drawn last
  bool SavePicture(const std::filesystem::path& file);  // draws and writes a PNG

 private:
  int Night() const;  // at either side
  void Compose();
  bool Render();

  struct Backend;
  std::unique_ptr<Backend> backend;
  int width = 0, height = 0;
};

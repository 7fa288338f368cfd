#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

struct SDL_Renderer;
struct SDL_Texture;

// Fades from one view to the next: keeps the last frame of the old view, and fades it out over the new one. If the new view
// is still loading pictures, the fade waits briefly.
class CrossFade {
 public:
  void Capture(SDL_Renderer* renderer, glm::ivec2 size, const std::function<void()>& drawPicture);
  void AddArea(glm::ivec4 more);  // makes this part of the view fade: left, top, right, bottom; call after Capture
  void Step(float seconds, bool isNewViewLoaded);
  void Draw(SDL_Renderer* renderer) const;
  void Release();  // call before the renderer is destroyed

 private:
  SDL_Texture* picture = nullptr;
  glm::ivec4 area{0};
  float strength = 0;
  float waitLeft = 0;  // seconds left to wait for missing pictures
};

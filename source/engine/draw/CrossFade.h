#pragma once

#include <SDL.h>

#include <functional>
#include <glm/vec2.hpp>
#include <vector>

// Fades from one view to the next: keeps the last frame of the old view, and fades it out over the new one. If the new view
// is still loading pictures, the fade waits briefly.
class CrossFade {
 public:
  void Capture(SDL_Renderer* renderer, glm::ivec2 size, const std::function<void()>& drawPicture);
  void AddArea(SDL_Rect more);  // makes this part of the view fade, in pixels; call after Capture
  void Step(float seconds, bool isNewViewLoaded);
  void Draw(SDL_Renderer* renderer) const;
  void Release();  // call before the renderer is destroyed

 private:
  SDL_Texture* picture = nullptr;
  std::vector<SDL_Rect> areas;
  float strength = 0;
  float waitLeft = 0;  // seconds left to wait for missing pictures
};

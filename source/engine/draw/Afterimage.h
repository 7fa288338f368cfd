#pragma once

#include <functional>
#include <glm/vec2.hpp>

struct SDL_Renderer;
struct SDL_Texture;

// The picture of a moment ago, which fades into the present one.
class Afterimage {
 public:
  void Keep(SDL_Renderer* renderer, glm::ivec2 size, const std::function<void()>& drawPicture);
  void Step(float seconds);
  void Draw(SDL_Renderer* renderer) const;
  void Forget();  // before its renderer goes

 private:
  SDL_Texture* picture = nullptr;
  float strength = 0;
};

#pragma once

#include <functional>
#include <glm/vec2.hpp>

struct SDL_Renderer;
struct SDL_Texture;

// The picture of a moment ago, which fades into the present one. While something is missing in that, it waits a little.
class Afterimage {
 public:
  void Keep(SDL_Renderer* renderer, glm::ivec2 size, const std::function<void()>& drawPicture);
  void Step(float seconds, bool isPresentWhole);
  void Draw(SDL_Renderer* renderer) const;
  void Forget();  // before its renderer goes

 private:
  SDL_Texture* picture = nullptr;
  float strength = 0;
  float patience = 0;  // seconds
};

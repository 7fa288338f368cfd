#pragma once

#include <array>
#include <cstdint>
#include <memory>

struct SDL_Renderer;
struct SDL_Texture;

// One picture of a film, as the decoder left it: the graphics chip makes the colours.
struct FilmFrame {
  double time = 0;  // from when on it is seen, in seconds
  int width = 0, height = 0;
  std::array<const uint8_t*, 3> planes{};  // brightness, and at half the size two of colour
  std::array<int, 3> pitches{};            // bytes from one line to the next
  std::shared_ptr<void> memory;

  SDL_Texture* MakeTexture(SDL_Renderer* renderer) const;  // for pictures like this one; null if there can't be one
  void ShowOn(SDL_Texture* texture) const;
};

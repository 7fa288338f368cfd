#pragma once

#include <array>
#include <cstdint>
#include <memory>

struct SDL_Renderer;
struct SDL_Texture;

// One frame of a film, in YUV as it was decoded. The GPU converts the colours.
struct FilmFrame {
  double time = 0;  // when the frame is first shown, in seconds from the film's start
  int width = 0, height = 0;
  std::array<const uint8_t*, 3> planes{};  // Y, U and V; U and V have half the width and height
  std::array<int, 3> pitches{};            // bytes per row of each plane
  std::shared_ptr<void> memory;            // owns the memory of `planes`; in a browser, holds the video player instead

  // Makes a texture with this frame's size and format. Returns null if that fails.
  SDL_Texture* MakeTexture(SDL_Renderer* renderer) const;
  void UploadTo(SDL_Texture* texture) const;
};

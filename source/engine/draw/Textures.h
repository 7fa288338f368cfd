#pragma once

#include <cstdint>
#include <memory>
#include <span>

struct SDL_Renderer;
struct SDL_Texture;

// The textures by number. Those of packed pictures are read when something on them is first drawn and given back when
// nothing has been for a while; others (letters, downloaded pictures) belong to whoever made them.
class Textures {
 public:
  static constexpr int WHITE = 0;  // one white pixel, for plain shapes

  virtual ~Textures() = default;
  virtual int Create(int width, int height) = 0;                                                             // transparent
  virtual void Update(int page, int x, int y, int width, int height, std::span<const uint32_t> pixels) = 0;  // R, G, B, A
  virtual void Destroy(int page) = 0;
};

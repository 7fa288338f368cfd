#include "engine/draw/Backdrop.h"

#include <SDL_render.h>

#include <array>
#include <bit>

#include "engine/draw/DrawList.h"

void Backdrop::DrawMargin(SDL_Renderer* renderer, float gameEdge, float windowEdge, float height) const {
  const Color clear = night.WithAlpha(0);
  const float middle = horizon * height, outwards = windowEdge > gameEdge ? height : -height;
  const float frame = gameEdge + 0.015f * outwards, shadow = gameEdge + 0.3f * outwards;
  const struct {
    SDL_FPoint from, to;
    std::array<Color, 4> colors;  // at `from`, (to.x, from.y), (from.x, to.y) and `to`
  } parts[] = {{{gameEdge, 0}, {windowEdge, middle}, {night, night, sky, sky}},
               {{gameEdge, middle}, {windowEdge, height}, {sea, sea, night, night}},
               {{gameEdge, 0}, {frame, height}, {night, night, night, night}},
               {{frame, 0}, {shadow, height}, {night, clear, night, clear}}};
  SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
  for (const auto& [from, to, colors] : parts) {
    const SDL_FPoint corners[] = {from, {to.x, from.y}, {from.x, to.y}, to};
    std::array<SDL_Vertex, 4> vertices{};
    for (size_t i = 0; i < vertices.size(); ++i)
      vertices[i] = {corners[i], std::bit_cast<SDL_Color>(PackColor(colors[i])), {}};
    constexpr int TRIANGLES[] = {0, 1, 2, 2, 1, 3};
    SDL_RenderGeometry(renderer, nullptr, vertices.data(), 4, TRIANGLES, 6);
  }
}

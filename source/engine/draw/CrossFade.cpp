#include "engine/draw/CrossFade.h"

#include <algorithm>
#include <utility>

static constexpr float SECONDS = 0.16f;  // how long a fade takes: long enough to look smooth, and over before the next tap
static constexpr float LONGEST_WAIT = 0.3f;
static constexpr float LONGEST_STEP = 1.0f / 30;  // seconds; limits how far a slow frame can advance a fade

void CrossFade::Capture(SDL_Renderer* renderer, glm::ivec2 size, const std::function<void()>& drawPicture) {
  SDL_Texture* latest = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_TARGET, size.x, size.y);
  if (!latest || SDL_SetRenderTarget(renderer, latest) != 0) {
    SDL_DestroyTexture(latest);
    return Release();
  }
  drawPicture();
  Draw(renderer);  // includes the rest of a fade that hasn't ended yet, so that the picture doesn't jump
  SDL_SetRenderTarget(renderer, nullptr);
  SDL_SetTextureBlendMode(latest, SDL_BLENDMODE_BLEND);
  if (!picture) areas.clear();  // otherwise the fade before goes on in its own areas, too
  Release();
  picture = latest;
  strength = 1;
  waitLeft = LONGEST_WAIT;
}

// Joins overlapping areas, so that the old view isn't drawn twice where they overlap.
void CrossFade::AddArea(SDL_Rect more) {
  const auto join = [&more](const SDL_Rect& area) {
    if (!SDL_HasIntersection(&area, &more)) return false;
    SDL_UnionRect(&area, &more, &more);
    return true;
  };
  while (std::erase_if(areas, join) > 0) continue;
  areas.push_back(more);
}

void CrossFade::Step(float seconds, bool isNewViewLoaded) {
  waitLeft -= seconds;
  if (!isNewViewLoaded && waitLeft > 0) return;
  strength -= std::min(seconds, LONGEST_STEP) / SECONDS;
  if (strength <= 0) Release();
}

void CrossFade::Draw(SDL_Renderer* renderer) const {
  if (!picture) return;
  SDL_SetTextureAlphaMod(picture, static_cast<uint8_t>(255 * strength));
  for (const SDL_Rect& area : areas) {
    SDL_RenderSetClipRect(renderer, &area);
    SDL_RenderCopy(renderer, picture, nullptr, nullptr);
  }
  SDL_RenderSetClipRect(renderer, nullptr);
}

void CrossFade::Release() {
  if (picture) SDL_DestroyTexture(std::exchange(picture, nullptr));
}

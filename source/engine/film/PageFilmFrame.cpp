#include <SDL_render.h>

#include "engine/film/FilmFrame.h"

extern "C" void PageShowFilm(void* film);  // on the texture that is bound

// The one format with red first that SDL leaves to the graphics chip as it is.
SDL_Texture* FilmFrame::MakeTexture(SDL_Renderer* renderer) const {
  return SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBX32, SDL_TEXTUREACCESS_STATIC, width, height);
}

// Straight from the browser's player to the graphics chip.
void FilmFrame::ShowOn(SDL_Texture* texture) const {
  SDL_GL_BindTexture(texture, nullptr, nullptr);
  PageShowFilm(memory.get());
  SDL_GL_UnbindTexture(texture);
}

#include "engine/film/FilmFrame.h"

#include <SDL_render.h>

SDL_Texture* FilmFrame::MakeTexture(SDL_Renderer* renderer) const {
  return SDL_CreateTexture(renderer, SDL_PIXELFORMAT_IYUV, SDL_TEXTUREACCESS_STREAMING, width, height);
}

void FilmFrame::UploadTo(SDL_Texture* texture) const {
  const auto& [brightness, blue, red] = planes;
  SDL_UpdateYUVTexture(texture, nullptr, brightness, pitches[0], blue, pitches[1], red, pitches[2]);
}

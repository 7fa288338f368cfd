#include <SDL_render.h>

#include "engine/film/FilmFrame.h"

extern "C" void PageCopyFilmFrame(void* film);  // copies the current frame into the bound texture

// Creates the texture in the format in which browsers deliver the frames of a film: red first, and no transparency. SDL
// passes this format to the GPU unchanged.
SDL_Texture* FilmFrame::MakeTexture(SDL_Renderer* renderer) const {
  return SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBX32, SDL_TEXTUREACCESS_STATIC, width, height);
}

// Copies the frame straight from the browser's video player to the GPU.
void FilmFrame::UploadTo(SDL_Texture* texture) const {
  SDL_GL_BindTexture(texture, nullptr, nullptr);
  PageCopyFilmFrame(memory.get());
  SDL_GL_UnbindTexture(texture);
}

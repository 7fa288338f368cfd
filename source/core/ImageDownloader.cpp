#include "core/ImageDownloader.h"

#include <SDL_image.h>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"

static constexpr uintmax_t MOST_BYTES = 16 << 20;  // no chart and no picture needs more, and memory has an end

static constexpr int LARGEST_PICTURE = 4096;  // pixels on each side

static bool IsAllowed(std::string_view name) {
  if (name.starts_with('/')) name.remove_prefix(1);
  const bool belongsToGame = name.ends_with(".dat") || name.starts_with("preferences.");
  if (!belongsToGame && name != "." && name.find('/') == name.npos) return true;
  Log::Error("\"{}\" is no name for a downloaded file", name);
  return false;
}

bool ImageDownloader::isFileExist(const std::string& name) { return IsAllowed(name) && engine->files.Exists(name); }

std::string ImageDownloader::loadText(const std::string& name) {
  if (!isFileExist(name)) {
    Log::Info("there is no file \"{}\"", name);
    return {};
  }
  if (std::filesystem::file_size(*engine->files.PathOf(name)) > MOST_BYTES) {
    Log::Error("\"{}\" is too large to be read", name);
    return {};
  }
  return engine->files.Read(name).value_or("");
}

bool ImageDownloader::writeText(const std::string& name, const std::string& text) {
  return IsAllowed(name) && engine->files.Write(name, text);
}

// How wide and high a PNG says it is, before anything of it is unpacked.
static bool IsOfSensibleSize(const std::string& png) {
  const auto read = [&](size_t at) {
    uint32_t number = 0;
    for (size_t i = at; i < at + 4; ++i) number = number << 8 | static_cast<unsigned char>(png[i]);
    return number;
  };
  constexpr size_t WIDTH = 16, HEIGHT = 20, HEADER = 24;
  return png.starts_with("\x89PNG") && png.size() > HEADER && read(WIDTH) <= LARGEST_PICTURE &&
         read(HEIGHT) <= LARGEST_PICTURE;
}

std::shared_ptr<Sprite> ImageDownloader::loadSprite(const std::string& name) {
  const std::string png = loadText(name);
  if (png.empty()) return nullptr;
  SDL_Surface* read =
      IsOfSensibleSize(png) ? IMG_Load_RW(SDL_RWFromConstMem(png.data(), static_cast<int>(png.size())), 1) : nullptr;
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
      read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0) : nullptr, &SDL_FreeSurface);
  SDL_FreeSurface(read);
  if (!surface) {
    Log::Error("\"{}\" is no picture", name);
    return nullptr;
  }
  Textures& textures = engine->screen.GetTextures();
  const std::shared_ptr<Sprite> sprite(new Sprite, [](Sprite* gone) {
    if (engine) engine->screen.GetTextures().Destroy(gone->page);
    delete gone;
  });
  sprite->name = name;
  sprite->size = {surface->w, surface->h};
  sprite->page = textures.Create(surface->w, surface->h);
  const auto* pixels = static_cast<const uint32_t*>(surface->pixels);
  textures.Update(sprite->page, 0, 0, surface->w, surface->h, {pixels, static_cast<size_t>(surface->w) * surface->h});
  return sprite;
}

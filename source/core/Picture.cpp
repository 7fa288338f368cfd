#include "core/Picture.h"

#include <SDL_image.h>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Textures.h"
#include "engine/platform/Http.h"
#include "engine/platform/PlatformServices.h"
#include "engine/scene/InBackground.h"
#include "engine/scene/SceneObject.h"

static constexpr int LARGEST_SIDE = 2048;  // pixels; larger pictures don't fit into a browser's memory
static constexpr size_t MOST_BYTES = 16 << 20;

static int ReadNumber(const std::string& file, size_t at, size_t bytes) {
  uint32_t number = 0;
  for (size_t i = at; i < at + bytes; ++i) number = number << 8 | static_cast<unsigned char>(file.at(i));
  return static_cast<int>(std::min(number, static_cast<uint32_t>(INT32_MAX)));
}

// Returns false if the file was cut off, or if a chunk claims to be longer than the rest of the file. With such a chunk, the
// PNG library would read on at the end of the file and never return.
static bool HasAllChunks(const std::string& png) {
  constexpr size_t SIGNATURE = 8, FRAME = 12;  // bytes; each chunk is framed by its length, name and checksum
  size_t at = SIGNATURE;
  while (at + FRAME <= png.size()) {
    const bool isLast = png.compare(at + 4, 4, "IEND") == 0;
    at += FRAME + static_cast<size_t>(ReadNumber(png, at, 4));
    if (isLast) return at <= png.size();
  }
  return false;
}

// Reads a picture's size from the file's header, before the picture is unpacked, because a small file can contain an
// enormous picture.
static glm::ivec2 StatedSize(const std::string& file) {
  if (file.starts_with("\x89PNG")) {
    if (!HasAllChunks(file)) throw std::runtime_error("the file is incomplete");
    return {ReadNumber(file, 16, 4), ReadNumber(file, 20, 4)};
  }
  if (!file.starts_with("\xff\xd8")) throw std::runtime_error("the file is neither PNG nor JPEG");
  for (size_t at = 2;; at += 2 + static_cast<size_t>(ReadNumber(file, at + 2, 2))) {
    const int mark = ReadNumber(file, at, 2);
    const bool isFrame = mark >= 0xffc0 && mark <= 0xffcf && mark != 0xffc4 && mark != 0xffc8 && mark != 0xffcc;
    if (isFrame) return {ReadNumber(file, at + 7, 2), ReadNumber(file, at + 5, 2)};
  }
}

Picture::Picture(std::string newFile) : file(std::move(newFile)) {
  const glm::ivec2 size = StatedSize(file);
  if (std::max(size.x, size.y) > LARGEST_SIDE)
    throw std::runtime_error(fmt::format("the picture is larger than {} pixels a side", LARGEST_SIDE));
  const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> read(
      IMG_Load_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1), SDL_FreeSurface);
  if (read) pixels = {SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface};
  SDL_TLSCleanup();  // frees the error message that SDL keeps for each thread
  if (!pixels) throw std::runtime_error("the file is damaged");
}

std::string Picture::ToPng() const {
  const size_t raw = static_cast<size_t>(pixels->h) * (static_cast<size_t>(pixels->w) * 4 + 1);
  std::string png(raw + raw / 100 + 10'000, 0);  // enough for any PNG of this width and height
  SDL_RWops* writer = SDL_RWFromMem(png.data(), static_cast<int>(png.size()));
  const bool isWritten = IMG_SavePNG_RW(pixels.get(), writer, 0) == 0;
  png.resize(static_cast<size_t>(std::max<Sint64>(SDL_RWtell(writer), 0)));
  SDL_RWclose(writer);
  SDL_TLSCleanup();
  if (!isWritten) throw std::runtime_error("the picture can't be converted to PNG");
  return png;
}

std::shared_ptr<Sprite> Picture::MakeSprite(const std::string& name) const {
  Textures& textures = engine->screen.GetTextures();
  const std::shared_ptr<Sprite> sprite(new Sprite, [](Sprite* gone) {
    if (engine) engine->screen.GetTextures().Destroy(gone->page);
    delete gone;
  });
  const int width = pixels->w, height = pixels->h;
  sprite->name = name;
  sprite->size = {width, height};
  sprite->page = textures.Create(width, height);
  textures.Update(sprite->page, 0, 0, width, height,
                  {static_cast<const uint32_t*>(pixels->pixels), static_cast<size_t>(width) * static_cast<size_t>(height)});
  return sprite;
}

Routine Picture::Fetch(std::string url, std::optional<Picture>& picture) {
  const HttpReply reply = co_await engine->platform.http->Send({.address = url, .mostBytes = MOST_BYTES});
  if (!reply.IsSuccess()) throw std::runtime_error(reply.FailureReason());
  picture = co_await InBackground([&] { return Picture(reply.body); });
}

void PictureKeeper::Show(Image& image, std::shared_ptr<Sprite> sprite) {
  SceneObject& object = image.Object();
  PictureKeeper* keeper = object.Get<PictureKeeper>();
  if (!keeper) keeper = &object.Add<PictureKeeper>();
  image.sprite = sprite.get();
  keeper->kept = std::move(sprite);
  object.Show();
}
REGISTER_TYPE(PictureKeeper);

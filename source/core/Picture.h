#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/ui/Graphic.h"

struct SDL_Surface;

// A PNG or JPEG that isn't part of the game. The constructor throws if the file is broken or the picture is too large. The
// constructor and ToPng are slow, and may run on any thread.
class Picture {
 public:
  std::string file;  // the bytes of the original file

  explicit Picture(std::string file);
  std::string ToPng() const;

  // Returns a sprite whose pivot is in the middle. The texture is deleted together with the sprite.
  std::shared_ptr<Sprite> MakeSprite(const std::string& name) const;

  // Downloads a picture: `std::optional<Picture> picture; co_await Picture::Fetch(url, picture);`
  static Routine Fetch(std::string url, std::optional<Picture>& picture);

 private:
  std::shared_ptr<SDL_Surface> pixels;
};

// Keeps a downloaded picture alive while the image on the same object shows it.
class PictureKeeper : public Component {
 public:
  // Shows the sprite in the image. Also shows the image's object if it was hidden.
  static void Show(Image& image, std::shared_ptr<Sprite> sprite);
  static void Describe(Type<PictureKeeper>&) {}

 private:
  std::shared_ptr<Sprite> kept;
};

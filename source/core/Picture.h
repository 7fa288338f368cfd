#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/ui/Graphic.h"

struct SDL_Surface;

// A PNG or JPEG that the game wasn't packed with. It comes from outside: what is no picture, or a monstrous one, throws.
// Reading and packing take their time and work on any thread.
class Picture {
 public:
  std::string file;  // as it came

  explicit Picture(std::string file);
  std::string ToPng() const;

  std::shared_ptr<Sprite> MakeSprite(const std::string& name) const;  // placed by its middle; its texture goes with it

  // From the web: `std::optional<Picture> picture; co_await Picture::Fetch(url, picture);`
  static Routine Fetch(std::string url, std::optional<Picture>& picture);

 private:
  std::shared_ptr<SDL_Surface> pixels;
};

// Keeps such a picture for the image beside it, for as long as that shows it.
class PictureKeeper : public Component {
 public:
  // An image that waits for its picture is best hidden: this shows it.
  static void Show(Image& image, std::shared_ptr<Sprite> sprite);
  static void Describe(Type<PictureKeeper>&) {}

 private:
  std::shared_ptr<Sprite> kept;
};

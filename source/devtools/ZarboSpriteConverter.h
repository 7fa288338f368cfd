#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/SpriteRenderer.h"

// For authors who have a sheet of frames with its description in XML: shows the frames one after another, so that one sees
// whether the description fits. The scene "SpriteSheet" is set up for it.
class ZarboSpriteConverter : public Component {
 public:
  Ref<SpriteRenderer> spriteRenderer;
  Ref<Sprite> texture;
  std::string textAsset;  // the name of the description among the resources
  float animTime = 0.1f;  // seconds a frame

  // Each <SubTexture name x y width height> is a frame, measured from the upper left corner; a second one in the same place
  // counts for nothing. Throws when the text is no XML or a number is none.
  static std::vector<std::unique_ptr<Sprite>> Convert(const Sprite& texture, const std::string& xml);
  void Preview() {
    StopRoutines();
    Run(PreviewFrames());
  }

  void OnStart() override { Preview(); }
  static void Describe(Type<ZarboSpriteConverter>& type);

 private:
  Routine PreviewFrames();

  std::vector<std::unique_ptr<Sprite>> frames;
};

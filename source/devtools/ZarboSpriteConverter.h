#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/SpriteRenderer.h"

// For content authors: plays the frames of a sprite sheet one after another, so that errors in its XML description can be
// seen. Use it in the scene "SpriteSheet".
class ZarboSpriteConverter : public Component {
 public:
  Ref<SpriteRenderer> spriteRenderer;
  Ref<Sprite> texture;
  std::string textAsset;  // name of the resource with the sheet's XML description
  float animTime = 0.1f;  // seconds per frame

  // Makes a frame from each <SubTexture name x y width height>, where x and y start at the upper left corner. Ignores a
  // second frame at the same place. Throws if the text isn't XML, or a value isn't a number.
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

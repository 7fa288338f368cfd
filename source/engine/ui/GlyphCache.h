#pragma once

#include <compare>
#include <cstdint>
#include <filesystem>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The game's font. Letters are rendered when they are first needed, side by side into shared textures, so that all texts of
// a screen are drawn in one batch. Lengths are relative to the text's size.
class GlyphCache {
 public:
  explicit GlyphCache(std::filesystem::path font);
  ~GlyphCache();

  // A letter of a text, placed by the font, which knows about kerning and accents.
  struct Shaped {
    uint32_t glyph;
    uint32_t letter;  // index of the letter in the text
    float advance;    // distance to the next letter
    glm::vec2 offset;
  };
  std::vector<Shaped> Shape(std::u32string_view text);
  std::string RemoveUnsupported(std::string_view text);  // leaves out letters that the font can't show
  float Ascent();                                        // height of the tallest letters above the baseline
  float Descent();                                       // depth of the lowest letters below the baseline

  struct GlyphKey {
    uint32_t glyph;
    int pixels;
    int outline;  // width of the outline, in quarters of a pixel
    bool isBold;
    auto operator<=>(const GlyphKey&) const = default;
  };
  struct Picture {
    int page = -1;  // the texture that holds the picture; -1: nothing to draw
    glm::vec4 texture{0};
    glm::vec2 least{0}, most{0};  // lower left and upper right corner, relative to the letter's start on the baseline
  };
  const Picture& Get(const GlyphKey& key);

  // Call once a frame, before drawing. If the letters fill too many textures, releases all textures and increases Version(),
  // so that each text renders its letters again.
  void Step();
  int Version() const { return version; }

 private:
  struct Font;
  struct Bitmap;
  struct Page {
    int texture;
    int x = 0, y = 0, rowHeight = 0;  // where the next picture goes
  };

  Font& Open();
  Picture Draw(const GlyphKey& key);
  Picture Place(const Bitmap& bitmap);
  Page& PageFor(int width, int height);

  const std::filesystem::path file;
  std::unique_ptr<Font> font;
  std::map<GlyphKey, Picture> pictures;
  std::vector<Page> pages;
  int version = 1;
};

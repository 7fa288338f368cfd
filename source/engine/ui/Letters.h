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

// The game's font. Letters are drawn when they are first needed, side by side into shared textures, so that all texts of a
// screen together are one shape for the graphics chip. Lengths are parts of the text's size.
class Letters {
 public:
  explicit Letters(std::filesystem::path font);
  ~Letters();

  // A text as the font sets it: pairs of letters closer or further, accents on their letters.
  struct Shaped {
    uint32_t glyph;
    uint32_t letter;  // its number in the text
    float advance;    // to the next one
    glm::vec2 offset;
  };
  std::vector<Shaped> Shape(std::u32string_view text);
  std::string Known(std::string_view text);  // without the letters that the font lacks
  float Ascent();                            // of the highest letters above their line
  float Descent();                           // of the lowest ones below it

  struct Look {
    uint32_t glyph;
    int pixels;
    int outline;  // how far it reaches beyond the letter, in quarters of a pixel
    bool isBold;
    auto operator<=>(const Look&) const = default;
  };
  struct Picture {
    int page = -1;  // -1: nothing to see
    glm::vec4 texture{0};
    glm::vec2 least{0}, most{0};  // from the point on the line where the letter begins
  };
  const Picture& Get(const Look& look);

  // Between two frames: when there have come to be many pictures, all are given back, and the edition changes.
  void Step();
  int Edition() const { return edition; }

 private:
  struct Font;
  struct Bitmap;
  struct Page {
    int texture;
    int x = 0, y = 0, rowHeight = 0;  // where the next picture goes
  };

  Font& Open();
  Picture Draw(const Look& look);
  Picture Place(const Bitmap& bitmap);
  Page& PageFor(int width, int height);

  const std::filesystem::path file;
  std::unique_ptr<Font> font;
  std::map<Look, Picture> pictures;
  std::vector<Page> pages;
  int edition = 1;
};

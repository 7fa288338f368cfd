#include "engine/ui/GlyphCache.h"

#include <ft2build.h>
#include <harfbuzz/hb.h>
#include <unicode/utf8.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Textures.h"

static constexpr int SHEET_SIZE = 1024;
static constexpr size_t MOST_PAGES = 4;
static constexpr int BOLDER = 24;  // a bold letter's strokes are thicker by 1/24 of the font size

// --- the font --------------------------------------------------------------------------------------------------------

struct GlyphCache::Font {
  explicit Font(const std::string& file) {
    FT_Init_FreeType(&library);
    FT_Stroker_New(library, &stroker);
    if (FT_New_Face(library, file.c_str(), 0, &face) != 0) {
      face = nullptr;
      Log::Error("the font {} can't be read; texts show blocks instead of letters", file);
      return;
    }
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* shapes = hb_face_create(blob, 0);
    shaper = hb_font_create(shapes);
    hb_face_destroy(shapes);
    hb_blob_destroy(blob);
  }
  ~Font() {
    hb_buffer_destroy(buffer);
    hb_font_destroy(shaper);
    if (face) FT_Done_Face(face);
    FT_Stroker_Done(stroker);
    FT_Done_FreeType(library);
  }
  Font(const Font&) = delete;

  float Part(int length) const { return static_cast<float>(length) / static_cast<float>(face->units_per_EM); }

  FT_Library library = nullptr;
  FT_Stroker stroker = nullptr;
  FT_Face face = nullptr;
  hb_font_t* shaper = nullptr;
  hb_buffer_t* buffer = hb_buffer_create();
};

GlyphCache::GlyphCache(std::filesystem::path font) : file(std::move(font)) {}
GlyphCache::~GlyphCache() = default;

GlyphCache::Font& GlyphCache::Open() {
  if (!font) font = std::make_unique<Font>(file.string());
  return *font;
}

float GlyphCache::Ascent() { return Open().face ? font->Part(font->face->ascender) : 1; }
float GlyphCache::Descent() { return Open().face ? -font->Part(font->face->descender) : 0.25f; }

std::vector<GlyphCache::Shaped> GlyphCache::Shape(std::u32string_view text) {
  std::vector<Shaped> shaped;
  if (!Open().face) {
    for (uint32_t i = 0; i < text.size(); ++i) shaped.push_back({text[i] != ' ', i, 0.6f, glm::vec2(0)});
    return shaped;
  }
  hb_buffer_t* buffer = font->buffer;
  hb_buffer_reset(buffer);
  hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_MONOTONE_CHARACTERS);
  hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), static_cast<int>(text.size()), 0, -1);
  hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
  hb_buffer_guess_segment_properties(buffer);
  // Without ligatures, because each letter may have a colour of its own.
  const hb_feature_t noLigatures = {HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END};
  hb_shape(font->shaper, buffer, &noLigatures, 1);

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  shaped.reserve(count);
  for (unsigned i = 0; i < count; ++i)
    shaped.push_back({infos[i].codepoint,
                      infos[i].cluster,
                      font->Part(places[i].x_advance),
                      {font->Part(places[i].x_offset), font->Part(places[i].y_offset)}});
  return shaped;
}

std::string GlyphCache::RemoveUnsupported(std::string_view text) {
  std::string known;
  const int length = static_cast<int>(text.size());
  for (int at = 0, begin = 0; at < length; begin = at) {
    UChar32 letter = 0;
    U8_NEXT_OR_FFFD(text.data(), at, length, letter);
    const bool isKnown = !Open().face || FT_Get_Char_Index(font->face, static_cast<FT_ULong>(letter)) != 0;
    if (isKnown) known += text.substr(static_cast<size_t>(begin), static_cast<size_t>(at - begin));
  }
  return known;
}

// --- pictures --------------------------------------------------------------------------------------------------------

struct GlyphCache::Bitmap {
  const unsigned char* pixels;
  int width, height, pitch;
  int left, top;  // edges of the picture, relative to the letter's start on the baseline
  int size;       // font size, in pixels
};

const GlyphCache::Picture& GlyphCache::Get(const GlyphKey& key) {
  const auto [entry, isNew] = pictures.try_emplace(key);
  if (isNew) entry->second = Draw(key);
  return entry->second;
}

GlyphCache::Picture GlyphCache::Draw(const GlyphKey& key) {
  if (!Open().face) {
    if (key.glyph == 0) return {};
    return {Textures::WHITE, {0, 0, 1, 1}, {0.1f, 0}, {0.5f, 0.7f}};
  }
  FT_Set_Pixel_Sizes(font->face, 0, static_cast<FT_UInt>(key.pixels));
  if (FT_Load_Glyph(font->face, key.glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
  if (key.isBold) FT_Outline_Embolden(&font->face->glyph->outline, key.pixels * 64 / BOLDER);
  FT_Glyph glyph = nullptr;
  FT_Get_Glyph(font->face->glyph, &glyph);
  if (key.outline > 0) {
    FT_Stroker_Set(font->stroker, key.outline * 64 / 4, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_StrokeBorder(&glyph, font->stroker, false, true);
  }
  Picture picture;
  bool isTooLarge = false;
  if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
    const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
    const FT_Bitmap& bitmap = drawn->bitmap;
    isTooLarge = std::max(bitmap.width, bitmap.rows) + 2 > SHEET_SIZE;
    if (bitmap.width > 0 && !isTooLarge)
      picture = Place({bitmap.buffer, static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), bitmap.pitch,
                       drawn->left, drawn->top, key.pixels});
  }
  FT_Done_Glyph(glyph);
  // A letter too large for a texture is drawn at half its size, and stretched.
  if (isTooLarge && key.pixels > 1) return Draw({key.glyph, key.pixels / 2, key.outline / 2, key.isBold});
  return picture;
}

// Copies a letter into a texture, with an empty border of one pixel, so that its edges look soft and its neighbours don't
// show.
GlyphCache::Picture GlyphCache::Place(const Bitmap& bitmap) {
  const int width = bitmap.width + 2, height = bitmap.height + 2;
  std::vector<uint32_t> pixels(static_cast<size_t>(width * height), 0x00FFFFFF);
  for (int y = 0; y < bitmap.height; ++y)
    for (int x = 0; x < bitmap.width; ++x)
      pixels[static_cast<size_t>((y + 1) * width + x + 1)] |= static_cast<uint32_t>(bitmap.pixels[y * bitmap.pitch + x])
                                                              << 24;
  Page& page = PageFor(width, height);
  engine->screen.GetTextures().Update(page.texture, page.x, page.y, width, height, pixels);
  const glm::vec4 place(page.x, page.y, page.x + width, page.y + height);
  page.x += width;
  const glm::vec2 least(bitmap.left - 1, bitmap.top + 1 - height), size(width, height);
  return {page.texture, place / static_cast<float>(SHEET_SIZE), least / static_cast<float>(bitmap.size),
          (least + size) / static_cast<float>(bitmap.size)};
}

// Finds room for a picture in a texture. Pictures are packed in rows, each as high as its highest picture.
GlyphCache::Page& GlyphCache::PageFor(int width, int height) {
  if (!pages.empty()) {
    Page& page = pages.back();
    if (page.x + width > SHEET_SIZE) page = {page.texture, 0, page.y + page.rowHeight, 0};
    page.rowHeight = std::max(page.rowHeight, height);
    if (page.y + page.rowHeight <= SHEET_SIZE) return page;
  }
  pages.push_back({engine->screen.GetTextures().Create(SHEET_SIZE, SHEET_SIZE), 0, 0, height});
  return pages.back();
}

void GlyphCache::Step() {
  if (pages.size() <= MOST_PAGES) return;
  for (const Page& page : pages) engine->screen.GetTextures().Destroy(page.texture);
  pages.clear();
  pictures.clear();
  ++version;
}

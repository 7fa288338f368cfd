#include "engine/ui/Text.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/scene/FlatTransform.h"
#include "engine/ui/Canvas.h"

static constexpr float SLANT = 0.2f;  // how far italic letters lean to the right, per unit of height
static constexpr float LEAST_PIXELS = 6, MOST_PIXELS = 256;
static constexpr float MOST_SIZE = 10'000;  // larger sizes are reduced to this one, and logged as errors

const TextBlock& Text::Block() const {
  if (blockText != text) {
    block = TextBlock(text);
    blockText = text;
    ++blockNumber;
  }
  return block;
}

glm::vec2 Text::Measure(float width) const {
  const auto lines = Block().Lines(wraps ? width / size : 0);
  float widest = 0;
  for (const TextBlock::Line& line : lines) widest = std::max(widest, line.width);
  return glm::vec2(widest, static_cast<float>(lines.size()) * lineHeight) * size;
}

std::string Text::Plain() const { return StripTags(text); }

// Returns the largest size at which no word is broken and everything fits, but at least `leastSize`.
float Text::FittingSize(glm::vec2 room) const {
  if (leastSize <= 0 || leastSize >= size || room.x <= 0 || room.y <= 0) return size;
  const auto fits = [&](float letterSize) {
    const auto lines = Block().Lines(wraps ? room.x / letterSize : 0);
    float widest = Block().LongestWord();
    for (const TextBlock::Line& line : lines) widest = std::max(widest, line.width);
    return widest * letterSize <= room.x && static_cast<float>(lines.size()) * lineHeight * letterSize <= room.y;
  };
  if (fits(size)) return size;
  float least = leastSize, most = size;
  while (most - least > 0.25f) {
    const float middle = (least + most) / 2;
    (fits(middle) ? least : most) = middle;
  }
  return least;
}

// --- drawing ---------------------------------------------------------------------------------------------------------

// Returns the size in pixels at which the letters are rendered. While the text grows or shrinks, its existing letters are
// stretched, up to 1.5 times. Once the size is steady, the letters are rendered again.
int Text::ChoosePixels(const DrawList& list, const glm::mat4& toWorld, float unit) {
  const float seen =
      glm::length(FlatTransform(list.worldToScreen * toWorld).up) * unit * (letterSize > 0 ? letterSize : size);
  const bool rests = std::abs(seen - pixelsBefore) < 0.01f;
  pixelsBefore = seen;
  float pixels = static_cast<float>(look.pixels);
  if (pixels == 0) {
    const Canvas* canvas = Object().GetAbove<Canvas>();
    pixels = std::max(seen, canvas ? size * canvas->Scale() : 0);
  }
  // If the size changes by less than 5%, as in a gentle pulse, the letters aren't rendered again, but only stretched.
  const float difference = std::abs(seen - pixels) / pixels;
  if ((rests && difference > 0.05f) || seen > pixels * 1.5f) pixels = seen;
  return static_cast<int>(std::lround(std::clamp(pixels, LEAST_PIXELS, MOST_PIXELS)));
}

void Text::OnDraw(DrawList& list, const glm::mat4& toWorld) {
  if (text.empty() || !(size > 0)) return;
  if (size > MOST_SIZE) {
    Log::Error("{}: the text size {} is too large", Path(), size);
    size = MOST_SIZE;
  }
  Block();
  const float unit = list.isOnCanvas ? 1 : 0.01f;
  const Look now = {.block = blockNumber,
                    .size = size,
                    .leastSize = leastSize,
                    .align = align,
                    .wraps = wraps,
                    .lineHeight = lineHeight,
                    .color = TintedColor(),
                    .outline = outline,
                    .outlineWidth = outlineWidth,
                    .shownUnits = shownUnits,
                    .corner = Object().LowerLeft() / unit,
                    .room = Object().Extent() / unit,
                    .unit = unit,
                    .pixels = ChoosePixels(list, toWorld, unit),
                    .version = engine->glyphs.Version()};
  if (now != look) {
    look = now;
    Build();
  }
  list.SetOrder(order, toWorld[3].z);
  for (const Shapes& part : shapes) {
    static std::vector<int> triangles;  // indices shared by all texts: two triangles per letter
    for (int corner = static_cast<int>(triangles.size() / 6 * 4); triangles.size() < part.vertices.size() / 4 * 6;
         corner += 4)
      for (const int next : {0, 1, 2, 0, 2, 3}) triangles.push_back(corner + next);
    list.AddTriangles(part.page, toWorld, part.vertices, std::span(triangles).first(part.vertices.size() / 4 * 6));
  }
}

void Text::Build() {
  shapes.clear();
  letterSize = FittingSize(look.room);
  const auto lines = Block().Lines(wraps ? look.room.x / letterSize : 0);
  const float step = lineHeight * letterSize, height = step * static_cast<float>(lines.size());
  const float top = look.corner.y + look.room.y * align.y + height * (1 - align.y);
  const float toBaseline = (step + (engine->glyphs.Ascent() - engine->glyphs.Descent()) * letterSize) / 2;
  for (const bool isOutline : {true, false}) {
    if (isOutline && (outlineWidth <= 0 || outline.a <= 0)) continue;
    float y = top - toBaseline;
    for (const TextBlock::Line& line : lines) {
      const float x = look.corner.x + (look.room.x - line.width * letterSize) * align.x;
      AddLine(line, {x, y}, isOutline);
      y -= step;
    }
  }
}

void Text::AddLine(const TextBlock::Line& line, glm::vec2 begin, bool isOutline) {
  for (size_t i = line.begin; i < line.end; ++i) {
    const TextBlock::Letter& letter = Block().Content()[i];
    if (shownUnits < 0 || letter.unit < shownUnits) AddLetter(letter, begin + letter.offset * letterSize, isOutline);
    begin.x += letter.advance * letterSize;
  }
}

void Text::AddLetter(const TextBlock::Letter& letter, glm::vec2 place, bool isOutline) {
  const float border = isOutline ? std::min(outlineWidth / letterSize, 1.0f) * static_cast<float>(look.pixels) : 0;
  const auto& picture =
      engine->glyphs.Get({letter.glyph, look.pixels, static_cast<int>(std::ceil(border * 4)), letter.style.isBold});
  if (picture.page < 0) return;
  if (shapes.empty() || shapes.back().page != picture.page) shapes.push_back({picture.page, {}});
  Color seen = look.color;
  if (isOutline)
    seen = outline.WithAlpha(outline.a * look.color.a);
  else if (letter.style.color)
    seen = letter.style.color->WithAlpha(letter.style.color->a * look.color.a);
  const float slant = letter.style.isItalic ? SLANT : 0;
  const auto add = [&](float x, float y, float u, float v) {
    const glm::vec2 corner = place + glm::vec2(x + y * slant, y) * letterSize;
    shapes.back().vertices.push_back({corner * look.unit, PackColor(seen), {u, v}});
  };
  const auto [left, top, right, bottom] =
      std::tuple(picture.texture.x, picture.texture.y, picture.texture.z, picture.texture.w);
  add(picture.least.x, picture.least.y, left, bottom);
  add(picture.most.x, picture.least.y, right, bottom);
  add(picture.most.x, picture.most.y, right, top);
  add(picture.least.x, picture.most.y, left, top);
}

void Text::Describe(Type<Text>& type) {
  type.Base<Graphic>()
      .Field("text", &Text::text)
      .Field("size", &Text::size)
      .Field("leastSize", &Text::leastSize)
      .Field("align", &Text::align)
      .Field("wraps", &Text::wraps)
      .Field("lineHeight", &Text::lineHeight)
      .Field("outline", &Text::outline)
      .Field("outlineWidth", &Text::outlineWidth)
      .Field("shownUnits", &Text::shownUnits)
      .Field("order", &Text::order);
}
REGISTER_TYPE(Text);

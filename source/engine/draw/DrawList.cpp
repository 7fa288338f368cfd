#include "engine/draw/DrawList.h"

#include <algorithm>
#include <glm/vector_relational.hpp>
#include <numeric>
#include <ranges>
#include <tuple>

#include "engine/draw/Sprite.h"
#include "engine/draw/Textures.h"

namespace {

// Maps a drawable's local 2D coordinates to the screen.
struct Plane {
  glm::vec2 origin, right, up;
  float clarity = 1;
  glm::vec2 At(float x, float y) const { return origin + right * x + up * y; }
};

constexpr float NEAREST = 1;  // world units from the viewpoint; nearer pictures are invisible

float Clarity(const DrawList& list, float distance) {
  return std::clamp((list.haze.y - distance) / (list.haze.y - list.haze.x), 0.0f, 1.0f);
}

// Projects a plane in perspective, but with one scale for all of it: the one at its origin. That is exact for a plane that
// faces the viewer, and close enough for a small one.
Plane InDepth(const DrawList& list, const glm::mat4& toWorld) {
  const glm::vec4 origin = list.worldToScreen * toWorld[3];
  if (origin.w < NEAREST) return {};
  const glm::vec2 point = glm::vec2(origin) / origin.w;
  const auto direction = [&](const glm::vec4& v) {
    const glm::vec4 way = list.worldToScreen * v;
    return (glm::vec2(way) - point * way.w) / origin.w;
  };
  return {point, direction(toWorld[0]), direction(toWorld[1]), Clarity(list, origin.w)};
}

Plane OnScreen(const DrawList& list, const glm::mat4& toWorld) {
  if (list.hasDepth) return InDepth(list, toWorld);
  const glm::mat4& worldToScreen = list.worldToScreen;
  const auto direction = [&](const glm::vec4& v) {
    return glm::vec2(worldToScreen[0]) * v.x + glm::vec2(worldToScreen[1]) * v.y + glm::vec2(worldToScreen[2]) * v.z;
  };
  return {direction(toWorld[3]) + glm::vec2(worldToScreen[3]), direction(toWorld[0]), direction(toWorld[1])};
}

constexpr int QUAD[] = {0, 1, 2, 2, 1, 3};

// Returns where the three parts of a row or column of a nine-patch begin and end.
std::array<float, 4> Cuts(float start, float end, float first, float last) {
  const float way = end < start ? -1.0f : 1.0f;
  return {start, start + first * way, end - last * way, end};
}

}  // namespace

uint32_t PackColor(Color color) {
  const auto byte = [](float part) { return static_cast<uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
  return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

void DrawList::Clear() {
  shapes.clear();
  vertices.clear();
  indices.clear();
  openClips.clear();
  masks.clear();
  loadingPages.clear();
  SetMask(MaskMode::NONE);
}

const Sprite& DrawList::ChooseLoaded(Sprite& wanted, Ref<Sprite>& before) {
  const Sprite* last = before.get();
  if (last == &wanted) return wanted;
  if (last && textures && !textures->IsLoaded(wanted.page) && textures->IsLoaded(last->page)) {
    loadingPages.push_back(wanted.page);
    return *last;
  }
  before = wanted;
  return wanted;
}

// On a canvas, all shapes get the order of the canvas. Their own order becomes a tiny difference in depth, which only sorts
// them within the canvas.
void DrawList::SetOrder(int newOrder, float newDepth) {
  constexpr float STEP = 1e-3f;
  order = isOnCanvas ? canvasOrder : newOrder;
  depth = isOnCanvas ? canvasDepth - STEP * static_cast<float>(newOrder) : newDepth;
}

void DrawList::AddQuad(int page, const glm::mat4& toWorld, glm::vec2 lowerLeft, glm::vec2 upperRight, glm::vec4 texture,
                       Color color) {
  const Start start = Begin();
  const Plane plane = OnScreen(*this, toWorld);
  const uint32_t packed = PackColor(color.WithAlpha(color.a * plane.clarity));
  const glm::vec2 right = plane.right * (upperRight.x - lowerLeft.x), up = plane.up * (upperRight.y - lowerLeft.y);
  const glm::vec2 corner = plane.At(lowerLeft.x, lowerLeft.y);
  vertices.resize(vertices.size() + 4);
  DrawVertex* vertex = &vertices[start.vertex];
  vertex[0] = {corner, packed, {texture.x, texture.w}};
  vertex[1] = {corner + right, packed, {texture.z, texture.w}};
  vertex[2] = {corner + up, packed, {texture.x, texture.y}};
  vertex[3] = {corner + right + up, packed, {texture.z, texture.y}};
  indices.resize(indices.size() + 6);
  for (size_t i = 0; i < 6; ++i) indices[start.index + i] = static_cast<int>(start.vertex) + QUAD[i];
  Finish(page, start, page == Textures::WHITE && CoversAll(start));
}

void DrawList::AddSprite(const Sprite& sprite, const glm::mat4& toWorld, glm::vec2 lowerLeft, glm::vec2 upperRight,
                         float unit, Color color) {
  const glm::vec4& border = sprite.border;
  if (border == glm::vec4(0)) return AddQuad(sprite.page, toWorld, lowerLeft, upperRight, sprite.uvRect, color);
  const Start start = Begin();
  const Plane plane = OnScreen(*this, toWorld);
  const uint32_t packed = PackColor(color.WithAlpha(color.a * plane.clarity));
  const glm::vec4 place = sprite.uvRect, part = border / glm::vec4(sprite.size, sprite.size);
  // Corners that don't fit shrink by the same factor in both directions, so that round ones stay round.
  const glm::vec2 outer = glm::vec2(border.x + border.z, border.y + border.w), room = glm::abs(upperRight - lowerLeft);
  for (const int axis : {0, 1})
    if (outer[axis] * unit > room[axis]) unit = room[axis] / outer[axis];
  const auto x = Cuts(lowerLeft.x, upperRight.x, border.x * unit, border.z * unit);
  const auto y = Cuts(lowerLeft.y, upperRight.y, border.y * unit, border.w * unit);
  const float width = place.z - place.x, height = place.w - place.y;
  const std::array u = {place.x, place.x + part.x * width, place.z - part.z * width, place.z};
  const std::array v = {place.w, place.w - part.y * height, place.y + part.w * height, place.y};
  for (size_t row = 0; row < 4; ++row)
    for (size_t column = 0; column < 4; ++column)
      vertices.push_back({plane.At(x[column], y[row]), packed, {u[column], v[row]}});
  for (int cell = 0; cell < 9; ++cell) {
    const int corner = static_cast<int>(start.vertex) + cell / 3 * 4 + cell % 3;
    for (const int index : QUAD) indices.push_back(corner + index % 2 + index / 2 * 4);
  }
  Finish(sprite.page, start);
}

void DrawList::AddTriangles(int page, const glm::mat4& toWorld, std::span<const DrawVertex> shape,
                            std::span<const int> corners) {
  const Start start = Begin();
  const Plane plane = OnScreen(*this, toWorld);
  const glm::mat4 toScreen = worldToScreen * toWorld;
  const auto place = [&](glm::vec2 point) {
    if (!hasDepth) return plane.At(point.x, point.y);
    const glm::vec4 seen = toScreen * glm::vec4(point, 0, 1);
    return glm::vec2(seen) / std::max(seen.w, NEAREST);
  };
  vertices.resize(vertices.size() + shape.size());
  std::ranges::transform(shape, vertices.begin() + start.vertex, [&](const DrawVertex& vertex) {
    return DrawVertex{place(vertex.position), vertex.color, vertex.texture};
  });
  indices.resize(indices.size() + corners.size());
  std::ranges::transform(corners, indices.begin() + start.index,
                         [&](int corner) { return static_cast<int>(start.vertex) + corner; });
  Finish(page, start);
}

// Whether the rectangle that was just added hides the whole screen behind it. Always false for a rotated rectangle.
bool DrawList::CoversAll(Start start) const {
  const DrawVertex &lowerLeft = vertices[start.vertex], &upperRight = vertices[start.vertex + 3];
  const bool isOpaque = lowerLeft.color >> 24 == 0xff;
  const bool isUpright = lowerLeft.position.x == vertices[start.vertex + 2].position.x;
  return isOpaque && isUpright && mask == MaskMode::NONE && openClips.empty() && screen.x > 0 &&
         glm::all(glm::lessThanEqual(lowerLeft.position, glm::vec2(0))) &&
         glm::all(glm::greaterThanEqual(upperRight.position, screen));
}

void DrawList::Finish(int page, Start start, bool coversAll) {
  if (mask != MaskMode::NONE || !openClips.empty()) Cut(start);
  const Start end = Begin();
  if (end.index == start.index) return;
  Shape* last = shapes.empty() ? nullptr : &shapes.back();
  if (!last || coversAll || last->page != page || last->order != order || last->depth != depth)
    last = &shapes.emplace_back(Shape{order, depth, page, start.vertex, 0, start.index, 0, coversAll});
  last->vertexCount = end.vertex - last->firstVertex;
  last->indexCount = end.index - last->firstIndex;
}

// Sorts the shapes from back to front. The sequence rarely changes between two frames, so the previous one is tried first.
void DrawList::SortShapes() {
  const auto isBehind = [this](uint32_t a, uint32_t b) {
    const Shape &x = shapes[a], &y = shapes[b];
    return std::tie(x.order, y.depth, a) < std::tie(y.order, x.depth, b);
  };
  if (sequence.size() != shapes.size()) {
    sequence.resize(shapes.size());
    std::iota(sequence.begin(), sequence.end(), 0);
  }
  if (!std::ranges::is_sorted(sequence, isBehind)) std::ranges::sort(sequence, isBehind);
}

const std::vector<DrawList::Batch>& DrawList::BuildBatches(float screenHeight) {
  SortShapes();
  sortedVertices.resize(vertices.size());
  sortedIndices.resize(indices.size());
  batches.clear();
  coveredPages = loadingPages;
  const auto cover =
      std::ranges::find_if(sequence | std::views::reverse, [this](uint32_t i) { return shapes[i].coversAll; });
  const auto firstSeen = cover == sequence.rend() ? sequence.begin() : cover.base() - 1;
  for (const uint32_t number : std::ranges::subrange(sequence.begin(), firstSeen))
    coveredPages.push_back(shapes[number].page);
  DrawVertex* nextVertex = sortedVertices.data();
  int* nextIndex = sortedIndices.data();
  for (const uint32_t number : std::ranges::subrange(firstSeen, sequence.end())) {
    const Shape& shape = shapes[number];
    if (batches.empty() || batches.back().page != shape.page)
      batches.push_back({shape.page, {nextVertex, 0}, {nextIndex, 0}});
    Batch& batch = batches.back();
    const int moved = static_cast<int>(batch.vertices.size()) - static_cast<int>(shape.firstVertex);
    for (const DrawVertex& vertex : std::span(vertices).subspan(shape.firstVertex, shape.vertexCount))
      *nextVertex++ = {{vertex.position.x, screenHeight - vertex.position.y}, vertex.color, vertex.texture};
    for (const int index : std::span(indices).subspan(shape.firstIndex, shape.indexCount)) *nextIndex++ = index + moved;
    batch.vertices = {batch.vertices.data(), nextVertex};
    batch.indices = {batch.indices.data(), nextIndex};
  }
  return batches;
}

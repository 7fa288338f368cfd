// Clips shapes to scroll views and masks: triangle by triangle, along the edges of convex outlines.
#include <algorithm>

#include "engine/draw/DrawList.h"

namespace {

using Triangles = std::vector<DrawVertex>;  // three vertices per triangle

// What remains of a triangle after cutting. Four cuts leave at most seven corners; `points` has room for more in case of
// rounding errors.
struct Polygon {
  std::array<DrawVertex, 12> points;
  size_t count = 0;
  void Add(const DrawVertex& point) {
    if (count < points.size()) points[count++] = point;
  }
};

uint32_t Mix(uint32_t from, uint32_t to, float part) {
  uint32_t mixed = 0;
  for (int shift = 0; shift < 32; shift += 8) {
    const float start = static_cast<float>(from >> shift & 0xff), end = static_cast<float>(to >> shift & 0xff);
    mixed |= static_cast<uint32_t>(start + (end - start) * part + 0.5f) << shift;
  }
  return mixed;
}

DrawVertex Between(const DrawVertex& from, const DrawVertex& to, float part) {
  return {from.position + (to.position - from.position) * part,
          from.color == to.color ? from.color : Mix(from.color, to.color, part),
          from.texture + (to.texture - from.texture) * part};
}

// Splits a polygon along a line. A corner on the line belongs to both sides.
void Split(const Polygon& polygon, glm::vec2 from, glm::vec2 to, Polygon& left, Polygon& right) {
  const auto side = [&](const DrawVertex& point) {
    const glm::vec2 line = to - from, way = point.position - from;
    return line.x * way.y - line.y * way.x;
  };
  for (size_t i = 0; i < polygon.count; ++i) {
    const DrawVertex &point = polygon.points[i], &next = polygon.points[(i + 1) % polygon.count];
    const float here = side(point), there = side(next);
    if (here >= 0) left.Add(point);
    if (here <= 0) right.Add(point);
    if ((here < 0 && there > 0) || (here > 0 && there < 0)) {
      const DrawVertex crossing = Between(point, next, here / (here - there));
      left.Add(crossing);
      right.Add(crossing);
    }
  }
}

void AddTo(Triangles& triangles, const Polygon& polygon) {
  for (size_t i = 2; i < polygon.count; ++i)
    triangles.insert(triangles.end(), {polygon.points[0], polygon.points[i - 1], polygon.points[i]});
}

void Divide(const Triangles& triangles, const DrawList::Outline& outline, Triangles& inside, Triangles& outside) {
  for (size_t i = 0; i < triangles.size(); i += 3) {
    Polygon rest;
    for (size_t corner = 0; corner < 3; ++corner) rest.Add(triangles[i + corner]);
    for (size_t edge = 0; edge < outline.size() && rest.count > 2; ++edge) {
      Polygon left, right;
      Split(rest, outline[edge], outline[(edge + 1) % outline.size()], left, right);
      AddTo(outside, right);
      rest = left;
    }
    AddTo(inside, rest);
  }
}

DrawList::Outline OutlineOf(const glm::vec4& clip) {
  return {glm::vec2(clip.x, clip.y), {clip.z, clip.y}, {clip.z, clip.w}, {clip.x, clip.w}};
}

}  // namespace

void DrawList::PushClip(glm::vec4 clip) {
  if (!openClips.empty()) {
    const glm::vec4& around = openClips.back();
    clip = {glm::max(glm::vec2(clip), glm::vec2(around)),
            glm::min(glm::vec2(clip.z, clip.w), glm::vec2(around.z, around.w))};
  }
  clip.z = std::max(clip.z, clip.x);
  clip.w = std::max(clip.w, clip.y);
  openClips.push_back(clip);
}

void DrawList::PopClip() {
  if (!openClips.empty()) openClips.pop_back();
}

// Adds a mask, unless its area is 0.
void DrawList::AddMask(Outline outline) {
  const glm::vec2 across = outline[2] - outline[0], other = outline[3] - outline[1];
  const float area = across.x * other.y - across.y * other.x;
  if (area < 0) std::ranges::reverse(outline);  // Divide() needs counter-clockwise corners; a mirrored mask's are clockwise
  if (area != 0) masks.push_back(outline);
}

void DrawList::Cut(Start start) {
  static Triangles shape, inside, outside;
  glm::vec2 least(vertices[start.vertex].position), most(least);
  for (const DrawVertex& vertex : std::span(vertices).subspan(start.vertex)) {
    least = glm::min(least, vertex.position);
    most = glm::max(most, vertex.position);
  }
  const glm::vec4 clip = openClips.empty() ? glm::vec4(least, most) : openClips.back();
  const bool hasRoom = clip.x < clip.z && clip.y < clip.w;
  const bool isSeen = hasRoom && least.x < clip.z && least.y < clip.w && most.x > clip.x && most.y > clip.y;
  const bool isClipped = least.x < clip.x || least.y < clip.y || most.x > clip.z || most.y > clip.w;
  if (isSeen && !isClipped && mask == MaskMode::NONE) return;

  shape.clear();
  if (isSeen)
    for (const int index : std::span(indices).subspan(start.index)) shape.push_back(vertices[static_cast<size_t>(index)]);
  vertices.resize(start.vertex);
  indices.resize(start.index);
  if (isClipped) {
    inside.clear();
    outside.clear();
    Divide(shape, OutlineOf(clip), inside, outside);
    std::swap(shape, inside);
  }
  if (mask != MaskMode::NONE) {
    inside.clear();
    for (const Outline& outline : masks) {
      outside.clear();
      Divide(shape, outline, inside, outside);
      std::swap(shape, outside);
    }
    if (mask == MaskMode::INSIDE) std::swap(shape, inside);
  }
  for (const DrawVertex& vertex : shape) {
    indices.push_back(static_cast<int>(vertices.size()));
    vertices.push_back(vertex);
  }
}

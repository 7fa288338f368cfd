#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <optional>

// The x and y part of a transform, which is enough for a flat picture. Unlike the whole matrix, it can be inverted even if
// the z scale is 0.
struct FlatTransform {
  glm::vec2 right, up, origin;

  explicit FlatTransform(const glm::mat4& matrix) : right(matrix[0]), up(matrix[1]), origin(matrix[3]) {}

  glm::vec2 Apply(glm::vec2 own) const { return right * own.x + up * own.y + origin; }
  std::optional<glm::vec2> ApplyInverse(glm::vec2 point) const {
    const float area = right.x * up.y - right.y * up.x;
    if (area == 0) return std::nullopt;
    const glm::vec2 way = point - origin;
    return glm::vec2(way.x * up.y - way.y * up.x, right.x * way.y - right.y * way.x) / area;
  }
};

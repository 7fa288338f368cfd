#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

#include "engine/base/Color.h"

class Sprite;

struct DrawVertex {
  glm::vec2 position;  // pixels of the game's part of the window, y up
  uint32_t color;      // R, G, B, A from the lowest byte
  glm::vec2 texture;   // 0 to 1
};

// A frame while it is put together. Drawables add their shapes in tree order; the list sorts them by order, then depth, then
// the order in which they came, cuts them by masks and scroll views, and hands them to the graphics chip in as few calls as
// the textures allow. Its memory is kept from frame to frame.
class DrawList {
 public:
  // Set by whoever walks the tree: how this part of the world reaches the screen, and where its canvas stands.
  glm::mat4 worldToScreen{1};
  int canvasOrder = 0;
  bool isOnCanvas = false;

  // What follows belongs here. On a canvas everything has the canvas's order, whatever it asks for.
  void SetOrder(int order, float depth);

  // A rectangle of a texture, from its own coordinates through toWorld.
  void AddQuad(int page, const glm::mat4& toWorld, glm::vec2 lowerLeft, glm::vec2 upperRight, glm::vec4 texture,
               Color color);
  // A picture stretched over the rectangle; one with a border keeps its corners at `unit` coordinate units a picture unit.
  void AddSprite(const Sprite& sprite, const glm::mat4& toWorld, glm::vec2 lowerLeft, glm::vec2 upperRight, float unit,
                 Color color);
  // Any shape, in its own coordinates. Three indices a triangle.
  void AddTriangles(int page, const glm::mat4& toWorld, std::span<const DrawVertex> vertices, std::span<const int> indices);

  // Cuts what follows by a rectangle of the screen, until PopClip: left, bottom, right, top. Clips inside clips only shrink.
  void PushClip(glm::vec4 rectangle);
  void PopClip();

  void Clear();

  struct Shape {
    int order;
    float depth;
    int page;
    int clip;  // -1: none
    uint32_t firstVertex, vertexCount, firstIndex, indexCount;
  };
  std::vector<Shape> shapes;
  std::vector<DrawVertex> vertices;
  std::vector<int> indices;
  std::vector<glm::vec4> clips;

 private:
  int order = 0;
  float depth = 0;
  std::vector<int> openClips;
};

#pragma once

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/base/Ref.h"

class Sprite;
class Textures;

struct DrawVertex {
  glm::vec2 position;  // pixels of the game's part of the window, y up
  uint32_t color;      // R, G, B, A from the lowest byte
  glm::vec2 texture;   // 0 to 1
};

// Drawn only where a SpriteMask is, or only where none is.
enum class MaskMode { NONE, INSIDE, OUTSIDE };
template <>
inline constexpr EnumName<MaskMode> ENUM_NAMES<MaskMode>[] = {
    {MaskMode::NONE, "none"}, {MaskMode::INSIDE, "inside"}, {MaskMode::OUTSIDE, "outside"}};

// A frame while it is put together. Drawables add their shapes in tree order; the list cuts them by masks and scroll views
// at once, and then sorts them by order, depth (smaller is nearer) and the order in which they came. Its memory is kept from
// frame to frame.
class DrawList {
 public:
  using Outline = std::array<glm::vec2, 4>;  // of a convex area of the screen

  // Set by whoever walks the tree: how this part of the world reaches the screen, and where its canvas stands.
  glm::mat4 worldToScreen{1};
  int canvasOrder = 0;
  float canvasDepth = 0;
  bool isOnCanvas = false;
  bool hasDepth = false;               // worldToScreen makes far things smaller
  glm::vec2 haze{0};                   // there: the distances where things begin to fade, and where they are gone
  glm::vec2 screen{0};                 // its size; whatever lies behind a plain sheet over all of it needs no drawing
  const Textures* textures = nullptr;  // where pictures may be a moment late

  // What follows belongs here. On a canvas everything has the canvas's order, whatever it asks for.
  void SetOrder(int order, float depth);
  void SetMask(MaskMode mode) { mask = mode; }

  // What is seen of a picture that changes: the new one, or the one before for the moment that the new one takes to be read.
  const Sprite& Choose(Sprite& wanted, Ref<Sprite>& before);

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

  void AddMask(Outline outline);  // before what it shall cut
  void Clear();

  // What was added so far, ready for the graphics chip: sorted, in as few parts as the textures allow, and with y counted
  // down from the top.
  struct Batch {
    int page;
    std::span<const DrawVertex> vertices;
    std::span<const int> indices;  // into those vertices
  };
  const std::vector<Batch>& Arrange(float screenHeight);
  const std::vector<int>& CoveredPages() const { return coveredPages; }  // the textures of what nobody sees yet

  struct Shape {
    int order;
    float depth;
    int page;
    uint32_t firstVertex, vertexCount, firstIndex, indexCount;
    bool coversAll = false;
  };
  std::vector<Shape> shapes;  // neighbours that belong together are one
  std::vector<DrawVertex> vertices;
  std::vector<int> indices;

 private:
  struct Start {
    uint32_t vertex, index;
  };
  Start Begin() const { return {static_cast<uint32_t>(vertices.size()), static_cast<uint32_t>(indices.size())}; }
  void Finish(int page, Start start, bool coversAll = false);
  bool CoversAll(Start start) const;
  void Cut(Start start);
  void SortShapes();

  int order = 0;
  float depth = 0;
  MaskMode mask = MaskMode::NONE;
  std::vector<glm::vec4> openClips;
  std::vector<Outline> masks;

  std::vector<uint32_t> sequence;  // the shapes as they are drawn; mostly that of the frame before
  std::vector<DrawVertex> sortedVertices;
  std::vector<int> sortedIndices;
  std::vector<Batch> batches;
  std::vector<int> coveredPages, latePages;
};

uint32_t PackColor(Color color);  // as in DrawVertex

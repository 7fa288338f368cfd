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
  glm::vec2 position;  // in pixels, from the lower left corner of the viewport
  uint32_t color;      // R, G, B, A from the lowest byte
  glm::vec2 texture;   // position in the texture, 0 to 1, from its upper left corner
};

// Where a sprite is drawn: everywhere, only inside a SpriteMask, or only outside all of them.
enum class MaskMode { NONE, INSIDE, OUTSIDE };
template <>
inline constexpr EnumName<MaskMode> ENUM_NAMES<MaskMode>[] = {
    {MaskMode::NONE, "none"}, {MaskMode::INSIDE, "inside"}, {MaskMode::OUTSIDE, "outside"}};

// Collects the shapes of a frame. Drawables add them in tree order, and each shape is clipped to masks and scroll views as
// it is added. At the end, all shapes are sorted by `order`, then by depth (smaller is nearer), then by when they were
// added.
class DrawList {
 public:
  using Outline = std::array<glm::vec2, 4>;  // corners of a convex area of the screen

  // The projection for the shapes that are added next. SceneRenderer sets it, together with the fields from `canvasOrder` to
  // `haze`, for each part of the scene: the 2D world, a canvas or a perspective view (Vista).
  glm::mat4 worldToScreen{1};
  int canvasOrder = 0;
  float canvasDepth = 0;
  bool isOnCanvas = false;
  bool hasDepth = false;  // worldToScreen is a perspective projection
  glm::vec2 haze{0};      // in perspective: the distances at which things start to fade, and at which they are invisible
  glm::vec2 screen{0};    // size in pixels; tells whether a rectangle fills the screen and hides all shapes behind it
  const Textures* textures = nullptr;  // lets ChooseLoaded() see what is loaded; if null, all pictures count as loaded

  // SetOrder and SetMask apply to all shapes that are added after them. On a canvas, the order only matters within that
  // canvas.
  void SetOrder(int order, float depth);
  void SetMask(MaskMode mode) { mask = mode; }

  // Returns the sprite to draw after a picture has changed: `before` until `wanted` is loaded, then `wanted`.
  const Sprite& ChooseLoaded(Sprite& wanted, Ref<Sprite>& before);

  // Adds a rectangle that shows part of a texture. Its corners are in the drawable's local coordinates.
  void AddQuad(int page, const glm::mat4& toWorld, glm::vec2 lowerLeft, glm::vec2 upperRight, glm::vec4 texture,
               Color color);
  // Adds a picture, stretched to fill the rectangle. If the picture has a border, its corners aren't stretched, only scaled
  // by `unit`: 1 on a canvas, 0.01 in the world.
  void AddSprite(const Sprite& sprite, const glm::mat4& toWorld, glm::vec2 lowerLeft, glm::vec2 upperRight, float unit,
                 Color color);
  // Adds a shape made of triangles, with three indices each. Its vertices are in the drawable's local coordinates.
  void AddTriangles(int page, const glm::mat4& toWorld, std::span<const DrawVertex> vertices, std::span<const int> indices);

  // Until the matching PopClip, clips all added shapes to this part of the screen: left, bottom, right, top. A nested clip
  // can only shrink the area.
  void PushClip(glm::vec4 rectangle);
  void PopClip();

  void AddMask(Outline outline);  // call before adding the shapes that it masks
  void Clear();

  struct Batch {
    int page;
    std::span<const DrawVertex> vertices;
    std::span<const int> indices;  // into `vertices`
  };
  // Returns the visible shapes, ready for the GPU: sorted, batched by texture, and with y pointing down.
  const std::vector<Batch>& BuildBatches(float screenHeight);
  // Textures that a later frame will need: those behind a full-screen rectangle, and those of changed pictures for which
  // ChooseLoaded() still returns the previous one.
  const std::vector<int>& CoveredPages() const { return coveredPages; }

  struct Shape {
    int order;
    float depth;
    int page;
    uint32_t firstVertex, vertexCount, firstIndex, indexCount;
    bool coversAll = false;
  };
  std::vector<Shape> shapes;  // consecutive shapes with the same texture, order and depth are merged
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

  std::vector<uint32_t> sequence;  // indices of the shapes in drawing order; reused if the next frame has the same order
  std::vector<DrawVertex> sortedVertices;
  std::vector<int> sortedIndices;
  std::vector<Batch> batches;
  std::vector<int> coveredPages, loadingPages;
};

uint32_t PackColor(Color color);  // in the format of DrawVertex::color

// Gathers what components want drawn in the world, and paints it from back to front.
#pragma once

#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/draw_order.h"
#include "engine/draw/painter.h"
#include "engine/draw/world_drawable.h"

namespace engine {

struct WorldSprite {
  Vec3 position;      // Of the sprite's pivot.
  Vec2 scale{1, 1};   // Of the sprite's own size in the world; a negative one mirrors it.
  float degrees = 0;  // Anticlockwise on the screen.
  Color tint;
  int sortingOrder = 0;
};

// The line that is drawn along the edges of a block, as wide as its width says in the world.
struct EdgeLine {
  Color color{0, 0, 0, 0};
  float width = 0;
};

// Sprites and materials must last until the frame is painted.
class WorldPainter {
 public:
  // What is `hidden`, in pixels, needn't be painted.
  explicit WorldPainter(const View& view, Rect hidden = {}) : view(view), hidden(hidden) {}

  const View& CurrentView() const { return view; }

  // Upright, facing the camera.
  void DrawSprite(const Sprite& sprite, const WorldSprite& placed);
  // Lying in the world: `right` and `up` are where one unit of the sprite's own axes leads.
  void DrawFlatSprite(const Sprite& sprite, Vec3 position, Vec3 right, Vec3 up, Color tint, int sortingOrder = 0);
  // Without a height it is only its top.
  void DrawBlock(const Block& block, const Material& top, const Material& sides, int sortingOrder = 0,
                 const EdgeLine& edges = {});
  // A line of one width, which bends smoothly. One along the floor lies under all that stands.
  void DrawLine(std::span<const Vec3> points, float width, Color color, int sortingOrder = 0);
  // A ring of that many pixels around all that stands in `parts`, which itself isn't drawn by this.
  void DrawOutline(std::shared_ptr<const WorldPainter> parts, float pixels, Color color);
  // Anything else that faces the camera, such as a label. It gets the way from world units around `position` to pixels.
  void DrawCustom(Vec3 position, int sortingOrder, std::function<void(Painter&, const Affine&)> paint);

  void PaintOn(Painter& painter) const;

 private:
  struct Face {
    std::vector<FaceCorner> corners;
    Color color;
    const Sprite* sprite = nullptr;
  };

  std::vector<int> OrderFrom(WorldLayer lowest) const;
  void Paint(Painter& painter, std::span<const int> order) const;
  Face Project(Vec3 corner, Vec3 across, Vec3 up, Rect uv) const;
  Face BlockFace(Vec3 center, Vec3 across, Vec3 up, Vec3 normal, const Material& material) const;
  void AddFaces(DrawPlace place, std::vector<Face> faces, Wrap wrap, const EdgeLine& edges = {});
  void Add(const DrawPlace& place, std::function<void(Painter&)> paint);

  View view;
  Rect hidden;
  std::vector<DrawPlace> places;
  std::vector<std::function<void(Painter&)>> paints;
};

}  // namespace engine

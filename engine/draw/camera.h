// Looks at the world from its object's place, along its forward.
#pragma once

#include <memory>
#include <vector>

#include "engine/draw/view.h"
#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "engine/scene/layer_mask.h"

namespace engine {

class Texture;

// Every answer follows the pose of this very moment. Screen points are pixels from the bottom left, viewport points run
// from 0 to 1, and both carry the depth as z.
class Camera : public Component {
 public:
  // The one that the world is drawn through: of the main cameras that are on, the one switched on first. May be none.
  static Camera* Main();

  bool IsOrthographic() const { return orthographic; }
  void SetOrthographic(bool value) { orthographic = value; }
  // Half the height of what an orthographic camera sees, in world units. A screen narrower than its fullWidthAspect
  // shows as much from side to side as one of that shape, and more from top to bottom.
  float OrthographicSize() const { return orthographicSize; }
  void SetOrthographicSize(float value) { orthographicSize = value; }
  // From bottom to top, in degrees.
  float FieldOfView() const { return fieldOfView; }
  void SetFieldOfView(float degrees) { fieldOfView = degrees; }
  Color Background() const { return background; }
  void SetBackground(Color color) { background = color; }
  // Width by height.
  float Aspect() const;

  // It draws the objects on these layers, whichever their parents are on.
  LayerMask Layers() const { return layers; }
  void SetLayers(LayerMask value) { layers = value; }

  // Cameras that draw over this one's picture, in order and without a background, while they are on.
  const std::vector<Ref<Camera>>& Stack() const { return stack; }
  void AddToStack(Camera& overlay);
  void RemoveFromStack(const Camera& overlay);

  // With a target its pixels are the texture's, and it is no main camera. While it is on, it draws there whenever a
  // frame is drawn; Renderer::DrawToTarget does so on demand.
  const std::shared_ptr<Texture>& Target() const { return target; }
  void SetTarget(std::shared_ptr<Texture> value) { target = std::move(value); }
  // Those that are on, in the order in which they were switched on.
  static const std::vector<Ref<Camera>>& AllThatAreOn();

  View CurrentView() const;
  Vec3 WorldToScreenPoint(Vec3 place) const { return CurrentView().ToScreen(place); }
  Vec3 ScreenToWorldPoint(Vec3 point) const { return CurrentView().ToWorld(point); }
  Vec3 WorldToViewportPoint(Vec3 place) const;
  Vec3 ViewportToWorldPoint(Vec3 point) const;
  Ray ScreenPointToRay(Vec2 pixel) const { return CurrentView().RayThrough(pixel); }
  Ray ViewportPointToRay(Vec2 point) const { return ScreenPointToRay(Scaled(point, PixelSize())); }

  static void Describe(TypeOf<Camera>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  Vec2 PixelSize() const;

  bool isMain = true;
  bool orthographic = true;
  float orthographicSize = 5;
  float fullWidthAspect = 0;
  float fieldOfView = 60;
  Color background = Color::Black();
  LayerMask layers = LayerMask::Everything();
  std::vector<Ref<Camera>> stack;
  Vec2 targetSize;  // Unless it is 0, the camera makes itself a target of that many pixels.

  std::shared_ptr<Texture> target;
};

}  // namespace engine

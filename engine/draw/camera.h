// Looks at the world from its object's place, along its forward.
#pragma once

#include "engine/draw/view.h"
#include "engine/math/color.h"
#include "engine/scene/component.h"

namespace engine {

// Every answer follows the pose of this very moment. Screen points are pixels from the bottom left, viewport points run
// from 0 to 1, and both carry the depth as z.
class Camera : public Component {
 public:
  // The one that the world is drawn through: of the main cameras that are on, the one switched on first. May be none.
  static Camera* Main();

  bool IsOrthographic() const { return orthographic; }
  void SetOrthographic(bool value) { orthographic = value; }
  // Half the height of what an orthographic camera sees, in world units.
  float OrthographicSize() const { return orthographicSize; }
  void SetOrthographicSize(float value) { orthographicSize = value; }
  // From bottom to top, in degrees.
  float FieldOfView() const { return fieldOfView; }
  void SetFieldOfView(float degrees) { fieldOfView = degrees; }
  Color Background() const { return background; }
  void SetBackground(Color color) { background = color; }
  // Width by height.
  float Aspect() const;

  View CurrentView() const;
  Vec3 WorldToScreenPoint(Vec3 place) const { return CurrentView().ToScreen(place); }
  Vec3 ScreenToWorldPoint(Vec3 point) const { return CurrentView().ToWorld(point); }
  Vec3 WorldToViewportPoint(Vec3 place) const;
  Vec3 ViewportToWorldPoint(Vec3 point) const;
  Ray ScreenPointToRay(Vec2 pixel) const { return CurrentView().RayThrough(pixel); }

  static void Describe(TypeOf<Camera>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  bool isMain = true;
  bool orthographic = true;
  float orthographicSize = 5;
  float fieldOfView = 60;
  Color background = Color::Black();
};

}  // namespace engine

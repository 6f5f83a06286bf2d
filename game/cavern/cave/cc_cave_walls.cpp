// The walls of a layout: what is seen of them, and the floor that they take away.
#include <limits>
#include <vector>

#include "engine/draw/mesh_renderer.h"
#include "engine/math/scalar.h"
#include "engine/navigation/navigation_floor.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Events::CrystalCavern {

using namespace engine;

class CCCaveWalls : public Component {
 public:
  static void Describe(TypeOf<CCCaveWalls>& type);

 private:
  // By then the cave's own floor is laid, and its theme chosen. The rocks come afterwards.
  void WhenStarted() override;

  static constexpr float kDepthHiddenByHeight = 0.84f;  // For a camera that looks down by 50 degrees.

  std::vector<Vec4> walls;  // Each as its middle, x and z, and its width and depth, in cells.
  float height = 1.1f;
  Ref<MeshRenderer> look;  // A wall that wears the theme of the week.
};

void CCCaveWalls::WhenStarted() {
  FloorData floor;
  for (const Vec4 wall : walls) {
    floor.boxes.push_back({{wall.x, 0, wall.y}, {wall.z, 1, wall.w}, kNotWalkableArea});
    // Its top hides the floor behind it, and with it half a digger: so the drawn wall ends that much earlier. What is
    // thin is drawn lower, and keeps half of its top.
    const float drawnHeight = Min(height, wall.w / 2 / kDepthHiddenByHeight);
    const float hidden = drawnHeight * kDepthHiddenByHeight;
    Object& object = Object::Create("Wall", &Owner());
    object.SetLocalPosition({wall.x, 0, wall.y - hidden / 2});
    MeshRenderer& mesh = object.Add<MeshRenderer>();
    mesh.SetSize({wall.z, drawnHeight, wall.w - hidden});
    mesh.SetMaterials(look->SharedMaterials());
  }
  // Walls only take floor away, and its fineness is the cave's own.
  floor.cellSize = std::numeric_limits<float>::max();
  Owner().Add<NavigationFloor>().SetData(std::move(floor));
}

void CCCaveWalls::Describe(TypeOf<CCCaveWalls>& type) {
  type.Base<Component>()
      .Field("walls", &CCCaveWalls::walls)
      .Field("height", &CCCaveWalls::height)
      .Field("look", &CCCaveWalls::look);
}
static const Registered<CCCaveWalls> registered;

}  // namespace Events::CrystalCavern

// Components that keep another object in its place: at a fixed point, or on the walkable floor.
#include "engine/navigation/navigation.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Game::UI {

// Places the target once each time this component is enabled. Nothing holds it there afterwards,
// so the target can move away until the next enabling.
class SetTargetTransformPositionOnEnable : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SetTargetTransformPositionOnEnable>& type);

 private:
  void WhenEnabled() override { target->SetPosition(worldPosition); }

  engine::Ref<engine::Object> target;
  engine::Vec3 worldPosition;
};

void SetTargetTransformPositionOnEnable::Describe(engine::TypeOf<SetTargetTransformPositionOnEnable>& type) {
  // Scene data refers to fields by these strings, so a renamed string must be renamed there too.
  type.Base<engine::Component>()
      .Field("target", &SetTargetTransformPositionOnEnable::target)
      .Field("worldPosition", &SetTargetTransformPositionOnEnable::worldPosition);
}
static const engine::Registered<SetTargetTransformPositionOnEnable> setTargetTransformPositionOnEnable;

// With no floor within the radius, the child stays on this object.
class SnapChildObjectToNavmesh : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SnapChildObjectToNavmesh>& type);

 private:
  // Runs each frame, so the child follows both this object and changes to the floor.
  void EachFrame() override {
    constexpr engine::AreaMask kWalkableArea = 1;
    // Back to this object's origin before the search. Otherwise the search would start from the
    // point found in the last frame, and the child could lag behind or stay at an old spot while
    // this object moves on.
    child->SetLocalPosition({});
    if (const auto point = engine::Navigation::NearestFloorPoint(child->Position(), radius, kWalkableArea)) {
      child->SetPosition(*point);
    }
  }

  // How far from this object the floor may be, in world units.
  float radius = 1;
  engine::Ref<engine::Object> child;
};

void SnapChildObjectToNavmesh::Describe(engine::TypeOf<SnapChildObjectToNavmesh>& type) {
  type.Base<engine::Component>()
      .Field("radius", &SnapChildObjectToNavmesh::radius)
      .Field("child", &SnapChildObjectToNavmesh::child);
}
static const engine::Registered<SnapChildObjectToNavmesh> snapChildObjectToNavmesh;

}  // namespace Game::UI

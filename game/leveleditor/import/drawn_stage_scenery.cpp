// Fits plain scenery and the view to a level that is tried out, for which nobody has built any yet.
#include <algorithm>

#include "engine/colliders/box_collider.h"
#include "engine/draw/camera.h"
#include "engine/types/describe.h"
#include "game/leveleditor/import/drawn_stage.h"
#include "game/ui/camera/camera_touch_to_move.h"

namespace LevelEditor {

using engine::Object;
using engine::Ref;
using engine::Vec3;

// Stands beside a DrawnStage, below it.
class DrawnStageScenery : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DrawnStageScenery>& type) {
    type.Base<engine::Component>()
        .Field("mine", &DrawnStageScenery::mine)
        .Field("cliff", &DrawnStageScenery::cliff)
        .Field("fence", &DrawnStageScenery::fence)
        .Field("wall", &DrawnStageScenery::wall)
        .Field("cameraRig", &DrawnStageScenery::cameraRig)
        .Field("camera", &DrawnStageScenery::camera);
  }

 private:
  void WhenCreated() override {
    const auto& stage = Owner().Require<DrawnStage>();
    const float depth = DepthOfMine(stage);
    mine->SetLocalScale({1, 1, depth});
    cliff->SetLocalPosition({0, 0, depth});
    fence->SetActive(stage.HasOneRowOfCounters());
    PutUpWalls(stage);
    FitView(depth, HalfWidth(stage));
  }

  // The cliff rises from the northernmost wall, or else at the end of the floor.
  static float DepthOfMine(const DrawnStage& stage) {
    const LevelEditorLevelData& level = stage.Level();
    const auto north =
        std::ranges::max_element(level.objectsData, {}, [](const auto& object) { return object.coordinate.y; });
    float end = level.LevelSize().z / 2;
    for (const LevelEditorCoordinate cell : level.wallsData) {
      if (cell.y <= north->coordinate.y) continue;
      end = std::min(end, LevelEditorSceneImportHandler::GetPositionForCoord(cell, level).z);
    }
    return end - stage.MiddleOfCounters().z;
  }

  // Whatever earns is in sight, with what stands beside its cell.
  static float HalfWidth(const DrawnStage& stage) {
    constexpr float kBeside = 1;
    float width = 0;
    for (const LevelEditorPlaceableData& object : stage.Level().objectsData) {
      if (object.objectType != ObjectTypes::kProcessor && object.objectType != ObjectTypes::kCounter) continue;
      const Vec3 place = LevelEditorSceneImportHandler::GetPositionForCoord(object.coordinate, stage.Level());
      width = std::max(width, std::abs(place.x - stage.MiddleOfCounters().x) + kBeside);
    }
    return width;
  }

  // The fence already shows those beside the counters.
  void PutUpWalls(const DrawnStage& stage) const {
    const LevelEditorLevelData& level = stage.Level();
    Object& parent = Object::Create("WallBlocks", &Owner());
    for (const LevelEditorCoordinate cell : level.wallsData) {
      const Vec3 place = LevelEditorSceneImportHandler::GetPositionForCoord(cell, level);
      if (fence->IsActiveSelf() && place.z == stage.MiddleOfCounters().z) continue;
      wall->Copy(&parent, place).SetLocalScale(Vec3::One() * CellSizeOf(level));
    }
  }

  void FitView(float depth, float halfWidth) const {
    constexpr float kWidthOfPhone = 0.5625f;
    constexpr float kClosest = 5.5f;
    const float size = std::max(halfWidth / kWidthOfPhone, kClosest);
    camera->SetOrthographicSize(size);
    camera->Owner().Require<Zorv::General::CameraTouchToMove>().SetZoomRange({kClosest, size * 1.1f});
    cameraRig->SetLocalPosition({0, 0, depth * 0.45f});
    cameraRig->Require<engine::BoxCollider>().SetBox({0, 0, depth * -0.12f},
                                                     {std::max(halfWidth * 2 - 3.5f, 1.0f), 0.2f, depth * 0.82f});
  }

  Ref<Object> mine;
  Ref<Object> cliff;
  Ref<Object> fence;
  Ref<Object> wall;
  Ref<Object> cameraRig;
  Ref<engine::Camera> camera;
};
static const engine::Registered<DrawnStageScenery> registered;

}  // namespace LevelEditor

// Fits plain scenery and the view to a level that is tried out, for which nobody has built any yet.
#include <algorithm>
#include <limits>

#include "engine/colliders/box_collider.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/scene/scene.h"
#include "engine/types/describe.h"
#include "game/leveleditor/import/drawn_stage.h"
#include "game/leveleditor/import/level_editor_post_import_layout_manager.h"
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
    PutUpWalls(stage, depth);
    FitView(depth, HalfWidth(stage));
  }

  void EachFrame() override {
    if (!engine::Input::KeyWentDown(engine::Key::M)) return;
    areMarkersShown = !areMarkersShown;
    Owner().GetScene().Get<LevelEditorPostImportLayoutManager>()->Show(areMarkersShown);
  }

  static float SouthEdgeOf(int row, const LevelEditorLevelData& level) {
    return LevelEditorSceneImportHandler::GetPositionForCoord({0, row}, level).z - CellSizeOf(level) / 2;
  }

  // The cliff rises from the wall that closes the mine in the north, or else at the end of the floor.
  static float DepthOfMine(const DrawnStage& stage) {
    const LevelEditorLevelData& level = stage.Level();
    int lastObject = std::numeric_limits<int>::min();
    int lastWall = lastObject;
    for (const LevelEditorPlaceableData& object : level.objectsData)
      lastObject = std::max(lastObject, object.coordinate.y);
    for (const LevelEditorCoordinate cell : level.wallsData) lastWall = std::max(lastWall, cell.y);
    const float end = lastWall > lastObject ? SouthEdgeOf(lastWall, level) : level.LevelSize().z / 2;
    return end - stage.MiddleOfCounters().z;
  }

  // All that stands in the mine is in sight.
  static float HalfWidth(const DrawnStage& stage) {
    constexpr float kBeside = 1;
    float width = 0;
    for (const LevelEditorPlaceableData& object : stage.Level().objectsData) {
      if (object.objectType == ObjectTypes::kCustomerSpawn) continue;
      const Vec3 place = LevelEditorSceneImportHandler::GetPositionForCoord(object.coordinate, stage.Level());
      width = std::max(width, std::abs(place.x - stage.MiddleOfCounters().x) + kBeside);
    }
    return width;
  }

  // Fence and cliff already show those beside the counters and at the end of the mine.
  void PutUpWalls(const DrawnStage& stage, float depth) const {
    const LevelEditorLevelData& level = stage.Level();
    Object& parent = Object::Create("WallBlocks", &Owner());
    for (const LevelEditorCoordinate cell : level.wallsData) {
      const Vec3 place = LevelEditorSceneImportHandler::GetPositionForCoord(cell, level);
      const float fromCounters = place.z - stage.MiddleOfCounters().z;
      if (fromCounters > depth || (fromCounters == 0 && fence->IsActiveSelf())) continue;
      wall->Copy(&parent, place).SetLocalScale(Vec3::One() * CellSizeOf(level));
    }
  }

  void FitView(float depth, float halfWidth) const {
    constexpr float kWidthOfPhone = 0.5625f;
    constexpr float kClosest = 5.5f;
    const float size = std::max(halfWidth / kWidthOfPhone, kClosest);
    camera->SetOrthographicSize(size);
    camera->Owner().Require<Zorv::General::CameraTouchToMove>().SetZoomRange({kClosest, size * 1.1f});
    // The floor that lies between the middle of the screen and the bars above and below.
    const float inSight = 0.6f * size / -camera->Owner().Forward().y;
    const float start = std::min(depth * 0.45f, inSight);
    const float south = depth * -0.08f;
    const float north = std::max(depth * 0.74f, depth - inSight);
    cameraRig->SetLocalPosition({0, 0, start});
    cameraRig->Require<engine::BoxCollider>().SetBox({0, 0, (south + north) / 2 - start},
                                                     {std::max(halfWidth * 2 - 3.5f, 1.0f), 0.2f, north - south});
  }

  Ref<Object> mine;
  Ref<Object> cliff;
  Ref<Object> fence;
  Ref<Object> wall;
  Ref<Object> cameraRig;
  Ref<engine::Camera> camera;
  bool areMarkersShown = false;
};
static const engine::Registered<DrawnStageScenery> registered;

}  // namespace LevelEditor

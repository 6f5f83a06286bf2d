// The editor's camera: its zoom as a share, and the floors that it keeps to.
#include "game/leveleditor/camera/level_editor_camera_touch_to_move.h"
#include "game/leveleditor/editor_fixture_test.h"

namespace LevelEditor {
namespace {

using namespace engine;

TEST_F(EditorFixture, TheCameraKeepsToItsZoomAndItsFloors) {
  Object& hall = Build(R"({ name: "Hall", children: [
    { name: "Floor", MeshRenderer: { shape: "Floor", size: [10, 0, 10] } },
    { name: "East", position: [20, 0, 0], MeshRenderer: { shape: "Floor", size: [4, 0, 4] } },
    { name: "Eye", position: [0, 10, 0], rotation: [90, 0, 0], Camera: { orthographicSize: 60 },
      LevelEditorCameraTouchToMove: { cam: ".", boundsRenderers: ["East"] } } ] })");
  auto& floor = hall.FindBelow("Floor")->Require<MeshRenderer>();
  auto& camera = hall.FindBelow("Eye")->Require<LevelEditorCameraTouchToMove>();
  camera.AddBoundsRenderer(floor);
  std::vector<float> fractions;
  camera.zoomFractionUpdatedAction += [&fractions](float fraction) { fractions.push_back(fraction); };

  camera.SetZoomFractionLevel(1, true);
  camera.SetZoomValue(90);
  EXPECT_THAT(fractions, testing::ElementsAre(1, 0));
  EXPECT_EQ(camera.CurrentCamZoomLevel(), 90);

  // To the nearer floor, which is flat and yet holds what the camera looks at.
  camera.SetPosition({8, 10, 2});
  Step();
  EXPECT_LT(Distance(camera.CurrentPosition(), Vec3{5, 10, 2}), 0.01F);
  camera.RemoveBoundsRenderer(floor);
  Step();
  EXPECT_NEAR(camera.CurrentPosition().x, 18, 0.01F);

  camera.AddBoundsRenderer(floor);
  camera.ResetCamera();
  Play(1);
  EXPECT_LT(Distance(camera.CurrentPosition(), Vec3{0, 10, 0}), 0.01F);
  EXPECT_EQ(camera.CurrentCamZoomLevel(), 60);
}

}  // namespace
}  // namespace LevelEditor

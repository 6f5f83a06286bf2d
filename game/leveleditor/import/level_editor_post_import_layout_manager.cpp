/*
 * Keeps the markers of where customers and staff stand after an import, and draws them on demand.
 * Setup stores them; the first Show that is to display them makes the drawing, and later calls
 * only switch it on or off, so Setup has to come before. A format gives the shape and colour for
 * one type of marker. A marker whose type has no format isn't drawn, and one with two formats is
 * drawn twice.
 */
#include "game/leveleditor/import/level_editor_post_import_layout_manager.h"

#include <cmath>

#include "engine/assets/resources.h"
#include "engine/draw/line_renderer.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_helper.h"

namespace LevelEditor {

using engine::Object;
using engine::Vec3;
using Shape = LevelEditorPostImportMarkerShape;

namespace {

// Without lifting the pen, so that three edges are drawn twice.
std::vector<Vec3> EdgesOfCube() {
  // Sixteen points make fifteen strokes for the twelve edges. The corners lie at -1 and 1, which
  // DrawLine scales to the marker's size.
  return {{-1, -1, -1}, {1, -1, -1}, {1, -1, 1}, {-1, -1, 1}, {-1, -1, -1}, {-1, 1, -1}, {1, 1, -1}, {1, -1, -1},
          {1, 1, -1},   {1, 1, 1},   {1, -1, 1}, {1, 1, 1},   {-1, 1, 1},   {-1, -1, 1}, {-1, 1, 1}, {-1, 1, -1}};
}

// Its equator, and the circle that the viewer sees.
std::vector<Vec3> CirclesOfSphere() {
  constexpr int kSteps = 24;
  std::vector<Vec3> points;
  // Steps 0 to 23 run round the equator. Step 24 is back at (1, 0, 0), which closes it and begins
  // the upright circle, and step 48 closes that one. This is why the loop includes its last step.
  for (int step = 0; step <= 2 * kSteps; ++step) {
    const float angle = 2 * engine::kPi * static_cast<float>(step) / kSteps;
    const float height = step < kSteps ? 0 : std::sin(angle);
    points.push_back({std::cos(angle), height, step < kSteps ? std::sin(angle) : 0});
  }
  return points;
}

void DrawLine(Object& object, std::vector<Vec3> points, const LevelEditorPostImportMarker& marker,
              engine::Color color) {
  // The shapes reach 1 from their middle, so half the size makes them as wide as the marker: a
  // size of 1 gives points 0.5 away.
  for (Vec3& point : points) point = marker.position + point * (marker.size / 2);
  auto& line = object.Add<engine::LineRenderer>();
  line.SetPoints(std::move(points));
  line.SetColor(color);
  line.SetWidth(0.04f);
  line.SetSortingOrder(5);
}

}  // namespace

void LevelEditorPostImportMarkerFormat::Draw(const LevelEditorPostImportMarker& marker, Object& parent) const {
  Object& object = Object::Create("Marker", &parent);
  object.SetPosition(marker.position);
  if (markerShape == Shape::WireCube) return DrawLine(object, EdgesOfCube(), marker, markerColour);
  if (markerShape == Shape::WireSphere) return DrawLine(object, CirclesOfSphere(), marker, markerColour);
  if (markerShape == Shape::Cube) {
    auto& cube = object.Add<engine::MeshRenderer>();
    cube.SetSize(Vec3::One() * marker.size);
    cube.OwnMaterial()->SetMainColor(markerColour);
    return;
  }
  // Any shape not handled above ends up here, as a flat disc.
  auto& ball = object.Add<engine::SpriteRenderer>();
  ball.SetSprite(engine::Resources::Load<engine::Sprite>("sprites/ui/circle"));
  ball.SetColor(markerColour);
  // Scaled by the picture's own width: one that is 2 wide becomes 1 wide for a marker of size 1 at
  // a scale of 0.5. Without a picture there is no width to divide by, and the scale stays.
  if (ball.Sprite()) object.SetLocalScale(Vec3::One() * (marker.size / ball.Sprite()->Bounds().width));
}

LevelEditorPostImportLayoutManager& LevelEditorPostImportLayoutManager::Instance() {
  // Looked up at each call and not kept, so the answer follows the scene.
  auto* found = Zorv::Lifecycle::SceneHelper::GetComponentInScene<LevelEditorPostImportLayoutManager>();
  return found ? *found : Object::Create("LayoutManager").Add<LevelEditorPostImportLayoutManager>();
}

void LevelEditorPostImportLayoutManager::Setup(LevelEditorPostImportMarkers markers) {
  postImportMarkers = std::move(markers);
  displayLayoutMarkers = true;
}

void LevelEditorPostImportLayoutManager::Show(bool isShown) {
  if (!drawing && isShown && displayLayoutMarkers) DrawMarkers();
  // displayLayoutMarkers has the last word: while it is off, Show(true) hides the drawing too.
  if (drawing) drawing->SetActive(isShown && displayLayoutMarkers);
}

void LevelEditorPostImportLayoutManager::DrawMarkers() {
  // One parent for all markers, so that Show can switch them together.
  drawing = Object::Create("Markers", &Owner());
  for (const LevelEditorPostImportMarkerFormat& format : formats) {
    for (const LevelEditorPostImportMarker& marker : postImportMarkers) {
      if (marker.markerType == format.markerType) format.Draw(marker, *drawing);
    }
  }
}

void LevelEditorPostImportMarker::Describe(engine::TypeOf<LevelEditorPostImportMarker>& type) {
  type.Field("markerType", &LevelEditorPostImportMarker::markerType)
      .Field("position", &LevelEditorPostImportMarker::position)
      .Field("size", &LevelEditorPostImportMarker::size);
}

void LevelEditorPostImportMarkerFormat::Describe(engine::TypeOf<LevelEditorPostImportMarkerFormat>& type) {
  type.Field("markerType", &LevelEditorPostImportMarkerFormat::markerType)
      .Field("markerShape", &LevelEditorPostImportMarkerFormat::markerShape)
      .Field("markerColour", &LevelEditorPostImportMarkerFormat::markerColour);
}

// The drawing isn't among the described fields, only what it is made from.
void LevelEditorPostImportLayoutManager::Describe(engine::TypeOf<LevelEditorPostImportLayoutManager>& type) {
  type.Base<engine::Component>()
      .Field("postImportMarkers", &LevelEditorPostImportLayoutManager::postImportMarkers)
      .Field("displayLayoutMarkers", &LevelEditorPostImportLayoutManager::displayLayoutMarkers)
      .Field("formats", &LevelEditorPostImportLayoutManager::formats);
}
static const engine::Registered<LevelEditorPostImportLayoutManager> registered;

}  // namespace LevelEditor

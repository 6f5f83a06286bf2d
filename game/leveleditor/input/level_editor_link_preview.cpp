/*
 * Draws the link between two points as an arc of sampled curve points, on a line whose object is
 * switched on and off.
 */
#include "game/leveleditor/input/level_editor_link_preview.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/ui/flights/bezier_curve.h"

namespace LevelEditor {

using engine::Vec3;

void LevelEditorLinkPreview::ShowLink(Vec3 startPoint, Vec3 linkPoint) {
  const float distance = engine::Distance(startPoint, linkPoint);
  // Lifts both inner control points by half the distance, so longer links rise higher: over a
  // distance of 4 on level ground they lie 2 up, and the arc peaks at 1.5.
  const Vec3 rise = Vec3::Up() * (distance / 2);
  std::vector<Vec3> points{startPoint};
  // Two for each unit of the way.
  for (int step = 1; static_cast<float>(step) < 2 * distance; ++step) {
    // At distance 2 the steps 1 to 3 give shares of 0.25, 0.5 and 0.75. At distance 0 the loop
    // doesn't run, which avoids a division by zero and leaves just the two ends.
    const float share = static_cast<float>(step) / (2 * distance);
    points.push_back(
        Game::UI::BezierCurve::GetCubicBezier(share, startPoint, startPoint + rise, linkPoint + rise, linkPoint));
  }
  points.push_back(linkPoint);
  linkLine->SetPoints(std::move(points));
  // Shown only after the points are set, so the former link doesn't appear.
  linkLine->Owner().SetActive(true);
}

void LevelEditorLinkPreview::HideLink() { linkLine->Owner().SetActive(false); }

void LevelEditorLinkPreview::Describe(engine::TypeOf<LevelEditorLinkPreview>& type) {
  type.Base<engine::Component>().Field("linkLine", &LevelEditorLinkPreview::linkLine);
}
static const engine::Registered<LevelEditorLinkPreview> registered;

}  // namespace LevelEditor

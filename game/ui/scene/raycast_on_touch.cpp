#include "game/ui/scene/raycast_on_touch.h"

#include "engine/colliders/collider.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/ui/widgets/canvas_hit_detector.h"

using namespace engine;

void RaycastOnTouch::EachFrame() {
  if (!Input::PointerWentDown() || Game::UI::CanvasHitDetector::IsPointerOverUI()) return;
  const Ray ray = Owner().Require<Camera>().ScreenPointToRay(Input::PointerPosition());
  Hits hits;
  if (raycastMulti) {
    for (const RayHit& hit : Collider::RaycastAll(ray)) hits.push_back(&hit.collider->Owner());
  } else {
    const std::optional<RayHit> nearest = Collider::Raycast(ray);
    hits.push_back(nearest ? &nearest->collider->Owner() : nullptr);
  }
  OnRaycastHit().Raise(hits);
}

void RaycastOnTouch::Describe(TypeOf<RaycastOnTouch>& type) {
  type.Base<Component>().Field("raycastMulti", &RaycastOnTouch::raycastMulti);
}
static const Registered<RaycastOnTouch> registered;

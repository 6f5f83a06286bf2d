/*
 * Casts a ray from the camera through the pointer when it goes down, and raises the event with
 * what it hit, unless the press is stray, on the interface or belongs to a purchase just made
 * there. Before that, each frame settles the actions that UnlessDragged has queued. The queue and
 * the noted purchase are static, so every instance shares them.
 */
#include "game/ui/scene/raycast_on_touch.h"

#include <algorithm>
#include <utility>

#include "engine/base/static.h"
#include "engine/colliders/collider.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/ui_pointer.h"
#include "game/ui/widgets/canvas_hit_detector.h"

using namespace engine;

// The panel stays for a moment, and then the finger needs one to notice.
static constexpr float kSecondsAfterPurchase = 1.25F;

struct Purchase {
  Vec2 place;
  double until = 0;
};
static constinit Static<Purchase> purchase;
static constinit Static<Event<>> onLift;

bool RaycastOnTouch::HasHit(const Hits& hits, const Object& thing) {
  return std::ranges::any_of(hits, [&](const Object* hit) { return hit && hit->IsBelow(thing); });
}

bool RaycastOnTouch::HasDragged() {
  const PointerEvent& pointer = UiPointer::LastEvent();
  // With a finger 50 pixels wide, a move of 10 is still a tap and one of 11 is a drag.
  return Length(pointer.position - pointer.pressPosition) > UiPointer::FingerWidth() / 5;
}

void RaycastOnTouch::UnlessDragged(const Action<>& open) {
  if (!Input::PointerIsHeld()) return open();
  *onLift += open;
}

static void AwaitLift() {
  // The drag is tested before the lift, so a finger found to have dragged drops the queue even if
  // it is already up.
  if (RaycastOnTouch::HasDragged()) return onLift->Clear();
  // The queue is emptied before it is raised, so its actions run once.
  if (!Input::PointerIsHeld()) std::exchange(*onLift, {}).Raise();
}

void RaycastOnTouch::NotePurchase() {
  if (!Game::UI::CanvasHitDetector::IsPointerOverUI()) return;
  *purchase = {Input::PointerPosition(), Time::UnscaledNow() + kSecondsAfterPurchase};
}

// Whoever has tapped elsewhere since, as to close the panel, means what is there now.
static bool BelongsToPurchase() {
  // A press a finger's width away ends the wait for good: coming back within the 1.25 seconds
  // doesn't revive it.
  if (Length(Input::PointerPosition() - purchase->place) >= UiPointer::FingerWidth()) purchase->until = 0;
  return Time::UnscaledNow() < purchase->until;
}

void RaycastOnTouch::EachFrame() {
  if (onLift->HasHandlers()) AwaitLift();
  if (!Input::PointerWentDown() || UiPointer::IsStray() || BelongsToPurchase() ||
      Game::UI::CanvasHitDetector::IsPointerOverUI())
    return;
  const Ray ray = Owner().Require<Camera>().ScreenPointToRay(Input::PointerPosition());
  Hits hits;
  if (raycastMulti) {
    for (const RayHit& hit : Collider::RaycastAll(ray)) hits.push_back(&hit.collider->Owner());
  } else {
    const std::optional<RayHit> nearest = Collider::Raycast(ray);
    // A miss gives one null entry here but an empty list above, which is why HasHit tests for
    // null.
    hits.push_back(nearest ? &nearest->collider->Owner() : nullptr);
  }
  OnRaycastHit().Raise(hits);
}

void RaycastOnTouch::Describe(TypeOf<RaycastOnTouch>& type) {
  type.Base<Component>().Field("raycastMulti", &RaycastOnTouch::raycastMulti);
}
static const Registered<RaycastOnTouch> registered;

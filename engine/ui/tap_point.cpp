/*
 * Finds an object by name and a pixel at which a tap would reach it, or throws an Error that says
 * why there is none. FindTapTarget narrows the objects whose path ends in the name down to one.
 * TapPointOf then tries points of its visible rectangle if there is a canvas above it, or else the
 * middles of its colliders, and asks TopUiHitAt what a tap there would meet. The order of the
 * checks decides which reason is given.
 */
#include "engine/ui/tap_point.h"

#include <algorithm>
#include <cmath>

#include "engine/base/errors.h"
#include "engine/colliders/collider.h"
#include "engine/draw/camera.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/pointer_handlers.h"
#include "engine/ui/rect_mask.h"
#include "engine/ui/ui_hits.h"

namespace engine {
namespace {

void CollectNamed(Object& object, std::string_view name, std::vector<Object*>& found) {
  // The added slashes make whole names match: "Shop/Buy" finds "Menu/Shop/Buy" but not
  // "Menu/OldShop/Buy". The first test saves building the path of an object that can't match.
  // Inactive objects are collected too, so that FindTapTarget can tell "is off" from "is unknown".
  if (name.ends_with(object.Name()) && ("/" + object.Path()).ends_with("/" + std::string(name))) {
    found.push_back(&object);
  }
  for (Object* child : object.Children()) CollectNamed(*child, name, found);
}

// What the screen and the masks of its layer leave of its rectangle.
Rect VisiblePixels(Object& target) {
  Rect visible = Screen::Bounds();
  const auto narrowTo = [&](const UiRect& rect) {
    const std::optional<Affine> toPixels = Canvas::ToPixels(rect.Owner());
    // A rectangle that can't be brought to pixels leaves nothing visible, and UiTapPoint then
    // reports it as not on screen.
    visible = Intersection(visible, toPixels ? Canvas::PixelBounds(rect.LocalRect(), *toPixels) : Rect{});
  };
  narrowTo(*target.GetAbove<UiRect>());
  // Masks are looked for from the parent upwards, so one on the target itself doesn't narrow it,
  // and the walk ends where its layer does.
  for (const Object* step = &target; step->Parent() && Canvas::BelongsToLayerAbove(*step); step = step->Parent()) {
    const RectMask* mask = step->Parent()->Get<RectMask>();
    if (mask && mask->IsEnabled()) narrowTo(mask->GetRect());
  }
  return visible;
}

// A finger hits whole pixels, and beside an edge the next one may be covered.
Vec2 MiddleOfPixel(Vec2 place) { return {std::floor(place.x) + 0.5f, std::floor(place.y) + 0.5f}; }

// The middle first, then outwards.
std::vector<Vec2> PointsToTry(Rect area) {
  std::vector<Vec2> points;
  if (area.IsEmpty()) return points;
  constexpr float kShares[] = {0.5f, 0.3f, 0.7f, 0.1f, 0.9f};
  // Gives 25 points, the middle row first. In an area from 0 to 100 the first x is 50, which
  // becomes 50.5.
  for (const float y : kShares) {
    for (const float x : kShares) points.push_back(MiddleOfPixel(area.Min() + Scaled(area.Size(), {x, y})));
  }
  return points;
}

bool IsClickable(const Object* object) { return object->Get<ClickHandler>() != nullptr; }

// The object that a click on `hit` would go to.
const Object* Answering(const Object* hit) {
  while (hit && !IsClickable(hit)) hit = hit->Parent();
  return hit;
}

// A tap on a button's caption lands on the button; one on a row must not land on the row's own "Buy".
bool Reaches(const Object& hit, const Object& target) {
  if (hit.IsBelow(target)) return !IsClickable(&target) || Answering(&hit) == &target;
  // For a target that is a button's caption, a hit on the button counts as well. The null check
  // matters: two objects without a click handler above them would otherwise compare equal.
  return Answering(&hit) && Answering(&hit) == Answering(&target);
}

bool LetsThePointerThrough(const Object* object) {
  return !std::ranges::all_of(object->AllAbove<CanvasGroup>(), &CanvasGroup::BlocksInput);
}

[[noreturn]] void Refuse(const Object& target, const std::string& why) { throw Error(target.Path() + " " + why + "."); }

Vec2 UiTapPoint(Object& target) {
  if (!std::ranges::all_of(target.AllAbove<Canvas>(), &Canvas::IsEnabled)) Refuse(target, "is off");
  // The rectangles have to be settled before VisiblePixels measures them.
  UiRect::LayOutNow();
  const std::vector<Vec2> points = PointsToTry(VisiblePixels(target));
  if (points.empty()) Refuse(target, "is not on screen");
  if (const Object* shut = ShutGroupAbove(target)) Refuse(target, "is off: " + shut->Path() + " is not interactable");

  const auto reaches = [&](const Object* hit) { return hit && Reaches(*hit, target); };
  for (const Vec2 point : points) {
    if (reaches(TopUiHitAt(point))) return point;
  }
  const std::vector<Object*> hits = UiHitsAt(points.front());
  // With no hits at all none_of is true and this refuses, so front() below has an object to name.
  if (std::ranges::none_of(hits, reaches)) Refuse(target, "takes no taps");
  Refuse(target, "is covered by " + hits.front()->Path());
}

Vec2 WorldTapPoint(const Object& target) {
  std::vector<Collider*> colliders = target.AllBelow<Collider>();
  std::erase_if(colliders, [](const Collider* collider) { return !collider->IsEnabled(); });
  if (colliders.empty()) Refuse(target, "takes no taps");

  const Camera* camera = Camera::Main();
  const Object* cover = nullptr;
  for (const Collider* collider : colliders) {
    if (!camera) break;
    const Vec3 middle = std::visit([](const auto& shape) { return shape.center; }, collider->WorldShape());
    const Vec2 pixel = MiddleOfPixel(ToVec2(camera->WorldToScreenPoint(middle)));
    const std::vector<RayHit> hits = Collider::RaycastAll(camera->ScreenPointToRay(pixel));
    // The ray has to meet this collider, but not first: another collider in front of it is no
    // cover, while UI at the same pixel is.
    if (!Screen::Bounds().Contains(pixel) || std::ranges::count(hits, collider, &RayHit::collider) == 0) continue;
    cover = TopUiHitAt(pixel);
    if (!cover) return pixel;
  }
  Refuse(target, cover ? "is covered by " + cover->Path() : "is not on screen");
}

}  // namespace

Object& FindTapTarget(std::string_view name) {
  std::vector<Scene> scenes = Scenes::Loaded();
  scenes.push_back(Scenes::Persistent());
  std::vector<Object*> found;
  for (const Scene& scene : scenes) {
    for (Object* root : scene.Roots()) CollectNamed(*root, name, found);
  }
  if (found.empty()) throw Error(std::string(name) + " is unknown.");

  // Picked before the list is thinned, so that the errors below can still name an object when none
  // is left.
  const Object& first = *found.front();
  std::erase_if(found, [](const Object* object) { return !object->IsActiveInHierarchy(); });
  if (found.empty()) Refuse(first, "is off");
  // A screen that waits unseen may have a button of the same name.
  if (found.size() > 1) std::erase_if(found, &LetsThePointerThrough);
  if (found.empty()) Refuse(first, "takes no taps");
  if (found.size() > 1) {
    throw Error(std::string(name) + " is ambiguous: " + found[0]->Path() + " or " + found[1]->Path() + ".");
  }
  return *found.front();
}

Vec2 TapPointOf(Object& target) {
  if (!target.IsActiveInHierarchy()) Refuse(target, "is off");
  return Canvas::RootAbove(target) ? UiTapPoint(target) : WorldTapPoint(target);
}

}  // namespace engine

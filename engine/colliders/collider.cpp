/*
 * Keeps the list of colliders that are on, answers ray and ball queries by going through that
 * list, and tells listeners in fixed steps who has begun or ceased to touch. The contact search is
 * narrowed first by two rows sorted along x: one holds colliders that keep their shape, filled as
 * they are switched on, the other holds the rest and is built again for the first search of a
 * frame. What the rows let through still has to pass the exact Overlap test. The touching list
 * carries the contacts from one step to the next, and leavers are told before newcomers.
 */
#include "engine/colliders/collider.h"

#include <algorithm>

#include "engine/base/static.h"
#include "engine/scene/component_life.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// What a collider covers along the world's x.
struct Reach {
  float low = 0;
  float high = 0;
  Collider* collider = nullptr;
};

Reach ReachOf(const Shape& shape, Collider* collider = nullptr) {
  const float middle = std::visit([](const auto& solid) { return solid.center.x; }, shape);
  const float half = HalfWidth(shape);
  return {middle - half, middle + half, collider};
}

// Colliders in the order in which they begin: a contact search must not ask each of a thousand rocks.
class Row {
 public:
  void Clear() { *this = {}; }
  void Insert(Reach reach) {
    // It only grows until Clear; Remove leaves it as it is, which may lengthen a search but loses
    // nobody.
    widest = std::max(widest, reach.high - reach.low);
    reaches.insert(std::ranges::upper_bound(reaches, reach.low, {}, &Reach::low), reach);
  }
  void Remove(const Collider* collider) {
    std::erase_if(reaches, [=](const Reach& each) { return each.collider == collider; });
  }

  void AddNear(Reach wanted, std::vector<Collider*>& near) const {
    // No reach is wider than widest, so one that begins before this start has ended before
    // wanted.low. With widest 3 and a wanted reach from 10 to 12, the search runs over those that
    // begin from 7 to 12.
    for (auto next = std::ranges::lower_bound(reaches, wanted.low - widest, {}, &Reach::low);
         next != reaches.end() && next->low <= wanted.high; ++next) {
      if (next->high >= wanted.low) near.push_back(next->collider);
    }
  }

 private:
  std::vector<Reach> reaches;
  float widest = 0;
};

struct State {
  std::vector<Collider*> colliders;
  Row still;
  // As they stood when a contact was first looked for in that frame.
  Row moving;
  int movingFrame = -1;
};
constinit Static<State> state;

}  // namespace

std::optional<RayHit> Collider::Raycast(const Ray& ray) {
  const std::vector<RayHit> hits = RaycastAll(ray);
  // The minimum of an empty range is undefined, so this must come first.
  if (hits.empty()) return std::nullopt;
  return std::ranges::min(hits, {}, &RayHit::distance);
}

std::vector<RayHit> Collider::RaycastAll(const Ray& ray) {
  std::vector<RayHit> hits;
  for (Collider* collider : state->colliders) {
    // Qualified, since the member of the same name hides the free function.
    const std::optional<float> distance = engine::Raycast(collider->PresentShape(), ray);
    if (distance) hits.push_back({collider, *distance, ray.PointAt(*distance)});
  }
  return hits;
}

std::vector<Collider*> Collider::InBall(Vec3 center, float radius) {
  std::vector<Collider*> inside = state->colliders;
  std::erase_if(inside, [ball = Shape(Sphere{center, radius})](const Collider* collider) {
    return !Overlap(ball, collider->PresentShape());
  });
  return inside;
}

void Collider::WhenEnabled() {
  slot = state->colliders.size();
  state->colliders.push_back(this);
  // The row of moving colliders no longer matches the list, so the next search must rebuild it,
  // even within the same frame.
  state->movingFrame = -1;
  if (moves) return;
  keptShape = WorldShape();
  state->still.Insert(ReachOf(*keptShape, this));
}

void Collider::WhenDisabled() {
  std::vector<Collider*>& colliders = state->colliders;
  // The last collider takes over the freed place, so that removal needs no search, and must learn
  // its new slot. If this one is the last, it merely replaces itself.
  colliders.back()->slot = slot;
  colliders[slot] = colliders.back();
  colliders.pop_back();
  touching.clear();
  state->movingFrame = -1;
  if (keptShape) state->still.Remove(this);
  keptShape.reset();
}

Event<Collider&>& Collider::ForListener(Event<Collider&>& event) {
  // FixedStep declines further steps once nobody listens, so asking for an event has to request
  // them again.
  ComponentLife::Want(*this, FrameStep::Fixed);
  return event;
}

void Collider::FixedStep() {
  if (!entered.HasHandlers() && !left.HasHandlers()) {
    // Forgotten contacts count as new for whoever listens later.
    touching.clear();
    return ComponentLife::Decline(*this, FrameStep::Fixed);
  }
  const Shape shape = PresentShape();
  TellOfLeavers(shape);
  TellOfNewcomers(shape);
}

// Both tell apart from their search, since handlers may switch colliders on and off.
void Collider::TellOfLeavers(const Shape& shape) {
  // Those that are gone or off must be dropped before the next pass, which follows the references.
  // They get no Left event.
  std::erase_if(touching, [](const Ref<Collider>& other) { return !other || !other->IsActiveAndEnabled(); });
  std::vector<Ref<Collider>> leavers;
  std::erase_if(touching, [&](const Ref<Collider>& other) {
    const bool leaves = !Overlap(shape, other->PresentShape());
    if (leaves) leavers.push_back(other);
    return leaves;
  });
  for (const Ref<Collider>& other : leavers) {
    // Asked again for each one, because an earlier handler may have switched off either side.
    if (IsActiveAndEnabled() && other->IsActiveAndEnabled()) left.RaiseGuarded(*other);
  }
}

std::vector<Collider*> Collider::Near(const Shape& shape) {
  // The exchange stores this frame's number and returns the one before it, so later searches in
  // the same frame reuse the row.
  if (std::exchange(state->movingFrame, Time::FrameCount()) != Time::FrameCount()) {
    state->moving.Clear();
    for (Collider* collider : state->colliders) {
      if (!collider->keptShape) state->moving.Insert(ReachOf(collider->WorldShape(), collider));
    }
  }
  std::vector<Collider*> near;
  state->still.AddNear(ReachOf(shape), near);
  state->moving.AddNear(ReachOf(shape), near);
  return near;
}

void Collider::TellOfNewcomers(const Shape& shape) {
  if (!IsActiveAndEnabled()) return;
  std::vector<Collider*> newcomers = Near(shape);
  // Drops colliders of the same object, this one included, then those already known, and leaves
  // the costlier exact test for last.
  std::erase_if(newcomers, [&](Collider* other) {
    return &other->Owner() == &Owner() || std::ranges::find(touching, other, &Ref<Collider>::Get) != touching.end() ||
           !Overlap(shape, other->PresentShape());
  });
  for (Collider* other : newcomers) {
    if (!IsActiveAndEnabled() || !other->IsActiveAndEnabled()) continue;
    // Noted before the handlers run, so the contact is already known when they do and isn't told
    // again in the next step.
    touching.emplace_back(other);
    entered.RaiseGuarded(*other);
  }
}

void Collider::Describe(TypeOf<Collider>& type) { type.Base<Component>().Field("moves", &Collider::moves); }
static const Registered<Collider> registered;

}  // namespace engine

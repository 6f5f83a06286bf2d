#include "engine/colliders/collider.h"

#include <algorithm>

#include "engine/base/static.h"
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

struct State {
  std::vector<Collider*> colliders;
  // The same by where they begin, as they stood when a contact was first looked for in that frame.
  std::vector<Reach> row;
  float widest = 0;
  int rowFrame = -1;
};
constinit Static<State> state;

Reach ReachOf(const Shape& shape, Collider* collider = nullptr) {
  const float middle = std::visit([](const auto& solid) { return solid.center.x; }, shape);
  const float half = HalfWidth(shape);
  return {middle - half, middle + half, collider};
}

void LineUp() {
  if (state->rowFrame == Time::FrameCount()) return;
  state->rowFrame = Time::FrameCount();
  state->row.clear();
  state->widest = 0;
  for (Collider* collider : state->colliders) {
    const Reach reach = state->row.emplace_back(ReachOf(collider->WorldShape(), collider));
    state->widest = std::max(state->widest, reach.high - reach.low);
  }
  std::ranges::sort(state->row, {}, &Reach::low);
}

// Those that may touch the shape: a contact search must not ask each of a thousand rocks.
std::vector<Collider*> Near(const Shape& shape) {
  LineUp();
  const Reach wanted = ReachOf(shape);
  std::vector<Collider*> near;
  for (auto next = std::ranges::lower_bound(state->row, wanted.low - state->widest, {}, &Reach::low);
       next != state->row.end() && next->low <= wanted.high; ++next) {
    if (next->high >= wanted.low) near.push_back(next->collider);
  }
  return near;
}

}  // namespace

std::optional<RayHit> Collider::Raycast(const Ray& ray) {
  const std::vector<RayHit> hits = RaycastAll(ray);
  if (hits.empty()) return std::nullopt;
  return std::ranges::min(hits, {}, &RayHit::distance);
}

std::vector<RayHit> Collider::RaycastAll(const Ray& ray) {
  std::vector<RayHit> hits;
  for (Collider* collider : state->colliders) {
    const std::optional<float> distance = engine::Raycast(collider->WorldShape(), ray);
    if (distance) hits.push_back({collider, *distance, ray.PointAt(*distance)});
  }
  return hits;
}

std::vector<Collider*> Collider::InBall(Vec3 center, float radius) {
  std::vector<Collider*> inside = state->colliders;
  std::erase_if(inside, [ball = Shape(Sphere{center, radius})](const Collider* collider) {
    return !Overlap(ball, collider->WorldShape());
  });
  return inside;
}

void Collider::WhenEnabled() {
  slot = state->colliders.size();
  state->colliders.push_back(this);
  state->rowFrame = -1;
}

void Collider::WhenDisabled() {
  std::vector<Collider*>& colliders = state->colliders;
  colliders.back()->slot = slot;
  colliders[slot] = colliders.back();
  colliders.pop_back();
  touching.clear();
  state->rowFrame = -1;
}

void Collider::FixedStep() {
  if (!entered.HasHandlers() && !left.HasHandlers()) return touching.clear();
  const Shape shape = WorldShape();
  TellOfLeavers(shape);
  TellOfNewcomers(shape);
}

// Both tell apart from their search, since handlers may switch colliders on and off.
void Collider::TellOfLeavers(const Shape& shape) {
  std::erase_if(touching, [](const Ref<Collider>& other) { return !other || !other->IsActiveAndEnabled(); });
  std::vector<Ref<Collider>> leavers;
  std::erase_if(touching, [&](const Ref<Collider>& other) {
    const bool leaves = !Overlap(shape, other->WorldShape());
    if (leaves) leavers.push_back(other);
    return leaves;
  });
  for (const Ref<Collider>& other : leavers) {
    if (IsActiveAndEnabled() && other->IsActiveAndEnabled()) left.RaiseGuarded(*other);
  }
}

void Collider::TellOfNewcomers(const Shape& shape) {
  if (!IsActiveAndEnabled()) return;
  std::vector<Collider*> newcomers = Near(shape);
  std::erase_if(newcomers, [&](Collider* other) {
    return &other->Owner() == &Owner() || std::ranges::find(touching, other, &Ref<Collider>::Get) != touching.end() ||
           !Overlap(shape, other->WorldShape());
  });
  for (Collider* other : newcomers) {
    if (!IsActiveAndEnabled() || !other->IsActiveAndEnabled()) continue;
    touching.emplace_back(other);
    entered.RaiseGuarded(*other);
  }
}

void Collider::Describe(TypeOf<Collider>& type) { type.Base<Component>(); }
static const Registered<Collider> registered;

}  // namespace engine

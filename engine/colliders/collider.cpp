#include "engine/colliders/collider.h"

#include <algorithm>

#include "engine/base/static.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

struct State {
  std::vector<Collider*> colliders;
};
constinit Static<State> state;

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

void Collider::WhenEnabled() {
  slot = state->colliders.size();
  state->colliders.push_back(this);
}

void Collider::WhenDisabled() {
  std::vector<Collider*>& colliders = state->colliders;
  colliders.back()->slot = slot;
  colliders[slot] = colliders.back();
  colliders.pop_back();
  touching.clear();
}

void Collider::FixedStep() {
  if (!entered.HasHandlers()) return touching.clear();

  const Shape shape = WorldShape();
  std::vector<Collider*> newcomers;
  std::erase_if(touching, [&](const Ref<Collider>& other) {
    return !other || !other->IsActiveAndEnabled() || !Overlap(shape, other->WorldShape());
  });
  for (Collider* other : state->colliders) {
    if (&other->Owner() == &Owner() || !Overlap(shape, other->WorldShape())) continue;
    if (std::find(touching.begin(), touching.end(), other) == touching.end()) newcomers.push_back(other);
  }

  // Apart from the search, since handlers may switch colliders on and off.
  for (Collider* other : newcomers) {
    if (!IsActiveAndEnabled() || !other->IsActiveAndEnabled()) continue;
    touching.emplace_back(other);
    entered.RaiseGuarded(*other);
  }
}

void Collider::Describe(TypeOf<Collider>& type) { type.Base<Component>(); }
static const Registered<Collider> registered;

}  // namespace engine

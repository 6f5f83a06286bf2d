/*
 * Decides where the effect of a granted reward starts and whether it starts now. RewardsFlyFrom
 * and RewardsFlyLater change shared static state for as long as they live, and RequestEffect
 * consults it: a postponed grant is queued as a flight, any other is raised at once.
 */
#include "game/rewards/effects/reward_effects.h"

#include "engine/base/static.h"

namespace Gameplay::Castle {

static const engine::Registered<RewardEffectRequestBehaviour> effectRequestBehaviour;
static const engine::Registered<RewardEffectHandler> effectHandler;
static const engine::Registered<RewardEffectHolder> effectHolder;
static const engine::Registered<RewardEffectAnchorTarget> effectAnchorTarget;
static const engine::Registered<RewardEffectFindAnchorTarget> effectFindAnchorTarget;

static constinit engine::Static<std::optional<engine::Vec3>> placeOfGrant;

namespace {
struct Purchase {
  bool isGranting = false;
  std::vector<RewardsFlyLater::Flight> flights;
};
constinit engine::Static<Purchase> purchase;
}  // namespace

// Keeps the place that was set before, so that nested scopes fall back to the outer place, and the
// outermost to none.
RewardsFlyFrom::RewardsFlyFrom(engine::Vec3 place) : before(std::exchange(*placeOfGrant, place)) {}
RewardsFlyFrom::~RewardsFlyFrom() { *placeOfGrant = before; }
engine::Vec3 RewardsFlyFrom::PlaceOr(engine::Vec3 usual) { return placeOfGrant->value_or(usual); }

RewardsFlyLater::RewardsFlyLater() { *purchase = {.isGranting = true}; }
// Ends only the postponing. The flights stay until Take or the next RewardsFlyLater clears them.
RewardsFlyLater::~RewardsFlyLater() { purchase->isGranting = false; }
std::vector<RewardsFlyLater::Flight> RewardsFlyLater::Take() { return std::exchange(purchase->flights, {}); }

void RewardEffectRequestBehaviour::RequestEffect(int count) {
  if (purchase->isGranting) return purchase->flights.push_back({effectType, count});
  // This is the static overload with three arguments, so the call doesn't recurse.
  RequestEffect(effectType, count, RewardsFlyFrom::PlaceOr(Owner().Position()));
}

}  // namespace Gameplay::Castle

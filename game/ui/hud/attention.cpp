#include "game/ui/hud/attention.h"

#include <algorithm>
#include <vector>

#include "engine/base/static.h"

namespace Game::UI {
namespace {

struct Claim {
  engine::Ref<engine::Component> who;
  Weight weight;
};
constinit engine::Static<std::vector<Claim>> claims;

const Claim* Foremost() {
  std::erase_if(*claims, [](const Claim& claim) { return !claim.who; });
  const auto foremost = std::ranges::max_element(*claims, {}, &Claim::weight);
  return foremost != claims->end() ? &*foremost : nullptr;
}

auto ClaimOf(const engine::Component& who) {
  return std::ranges::find(*claims, &who, [](const Claim& claim) { return claim.who.Get(); });
}

}  // namespace

void Attention::Ask(engine::Component& who, Weight weight) {
  const auto claim = ClaimOf(who);
  if (claim == claims->end()) {
    claims->push_back({&who, weight});
  } else if (std::exchange(claim->weight, weight) == weight) {
    return;
  }
  OnChanged().Raise();
}

void Attention::Withdraw(const engine::Component& who) {
  const auto claim = ClaimOf(who);
  if (claim == claims->end()) return;
  claims->erase(claim);
  OnChanged().Raise();
}

bool Attention::Has(const engine::Component& who) {
  const Claim* foremost = Foremost();
  return foremost && foremost->who.Get() == &who;
}

bool Attention::IsGuiding(const engine::Component& besides) {
  return std::ranges::any_of(*claims, [&](const Claim& claim) {
    return claim.weight == Weight::Guide && claim.who && claim.who.Get() != &besides;
  });
}

}  // namespace Game::UI

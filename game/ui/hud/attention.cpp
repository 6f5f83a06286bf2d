/*
 * Keeps one list of claims, shared by the whole game, and works out from it who has the player's
 * attention. Ask and Withdraw change the list and raise OnChanged. When they end a claim of Guide
 * or above, they also start a minute's pause in real time, which IsQuiet and IsFree wait for.
 */
#include "game/ui/hud/attention.h"

#include <algorithm>
#include <ranges>
#include <vector>

#include "engine/base/static.h"
#include "engine/time/time.h"
#include "game/ui/hud/reading_place.h"

namespace Game::UI {
namespace {

struct Claim {
  engine::Ref<engine::Component> who;
  Weight weight;
};
constexpr double kSecondsBetweenGuides = 60;

struct State {
  std::vector<Claim> claims;
  double freeFrom = 0;
};
constinit engine::Static<State> state;

bool IsGuide(const Claim& claim) { return claim.who && claim.weight >= Weight::Guide; }

// max_element returns the first among equals, so the list is walked backwards to let the latest
// win. The result points into the list and holds only until that changes.
const Claim* Foremost() {
  std::erase_if(state->claims, [](const Claim& claim) { return !claim.who; });
  const auto latestFirst = std::views::reverse(state->claims);
  const auto foremost = std::ranges::max_element(latestFirst, {}, &Claim::weight);
  return foremost != latestFirst.end() ? &*foremost : nullptr;
}

auto ClaimOf(const engine::Component& who) {
  return std::ranges::find(state->claims, &who, [](const Claim& claim) { return claim.who.Get(); });
}

// The minute begins when the last word is said.
void NoteEnd(const Claim& claim) {
  if (IsGuide(claim)) state->freeFrom = engine::Time::UnscaledNow() + kSecondsBetweenGuides;
}

}  // namespace

void Attention::Ask(engine::Component& who, Weight weight) {
  const auto claim = ClaimOf(who);
  if (claim == state->claims.end()) {
    state->claims.push_back({&who, weight});
  } else {
    // Repeating the same weight raises no event, so a component may ask as often as it likes.
    if (claim->weight == weight) return;
    // This must see the old weight: a guide that turns into an offer starts the pause here. The
    // claim keeps its place in the list, so it doesn't become the latest.
    NoteEnd(*claim);
    claim->weight = weight;
  }
  OnChanged().Raise();
}

void Attention::Withdraw(const engine::Component& who) {
  const auto claim = ClaimOf(who);
  if (claim == state->claims.end()) return;
  // Comes before the erase, which makes `claim` invalid.
  NoteEnd(*claim);
  state->claims.erase(claim);
  OnChanged().Raise();
}

bool Attention::Has(const engine::Component& who) {
  const Claim* foremost = Foremost();
  return foremost && foremost->who.Get() == &who;
}

bool Attention::IsGuiding(const engine::Component& besides) {
  return std::ranges::any_of(state->claims,
                             [&](const Claim& claim) { return IsGuide(claim) && claim.who.Get() != &besides; });
}

bool Attention::IsQuiet(const engine::Component& besides) {
  return engine::Time::UnscaledNow() >= state->freeFrom && !IsGuiding(besides);
}

bool Attention::IsFree(const engine::Component& besides) {
  return IsQuiet(besides) && !ReadingPlace::IsInUse(besides.Owner());
}

void Attention::EndPause() { state->freeFrom = 0; }

bool Attention::IsUrgent() {
  const Claim* foremost = Foremost();
  return foremost && foremost->weight == Weight::Urgent;
}

}  // namespace Game::UI

/*
 * Fills the floor with miners and shoppers and tells them where to go. The counter lines below its
 * object are gathered on creation; from them it picks a line to join or to work for, and adds up
 * the customers served. Both choices go through Best, where a score of 0 means that a line is no
 * choice at all.
 */
#include "app/gallery/market.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/navigation/navigation.h"
#include "engine/platform/run_figures.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace app {

using namespace engine;

namespace {

// The line with the highest score above 0. The search begins anywhere, so that none is favoured among equals.
template <class Score>
CounterLine* Best(const std::vector<Ref<CounterLine>>& lines, Score score) {
  CounterLine* best = nullptr;
  int highest = 0;
  const std::size_t first = Random::Index(lines.size());
  for (std::size_t i = 0; i < lines.size(); ++i) {
    CounterLine& line = *lines[(first + i) % lines.size()];
    const int points = score(line);
    // Equal scores keep the line found first, so with 2, 4 and 4 the nearer 4 wins. If no score is
    // above 0, the result is null and the caller has to cope.
    if (points <= highest) continue;
    highest = points;
    best = &line;
  }
  return best;
}

}  // namespace

CounterLine* Market::ShortestLine() const {
  return Best(lines, [](const CounterLine& line) { return line.FreePlaces(); });
}

CounterLine* Market::NeediestLine() const {
  // Orders count only where a miner could dig now. The station found here is not held, so the
  // caller must ask FreeStation again and may get another.
  return Best(lines, [](const CounterLine& line) { return line.FreeStation() ? line.OpenOrders() : 0; });
}

Vec3 Market::ExitNear(Vec3 place) const {
  // The smallest of an empty range is undefined, so a market without exits has to stop here.
  if (exits.empty()) throw Error("The market has no exit.");
  return AnywhereIn(
      *std::ranges::min(exits, {}, [&](const Ref<Object>& exit) { return Distance(exit->Position(), place); }));
}

int Market::Served() const {
  int served = 0;
  for (const Ref<CounterLine>& line : lines) served += line->Served();
  return served;
}

void Market::WhenCreated() {
  for (CounterLine* line : Owner().AllBelow<CounterLine>()) {
    lines.emplace_back(line);
    // A line counts before it raises its event, so the total passed on, that of all lines,
    // includes the new customer.
    line->OnServed() += {this, [this] { onServed.Raise(Served()); }};
  }
  RunFigures::Collecting() += {this, [this](Json& figures) { figures.Set("served", Served()); }};
}

void Market::WhenStarted() {
  for (int i = 0; i < shoppers; ++i) shopper->Copy(&Owner(), AnywhereIn(*square));
  for (int i = 0; i < miners; ++i) miner->Copy(&Owner(), AnywhereIn(*mine));
}

Vec3 Market::AnywhereIn(const Object& area) {
  // The area is one unit wide in its own space, so its object's scale sets the real size.
  const Vec3 place = area.PointToWorld({Random::Range(-0.5f, 0.5f), 0, Random::Range(-0.5f, 0.5f)});
  // Moves the place onto walkable floor; if none is found within reach, the raw place is used.
  return Navigation::NearestFloorPoint(place, 2).value_or(place);
}

void Market::Describe(TypeOf<Market>& type) {
  type.Base<Component>()
      .Field("miner", &Market::miner)
      .Field("shopper", &Market::shopper)
      .Field("miners", &Market::miners)
      .Field("shoppers", &Market::shoppers)
      .Field("mine", &Market::mine)
      .Field("square", &Market::square)
      .Field("entrance", &Market::entrance)
      .Field("exits", &Market::exits)
      .Field("onServed", &Market::onServed);
}
static const Registered<Market> registered;

}  // namespace app

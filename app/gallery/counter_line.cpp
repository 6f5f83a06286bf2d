/*
 * Keeps the tallies by which customers and workers of one line meet. An order raises both
 * customers and open orders; a worker takes the open order and later adds to the stock, from which
 * the first in line is served.
 */
#include "app/gallery/counter_line.h"

#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace app {

using namespace engine;

void CounterLine::Order() {
  ++customers;
  ++openOrders;
}

Vec3 CounterLine::Place(int peopleBefore) const {
  return Owner().PointToWorld({0, 0, -spacing * static_cast<float>(peopleBefore)});
}

// Needs HasCrystal() first, as nothing here stops the stock at 0. Raising served moves everybody
// up: ticket 5 has two people before it at 3 served, and one at 4. Listeners hear of it last, when
// the tallies agree.
void CounterLine::ServeFirst() {
  --stock;
  --customers;
  ++served;
  onServed.Raise();
}

// A random start spreads workers over the stations: of three, a start at 2 looks at 2, 0 and 1.
// Nothing is reserved until TakePlace.
CrystalStation* CounterLine::FreeStation() const {
  const std::size_t first = Random::Index(stations.size());
  for (std::size_t i = 0; i < stations.size(); ++i) {
    CrystalStation& station = *stations[(first + i) % stations.size()];
    if (station.HasFreePlace()) return &station;
  }
  return nullptr;
}

void CounterLine::Describe(TypeOf<CounterLine>& type) {
  type.Base<Component>()
      .Field("crystal", &CounterLine::crystal)
      .Field("stations", &CounterLine::stations)
      .Field("deliveryPoint", &CounterLine::deliveryPoint)
      .Field("wayOut", &CounterLine::wayOut)
      .Field("length", &CounterLine::length)
      .Field("spacing", &CounterLine::spacing);
}
static const Registered<CounterLine> registered;

}  // namespace app

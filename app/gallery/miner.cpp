// A worker of the gallery's floor: digs what has been ordered and carries it to the counter.
#include "app/gallery/figure.h"
#include "app/gallery/market.h"
#include "app/gallery/walk.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace app {

using namespace engine;

// Repeats one round until the object is gone: pick the neediest line, take an order, dig, carry
// the crystal to the delivery point and hand it over. Nothing is awaited between picking a line
// and taking its order, so no other routine comes in between.
class Miner : public Component {
 public:
  static void Describe(TypeOf<Miner>& type) {
    type.Base<Component>().Field("digSeconds", &Miner::digSeconds).Field("handOverSeconds", &Miner::handOverSeconds);
  }

 private:
  void WhenStarted() override {
    market = Owner().GetAbove<Market>();
    walker = Owner().Require<Walker>();
    figure = Owner().Require<MarketFigure>();
    figure->PickLook();
    StartRoutine(Work());
  }

  Routine Work() {
    while (true) {
      const Ref<CounterLine> line = market->NeediestLine();
      // Without work the routine looks again twice a second, but draws a new place in the mine
      // only once the last walk has ended.
      if (!line) {
        // Out of the way of those who deliver.
        if (!walker->HasPath()) walker->SetDestination(market->AnywhereInTheMine());
        co_await Seconds{0.5};
        continue;
      }
      line->TakeOrder();
      co_await Dig(line->FreeStation());
      figure->Carry(line->Crystal());
      // Near enough is 0.25; the walker may still be gliding while the hand-over is waited for.
      co_await WalkTo(walker, line->DeliveryPoint(), 0.25f);
      co_await Seconds{handOverSeconds};
      figure->Carry(nullptr);
      line->Deliver();
    }
  }

  Routine Dig(Ref<CrystalStation> station) {
    const Ref<Object> place = station->TakePlace(Owner().Position());
    co_await WalkTo(walker, place->Position());
    Owner().LookAt(station->Owner().Position());
    figure->SetDigging(true);
    // The default of 3 seconds gives 2.4 to 3.6, so miners who begin together needn't end
    // together.
    co_await Seconds{digSeconds * Random::Range(0.8f, 1.2f)};
    figure->SetDigging(false);
    station->GiveBack(place);
  }

  float digSeconds = 3;
  float handOverSeconds = 0.4f;

  Ref<Market> market;
  Ref<Walker> walker;
  Ref<MarketFigure> figure;
};
static const Registered<Miner> registered;

}  // namespace app

// A customer of the gallery's floor: queues, is served, leaves, and comes back as somebody else.
#include "app/gallery/figure.h"
#include "app/gallery/market.h"
#include "app/gallery/walk.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace app {

using namespace engine;

class Shopper : public Component {
 public:
  static void Describe(TypeOf<Shopper>& type) { type.Base<Component>().Field("paySeconds", &Shopper::paySeconds); }

 private:
  static constexpr Seconds kGlance{0.25};  // How often somebody who waits looks up.
  static constexpr float kPassingBy = 0.7f;

  void WhenStarted() override {
    market = Owner().GetAbove<Market>();
    walker = Owner().Require<Walker>();
    figure = Owner().Require<MarketFigure>();
    StartRoutine(Shop());
  }

  Routine Shop() {
    while (true) {
      figure->PickLook();
      if (const Ref<CounterLine> line = market->ShortestLine()) {
        co_await Queue(line);
        co_await Buy(line);
      }
      // With every line full, this is a stroll across the square.
      co_await WalkTo(walker, market->ExitNear(Owner().Position()), kPassingBy);
      co_await ComeBack();
    }
  }

  // Both the exits and the entrance are out of sight.
  Routine ComeBack() {
    figure->Carry(nullptr);
    walker->SetEnabled(false);
    Owner().SetPosition(market->AnywhereInTheEntrance());
    co_await kGlance;
    walker->SetEnabled(true);
  }

  Routine Queue(Ref<CounterLine> line) {
    line->Order();
    co_await WalkTo(walker, line->End(), kPassingBy);
    const int ticket = line->Join();
    while (true) {
      const int before = line->PeopleBefore(ticket);
      co_await WalkTo(walker, line->Place(before) + Vec3::Right() * Random::Range(-0.12f, 0.12f));
      if (before == 0) break;
      while (line->PeopleBefore(ticket) == before) co_await kGlance;
    }
  }

  Routine Buy(Ref<CounterLine> line) {
    figure->Wish(line->Crystal());
    do {
      co_await kGlance;
    } while (!line->HasCrystal());
    figure->Wish(nullptr);
    figure->Carry(line->Crystal());
    figure->Pay();
    co_await Seconds{paySeconds};
    line->ServeFirst();
    co_await WalkTo(walker, line->WayOut(), kPassingBy);
  }

  float paySeconds = 0.8f;

  Ref<Market> market;
  Ref<Walker> walker;
  Ref<MarketFigure> figure;
};
static const Registered<Shopper> registered;

}  // namespace app

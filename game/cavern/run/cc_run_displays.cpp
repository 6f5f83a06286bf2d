// What the run shows at the top of the screen: the tank, and the chips of crystal so far.
#include "engine/scene/component.h"
#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cavern/run/cc_collected_handlers.h"
#include "game/cavern/run/cc_gameplay_handler_timer.h"
#include "game/economy/looks/currency_data_accessor.h"

namespace Events::CrystalCavern {

using namespace engine;
using Gameplay::Economy::CurrencyDataAccessor;
using Gameplay::Economy::CurrencyType;

// Asks for the share anew each frame, so it follows refills, losses and pauses without listening
// for them.
class CCTimerBar : public Component {
 public:
  static void Describe(TypeOf<CCTimerBar>& type) {
    type.Base<Component>().Field("timerHandler", &CCTimerBar::timerHandler).Field("fill", &CCTimerBar::fill);
  }

 private:
  // A full tank gives 1 and an empty one 0; with 30 seconds in the tank and 7.5 gone it gives
  // 0.75.
  void EachFrame() override { fill->SetFillAmount(timerHandler->FractionRemaining()); }

  Ref<CCGameplayHandlerTimer> timerHandler;
  Ref<Image> fill;
};
static const Registered<CCTimerBar> registeredBar;

// Changes only when the handler reports a new total, unlike the bar, which asks each frame.
class CCCollectedESCDisplay : public Component {
 public:
  static void Describe(TypeOf<CCCollectedESCDisplay>& type) {
    type.Base<Component>()
        .Field("amountDisplay", &CCCollectedESCDisplay::amountDisplay)
        .Field("rocksCollectedHandler", &CCCollectedESCDisplay::rocksCollectedHandler);
  }

 private:
  void WhenCreated() override {
    // Gives the label a proper zero until the first report comes, which may be well into the run.
    Show(0);
    rocksCollectedHandler->OnRockScTotalUpdated() += {this, &CCCollectedESCDisplay::Show};
  }
  void Show(double amount) {
    // The currency's tag goes in front of the number, in one string for one label.
    amountDisplay->SetText(CurrencyDataAccessor::GetTextTagForCurrency(CurrencyType::EventCurrency) + ToText(amount));
  }

  Ref<Label> amountDisplay;
  // Must be set in the scene, since WhenCreated subscribes to it without a check.
  Ref<CCGameplayHandlerRocksCollected> rocksCollectedHandler;
};
static const Registered<CCCollectedESCDisplay> registeredDisplay;

}  // namespace Events::CrystalCavern

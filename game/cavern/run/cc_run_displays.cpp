#include "game/cavern/run/cc_run_displays.h"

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

void CCTimerBar::EachFrame() { fill->SetFillAmount(timerHandler->FractionRemaining()); }

void CCTimerBar::Describe(TypeOf<CCTimerBar>& type) {
  type.Base<Component>().Field("timerHandler", &CCTimerBar::timerHandler).Field("fill", &CCTimerBar::fill);
}
static const Registered<CCTimerBar> registeredBar;

void CCCollectedESCDisplay::WhenCreated() {
  Show(0);
  rocksCollectedHandler->OnRockScTotalUpdated() += {this, &CCCollectedESCDisplay::Show};
}

void CCCollectedESCDisplay::Show(double amount) {
  amountDisplay->SetText(CurrencyDataAccessor::GetTextTagForCurrency(CurrencyType::EventCurrency) + ToText(amount));
}

void CCCollectedESCDisplay::Describe(TypeOf<CCCollectedESCDisplay>& type) {
  type.Base<Component>()
      .Field("amountDisplay", &CCCollectedESCDisplay::amountDisplay)
      .Field("rocksCollectedHandler", &CCCollectedESCDisplay::rocksCollectedHandler);
}
static const Registered<CCCollectedESCDisplay> registeredDisplay;

}  // namespace Events::CrystalCavern

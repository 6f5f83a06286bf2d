// What a new player brings into the cavern.
#include "engine/loop/hooks.h"
#include "game/cavern/cc_event_data_accessor.h"
#include "game/economy/wallet/currency_wallet.h"

namespace Events::CrystalCavern {

// Hands over the addresses of the accessor's members instead of amounts, so the hook itself reads
// no amount when it runs.
static const engine::StartupHook hook([] {
  using Gameplay::Economy::CurrencyType;
  using Gameplay::Economy::CurrencyWallet;
  CurrencyWallet::SetStartingAmount(CurrencyType::EventCurrency, &CCEventDataAccessor::DefaultEventCurrency);
  CurrencyWallet::SetStartingAmount(CurrencyType::EventXp, &CCEventDataAccessor::DefaultEventXp);
});

}  // namespace Events::CrystalCavern

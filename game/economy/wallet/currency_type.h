// The currencies that have a wallet. Sats are kept apart.
#pragma once

namespace Gameplay::Economy {

// A currency's number is also that of its icon, the "<sprite=0>" of a text: see assets/ui/Icons.asset.
enum class CurrencyType { SoftCurrency, HardCurrency, EventCurrency, EventXp };

}  // namespace Gameplay::Economy

// The currencies that have a wallet. Sats are kept apart.
#pragma once

namespace Gameplay::Economy {

enum class CurrencyType { SoftCurrency, HardCurrency, EventCurrency, EventXp };

}  // namespace Gameplay::Economy

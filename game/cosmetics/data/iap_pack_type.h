// The two kinds of card packs.
#pragma once

namespace Gameplay::Cosmetics {

enum class IAPPackType { Spells, Cosmetics };

}  // namespace Gameplay::Cosmetics

// How each currency is shown: as an icon, and inside a text.
#pragma once

#include <memory>
#include <string>

#include "game/economy/wallet/currency_type.h"

namespace engine {
class Sprite;
}

namespace Data {
class DataAssetCurrency;
}

namespace Gameplay::Economy {

class CurrencyDataAccessor {
 public:
  static const ::Data::DataAssetCurrency* CurrencyDataAsset();
  // Both are empty for a currency without a row.
  static std::shared_ptr<engine::Sprite> GetSpriteForCurrency(CurrencyType type);
  static std::string GetTextTagForCurrency(CurrencyType type);
};

}  // namespace Gameplay::Economy

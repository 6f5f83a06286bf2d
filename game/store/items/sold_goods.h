// What the store's products stand for.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/store/items/store_tables.h"

namespace Gameplay::Offers {

// Its bundles and offers are among the PaidGoods, so whoever sells one sets its button up with PaidGoods::ReceiverOf.
class SoldGoods {
 public:
  // A pack of cosmetics among what was just granted is opened at once, where packs can be. False where none is.
  static bool OpenWonPack(const std::vector<Castle::CastleReward>& granted);

  // The condition of all that sells coins.
  static constexpr const char* kCoinsAreOfUse = "CoinsAreOfUse";
  // Whether the player would have all that the bundle holds.
  static bool IsOfUse(const Data::DataStoreBundle& bundle);

  // None for a product that is no bundle.
  static const Data::DataStoreBundle* FindBundle(std::string_view productId);

  // Once a bundle's items are handed over.
  static inline engine::StaticEvent<const Data::DataStoreBundle*> OnBundlePurchased;
};

}  // namespace Gameplay::Offers

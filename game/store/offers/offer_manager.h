// The store's timed offers, of which one at most is current.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "game/store/offers/offer_type.h"

namespace Gameplay::Offers {

// TODO(store): it makes no offer, and gives no last chance.
class OfferManager {
 public:
  static Data::OfferType CurrentOffer();
  static bool AnyOfferActive() { return CurrentOffer() != Data::OfferType::None; }
  // Every offer that was ever shown, once each.
  static const std::vector<Data::OfferType>& PreviousOffers();

  static inline engine::StaticEvent<Data::OfferType> OnSetActiveOffer;
  static inline engine::StaticEvent<Data::OfferType> OnSetOfferExpired;
  static inline engine::StaticEvent<std::vector<Data::OfferType>> OnSetPreviousOffers;
  static inline engine::StaticEvent<std::vector<Data::OfferType>> OnSetPurchasedOffers;
};

}  // namespace Gameplay::Offers

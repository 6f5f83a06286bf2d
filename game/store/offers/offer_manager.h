// The store's timed offers, of which one at most is current.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/types/type_of.h"
#include "game/store/offers/offer_type.h"

namespace Gameplay::Offers {

// It makes no offer yet, and gives no last chance.
class OfferManager {
 public:
  static Data::OfferType CurrentOffer();
  static bool AnyOfferActive() { return CurrentOffer() != Data::OfferType::None; }
  // Every offer that was ever shown, once each.
  static const std::vector<Data::OfferType>& PreviousOffers();

  static engine::Event<Data::OfferType>& OnSetActiveOffer();
  static engine::Event<Data::OfferType>& OnSetOfferExpired();
  static engine::Event<std::vector<Data::OfferType>>& OnSetPreviousOffers();
  static engine::Event<std::vector<Data::OfferType>>& OnSetPurchasedOffers();

  static void Describe(engine::TypeOf<OfferManager>& type);

 private:
  struct State;
  static engine::Static<State> state;
};

}  // namespace Gameplay::Offers

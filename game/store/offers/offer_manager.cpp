#include "game/store/offers/offer_manager.h"

#include "game/save/saved.h"

namespace Gameplay::Offers {

struct OfferManager::State {
  Zorv::Save::Saved<Zorv::Save::SaveValueOf<Data::OfferType>> saveCurrentOfferType;
  Zorv::Save::Saved<Zorv::Save::SaveValueOf<std::vector<Data::OfferType>>> savePreviousOffers;
  engine::Event<Data::OfferType> onSetActiveOffer;
  engine::Event<Data::OfferType> onSetOfferExpired;
  engine::Event<std::vector<Data::OfferType>> onSetPreviousOffers;
  engine::Event<std::vector<Data::OfferType>> onSetPurchasedOffers;
};
constinit engine::Static<OfferManager::State> OfferManager::state;

engine::Event<Data::OfferType>& OfferManager::OnSetActiveOffer() { return state->onSetActiveOffer; }
engine::Event<Data::OfferType>& OfferManager::OnSetOfferExpired() { return state->onSetOfferExpired; }
engine::Event<std::vector<Data::OfferType>>& OfferManager::OnSetPreviousOffers() { return state->onSetPreviousOffers; }
engine::Event<std::vector<Data::OfferType>>& OfferManager::OnSetPurchasedOffers() {
  return state->onSetPurchasedOffers;
}

Data::OfferType OfferManager::CurrentOffer() { return state->saveCurrentOfferType->Value(); }
const std::vector<Data::OfferType>& OfferManager::PreviousOffers() { return state->savePreviousOffers->Value(); }

void OfferManager::Describe(engine::TypeOf<OfferManager>& type) {
  type.StaticField("saveCurrentOfferType", state, &State::saveCurrentOfferType,
                   Zorv::Save::ManagedSaveValueAttribute("Offer Type"))
      .StaticField("savePreviousOffers", state, &State::savePreviousOffers,
                   Zorv::Save::ManagedSaveValueAttribute("Previous Offers"));
}
static const engine::Registered<OfferManager> registered;

}  // namespace Gameplay::Offers

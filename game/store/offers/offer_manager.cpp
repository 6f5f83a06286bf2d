#include "game/store/offers/offer_manager.h"

#include "game/save/saved.h"

namespace Gameplay::Offers {
namespace {

using namespace Zorv::Save;

StaticSaved<OfferManager, SaveValueOf<Data::OfferType>> saveCurrentOfferType("Offer Type");
StaticSaved<OfferManager, SaveValueOf<std::vector<Data::OfferType>>> savePreviousOffers("Previous Offers");

}  // namespace

Data::OfferType OfferManager::CurrentOffer() { return saveCurrentOfferType->Value(); }
const std::vector<Data::OfferType>& OfferManager::PreviousOffers() { return savePreviousOffers->Value(); }

}  // namespace Gameplay::Offers

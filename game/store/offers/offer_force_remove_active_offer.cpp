// Ends a timed offer when the player has bought the same elsewhere.
#include "engine/loop/hooks.h"
#include "game/data/store/rows_of.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/store/offers/data_offer.h"
#include "game/store/offers/offer_manager.h"

namespace Gameplay::Offers::OfferForceRemoveActiveOffer {

using Data::OfferType;

static void OnPurchased(const std::string& productId) {
  for (const Data::DataOfferClearOnPurchase& row : Zorv::Data::RowsOf<Data::DataAssetOfferClearOnPurchase>()) {
    if (row.ProductId() != productId || row.offerType == OfferType::None) continue;
    if (row.offerType == OfferManager::LastChanceOffer()) OfferManager::NotifyClearLastChance();
    if (row.offerType == OfferManager::CurrentOffer()) return OfferManager::ForceClearOffer();
  }
}

static const engine::StartupHook hook([] {
  Zorv::Purchasing::PurchasingManager::PurchaseSucceededAction() += &OnPurchased;
});

}  // namespace Gameplay::Offers::OfferForceRemoveActiveOffer

// Ends a timed offer when the player has bought the same elsewhere, be it on another phone.
#include "engine/loop/hooks.h"
#include "game/data/store/rows_of.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/time/time_callback_handler.h"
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

static void RemoveUnlessOfUse() {
  const Data::DataOffer* offer = OfferManager::TryGetOfferData(OfferManager::OfferForSale());
  if (!offer || offer->IsOfUse()) return;
  OfferManager::CurrentOffer() == OfferType::None ? OfferManager::NotifyClearLastChance()
                                                  : OfferManager::ForceClearOffer();
}

// Not before the goods of a payment that has just been made: whoever buys the offer itself is thanked by its screen.
static void LookSoon() { Zorv::Timing::TimeCallbackHandler::CallbackNextFrame(&RemoveUnlessOfUse); }

static const engine::StartupHook hook([] {
  using Zorv::Purchasing::PurchasingManager;
  PurchasingManager::PurchaseSucceededAction() += &OnPurchased;
  PurchasingManager::ProductInfoLoadedAction() += &LookSoon;
  PurchasingManager::OwnedProductsChangedAction() += &LookSoon;
  Zorv::Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += &LookSoon;
});

}  // namespace Gameplay::Offers::OfferForceRemoveActiveOffer

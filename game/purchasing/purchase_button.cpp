/*
 * Offers one product at a time and keeps the button in step with the store. Setup stores the
 * product and its grant and registers OnPurchased as the receiver, a tap goes through Buy to
 * PurchasingManager, and the manager calls OnPurchased when the payment is settled. Refresh runs
 * after a setup and on changes of the store or the language.
 */
#include "game/purchasing/purchase_button.h"

#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "loc_ids/store.h"

namespace Zorv::Purchasing {

using namespace Localization;

void PurchaseButton::WhenStarted() {
  Owner().Require<engine::Button>().OnClick() += {this, &PurchaseButton::Buy};
  PurchasingManager::PurchasingStateChangedAction() += {this, &PurchaseButton::Refresh};
  LocalizationLanguageManager::LanguageChangedAction() += {this, [this](const std::string&) { Refresh(); }};
  Refresh();
}

void PurchaseButton::Setup(std::string product, std::string offeredAt, engine::Action<> grant) {
  productId = std::move(product);
  origin = std::move(offeredAt);
  purchasedAction = std::move(grant);
  // Registered before any tap, so that a payment still open from an earlier run finds its
  // receiver. The manager settles in the next frame, not within this call.
  PurchasingManager::AddReceiver(productId, {this, &PurchaseButton::OnPurchased});
  Refresh();
}

void PurchaseButton::Buy() { PurchasingManager::Purchase(productId, origin, {this, &PurchaseButton::OnPurchased}); }

// A copy, since the grant may set the button up for the next offer.
void PurchaseButton::OnPurchased() const { engine::Action<>{purchasedAction}(); }

void PurchaseButton::Refresh() const {
  // Price and availability follow this product, which an override may choose, while Buy here uses
  // productId.
  const std::string priced = PricedProduct();
  const bool isOffered = PurchasingManager::HasProduct(priced);
  const bool isBusy = PurchasingManager::IsPurchasing();
  Owner().Require<engine::Button>().SetInteractable(isOffered && !isBusy);
  if (isOffered && !isBusy) return priceLabel->SetText(PurchasingManager::GetLocalizedPrice(priced));
  // A product that isn't offered says so even while another purchase is under way.
  priceLabel->SetText(
      LocalizationManager::GetText(isOffered ? LocIdsStore::PurchaseWaiting : LocIdsStore::PurchaseUnavailable));
}

void PurchaseButton::Describe(engine::TypeOf<PurchaseButton>& type) {
  type.Base<engine::Component>().Field("priceLabel", &PurchaseButton::priceLabel);
}
static const engine::Registered<PurchaseButton> registered;

}  // namespace Zorv::Purchasing

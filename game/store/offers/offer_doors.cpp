// Whoever sells the same as the timed offer leads there: one thing has one price.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/purchasing/dropdown_product_id.h"
#include "game/purchasing/purchase_button.h"
#include "game/store/offers/data_offer.h"
#include "game/store/offers/offer_manager.h"

namespace Gameplay::Offers {

// The way to a screen of its own that sells a product.
class OfferDoor : public engine::Component {
 public:
  static void Describe(engine::TypeOf<OfferDoor>& type) {
    type.Base<engine::Component>()
        .Field("productId", &OfferDoor::productId)
        .Field("onOpen", &OfferDoor::onOpen)
        .Operation("Open", &OfferDoor::Open);
  }

 private:
  void Open() {
    if (OfferManager::TryGetOfferInsteadOf(productId)) return OfferManager::RequestDisplayOfferForSale();
    onOpen.Raise();
  }

  Zorv::Purchasing::DropdownProductId productId;
  engine::SceneEvent<> onOpen;
};
static const engine::Registered<OfferDoor> door;

// A product's own button. It then has the offer's price.
class PurchaseButtonOrOffer : public Zorv::Purchasing::PurchaseButton {
 public:
  static void Describe(engine::TypeOf<PurchaseButtonOrOffer>& type) { type.Base<PurchaseButton>(); }

 private:
  void WhenStarted() override {
    PurchaseButton::WhenStarted();
    OfferManager::OnSetActiveOffer() += {this, &PurchaseButtonOrOffer::Refresh};
    OfferManager::OnSetLastChanceOffer() += {this, &PurchaseButtonOrOffer::Refresh};
  }

  std::string PricedProduct() const override {
    const Data::DataOffer* offer = OfferManager::TryGetOfferInsteadOf(Product());
    return offer ? offer->PurchaseId() : Product();
  }

  void Buy() override {
    if (OfferManager::TryGetOfferInsteadOf(Product())) return OfferManager::RequestDisplayOfferForSale();
    PurchaseButton::Buy();
  }
};
static const engine::Registered<PurchaseButtonOrOffer> button;

}  // namespace Gameplay::Offers

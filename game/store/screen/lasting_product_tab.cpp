// The tile of a product that is bought once with money, and then owned for good.
#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/purchasing/dropdown_product_id.h"
#include "game/purchasing/purchase_button.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/paid_goods.h"

namespace Gameplay::Offers {

using Zorv::Purchasing::PurchasingManager;

// What the app store doesn't sell has no tile.
class LastingProductTab : public engine::Component {
 public:
  static void Describe(engine::TypeOf<LastingProductTab>& type) {
    type.Base<engine::Component>()
        .Field("productId", &LastingProductTab::productId)
        .Field("sameProducts", &LastingProductTab::sameProducts)
        .Field("purchaseButton", &LastingProductTab::purchaseButton)
        .Field("ownedDisplay", &LastingProductTab::ownedDisplay);
  }

 private:
  void WhenStarted() override {
    // Done once, as the product stays the same; Refresh only decides what is visible.
    purchaseButton->Setup(productId, "store", Castle::PaidGoods::ReceiverOf(productId));
    PurchasingManager::OwnedProductsChangedAction() += {this, &LastingProductTab::Refresh};
    // The tile may start before the product info is there, so it has to be judged again when that
    // arrives.
    PurchasingManager::ProductInfoLoadedAction() += {this, &LastingProductTab::Refresh};
    Refresh();
  }

  void Refresh() {
    // With no sameProducts, any_of is false and productId alone decides.
    const bool isOwned = PurchasingManager::Owns(productId) ||
                         std::ranges::any_of(sameProducts, [](const auto& id) { return PurchasingManager::Owns(id); });
    ownedDisplay->SetActive(isOwned);
    purchaseButton->Owner().SetActive(!isOwned);
    // The tile stays for an owned product, even one no longer on sale, and as long as no product
    // info has come, since nothing is known against it yet. It is hidden only when the info is
    // there, the product isn't in it and the player owns neither it nor one of sameProducts.
    Owner().SetActive(isOwned || !PurchasingManager::HasProductInfo() || PurchasingManager::HasProduct(productId));
  }

  Zorv::Purchasing::DropdownProductId productId;
  std::vector<Zorv::Purchasing::DropdownProductId> sameProducts;  // Sold elsewhere: who has one needs no second.
  engine::Ref<Zorv::Purchasing::PurchaseButton> purchaseButton;
  engine::Ref<engine::Object> ownedDisplay;
};
static const engine::Registered<LastingProductTab> registered;

}  // namespace Gameplay::Offers

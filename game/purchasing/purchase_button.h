// A button that shows a store product's price and buys it for real money.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zorv::Purchasing {

// It stands beside its Button, which is off while the store doesn't offer the product or a purchase is under way.
class PurchaseButton : public engine::Component {
 public:
  // Takes the place of the product before. `grant` runs once for each purchase, also for one that an earlier run
  // didn't live to see, and also while the button is hidden.
  void Setup(std::string product, std::string offeredAt, engine::Action<> grant);

  static void Describe(engine::TypeOf<PurchaseButton>& type);

 protected:
  // An override calls the base's first.
  void WhenStarted() override;
  void Refresh() const;
  const std::string& Product() const { return productId; }
  // A tap may also lead to another product, whose price is shown then.
  virtual std::string PricedProduct() const { return productId; }
  virtual void Buy();

 private:
  void OnPurchased() const;

  engine::Ref<engine::Label> priceLabel;
  std::string productId;
  std::string origin;
  engine::Action<> purchasedAction;
};

}  // namespace Zorv::Purchasing

// The app store's billing service.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/platform/platform.h"

namespace engine {

struct StoreProduct {
  std::string id;
  std::string priceText;  // As the store writes it for this player, with the currency's sign.
  std::string isoCurrencyCode;
  double price = 0;        // The same as a number.
  bool isLasting = false;  // Bought once, and then owned on every device of the player.
};

struct StorePurchase {
  std::string transactionId;
  std::string productId;
};

enum class PaymentOutcome { Paid, Cancelled, Failed };

class Billing {
 public:
  virtual ~Billing() = default;

  // The catalogue of products, with their prices, loads by itself when the game starts.
  virtual bool IsCatalogueReady() const = 0;
  // Null until then, and for a product that the store doesn't sell.
  virtual const StoreProduct* FindProduct(std::string_view productId) const = 0;

  // The store asks the player in a dialog of its own, and answers in a later frame.
  virtual void Buy(std::string_view productId, Action<PaymentOutcome> answer) = 0;
  // The lasting products that the player has paid for, on any device. Empty until the catalogue is ready.
  virtual std::vector<std::string> OwnedProducts() const = 0;
  // What is paid for stays in this list, from run to run, until the game says that it has handed over the goods.
  virtual std::vector<StorePurchase> UnfinishedPurchases() const = 0;
  // May get lost on the way: the purchase is then still listed.
  virtual void Finish(std::string_view transactionId) = 0;

  Event<> catalogueReady;
};

}  // namespace engine

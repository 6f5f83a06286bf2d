// The app store's billing service.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/platform/platform.h"
#include "engine/time/date_time.h"

namespace engine {

// How a subscription is paid for. Periods are written as in "P1M", and an empty one means that there is none.
struct SubscriptionTerms {
  std::string baseProductId;  // What the game knows it by. After a change of price the store sells it under a new id.
  std::string period;         // Of the regular price.
  std::string freeTrial;
  std::string introductoryPriceText;
  std::string introductoryPeriod;
  int introductoryCycles = 0;  // So many periods cost the introductory price.
};

struct StoreProduct {
  std::string id;
  std::string priceText;  // As the store writes it for this player, with the currency's sign.
  std::string isoCurrencyCode;
  double price = 0;                               // The same as a number.
  bool isLasting = false;                         // Bought once, and then owned on every device of the player.
  std::optional<SubscriptionTerms> subscription;  // Owned like that for as long as it is paid for.
};

// What is paid for of a subscription that runs.
struct PaidPeriod {
  DateTime end;         // In UTC.
  bool renews = false;  // It is paid for again then; otherwise it ends.
};

struct StorePurchase {
  std::string transactionId;
  std::string productId;
};

enum class PaymentOutcome { Paid, Cancelled, Failed };

class Billing {
 public:
  virtual ~Billing() = default;

  // The catalogue of products, with their prices, loads by itself when the game starts. Without a network it doesn't
  // come, until LoadCatalogue asks for it again.
  virtual bool IsCatalogueReady() const = 0;
  virtual void LoadCatalogue() = 0;
  // Empty until then. Of the ids of one subscription the last is today's.
  virtual std::span<const StoreProduct> Products() const = 0;
  // Null until then, and for a product that the store doesn't sell.
  virtual const StoreProduct* FindProduct(std::string_view productId) const = 0;

  // The store asks the player in a dialog of its own, and answers in a later frame.
  virtual void Buy(std::string_view productId, Action<PaymentOutcome> answer) = 0;
  // The lasting products that the player has paid for, on any device, and the subscriptions that run, by their base
  // ids. Empty until the catalogue is ready.
  virtual std::vector<std::string> OwnedProducts() const = 0;
  // Of a subscription that runs, if the store's receipt tells it.
  virtual std::optional<PaidPeriod> PaidPeriodOf(std::string_view baseProductId) const = 0;
  // Subscriptions that the player once had, by their base ids.
  virtual std::vector<std::string> LapsedSubscriptions() const = 0;
  // Whether this player would begin with the subscription's trial or introductory price.
  virtual bool GrantsIntroduction(std::string_view productId) const = 0;
  // Opens the store's own page, where a player ends a subscription, or takes that back.
  virtual void ShowSubscriptions() = 0;
  // What is paid for stays in this list, from run to run, until the game says that it has handed over the goods.
  virtual std::vector<StorePurchase> UnfinishedPurchases() const = 0;
  // May get lost on the way: the purchase is then still listed.
  virtual void Finish(std::string_view transactionId) = 0;

  Event<> catalogueReady;
};

}  // namespace engine

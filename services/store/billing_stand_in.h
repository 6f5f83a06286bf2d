// A store that sells what assets/outside/store_products.txt lists, for money that nobody pays.
#pragma once

#include "engine/platform/billing.h"
#include "services/stand_in.h"

namespace services {

// Its dialog has the buttons "Pay" and "Cancel". Failing, the catalogue doesn't come and payments are refused. Silent,
// it takes the money and tells nobody. Offline it knows its prices, but can neither sell nor finish.
// Each unfinished purchase is a file in the outside folder's "purchases", and each lasting product that was paid for
// one in "owned": delete it to take the product back.
// All subscriptions are plans of one: whoever buys another plan leaves the one before. A plan goes on by itself until
// it is cancelled on the store's page, and then to the end of what is paid; "subscriptions" has a file for each. Trials
// and introductory prices are for who has no plan, and never had this one.
class BillingStandIn : public engine::Billing, public StandIn {
 public:
  using Interface = engine::Billing;

  BillingStandIn();

  bool IsCatalogueReady() const override { return ready; }
  void LoadCatalogue() override;
  std::span<const engine::StoreProduct> Products() const override { return products; }
  const engine::StoreProduct* FindProduct(std::string_view productId) const override;
  void Buy(std::string_view productId, engine::Action<engine::PaymentOutcome> answer) override;
  std::vector<std::string> OwnedProducts() const override;
  std::optional<engine::PaidPeriod> PaidPeriodOf(std::string_view baseProductId) const override;
  std::vector<std::string> LapsedSubscriptions() const override;
  bool GrantsIntroduction(std::string_view productId) const override;
  void ShowSubscriptions() override;
  std::vector<engine::StorePurchase> UnfinishedPurchases() const override;
  void Finish(std::string_view transactionId) override;

  double loadSeconds = 0.5;

 private:
  bool IsReachable() const;
  engine::PaymentOutcome TakePayment(const std::string& productId);
  void Subscribe(const std::string& productId) const;
  std::string TermsOf(const engine::StoreProduct& product) const;

  bool ready = false;
  std::vector<engine::StoreProduct> products;
};

}  // namespace services

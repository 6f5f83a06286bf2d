// The criterion on what the player owns.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/purchasing/dropdown_product_id.h"
#include "game/purchasing/purchasing_manager.h"

namespace Zorv::Purchasing {

// One of these lasting products.
class CriterionProductOwned : public Conditions::Criterion {
 public:
  // With an empty list nothing counts as owned, so the criterion isn't met. Owns reads the saved
  // list, so it can answer before the catalogue has come.
  bool IsEnabled() const override {
    return std::ranges::any_of(productIds, [](const std::string& id) { return PurchasingManager::Owns(id); });
  }

  static void Describe(engine::TypeOf<CriterionProductOwned>& type) {
    type.Base<Criterion>().Field("productIds", &CriterionProductOwned::productIds);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // The manager raises this when the store's list differs from the saved one. Without it the
    // condition would keep its old answer after a purchase.
    PurchasingManager::OwnedProductsChangedAction() += onRefreshState;
  }

  std::vector<DropdownProductId> productIds;
};
static const engine::Registered<CriterionProductOwned> productOwned;

}  // namespace Zorv::Purchasing

/*
 * Shows a product's price as a parameter, which counts as absent while the manager's price text is
 * empty, as for an unknown product. The listener is called again at each change of the purchasing
 * state, until OnDispose.
 */
#include "game/purchasing/subscriptions/parameter_product_localized_price.h"

#include "game/purchasing/purchasing_manager.h"

namespace Zorv::Purchasing {

bool ParameterProductLocalizedPrice::HasParameter() const {
  return !PurchasingManager::GetLocalizedPrice(ProductId()).empty();
}

std::string ParameterProductLocalizedPrice::Value() { return PurchasingManager::GetLocalizedPrice(ProductId()); }

// Prices come after the start.
void ParameterProductLocalizedPrice::OnInitialize(engine::Action<> onParameterUpdated) {
  refresh = std::move(onParameterUpdated);
  PurchasingManager::PurchasingStateChangedAction() += refresh;
}

void ParameterProductLocalizedPrice::OnDispose() { PurchasingManager::PurchasingStateChangedAction() -= refresh; }

}  // namespace Zorv::Purchasing

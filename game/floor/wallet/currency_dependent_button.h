// A button with a price.
#pragma once

#include "engine/scene/component.h"

namespace Gameplay::Economy {

// TODO(floor): it has neither a price nor anything to sell.
class CurrencyDependentButton : public engine::Component {
 public:
  // Buys, if the wallet holds the price.
  bool TryPurchase(bool /*triggerCannotAffordEvent*/) { return false; }
};

}  // namespace Gameplay::Economy

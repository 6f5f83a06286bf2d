// The base of the places that a customer visits.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Gameplay::Customers {

class CustomerNode : public engine::Component {
 public:
  virtual bool Occupied() const = 0;

  static void Describe(engine::TypeOf<CustomerNode>& type);
};

// Places to stand, in the order in which they are filled.
using TransformArray = std::vector<engine::Ref<engine::Object>>;

}  // namespace Gameplay::Customers

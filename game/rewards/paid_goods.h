// What each product of the app store stands for, whatever sold it and whatever is on offer by now.
#pragma once

#include <string>
#include <vector>

#include "engine/base/action.h"

namespace Gameplay::Castle {

// A feature that sells says so in a start-up hook:
//
//   static const engine::StartupHook hook([] { PaidGoods::Add(&ProductsOfTheTable, &HandOver); });
class PaidGoods {
 public:
  using Products = std::vector<std::string> (*)();
  using Grant = void (*)(const std::string& productId);

  // From the first scene on that can grant rewards, each payment for one of those products calls `grant` once. So does
  // one that an earlier run didn't live to see. The products are read then.
  static void Add(Products products, Grant grant);

  // For the PurchaseButton of a product: it hands over the same.
  static engine::Action<> ReceiverOf(const std::string& productId);
};

}  // namespace Gameplay::Castle

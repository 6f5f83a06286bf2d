// What each product of the app store stands for, whatever sold it and whatever is on offer by now.
#pragma once

#include <string>
#include <vector>

#include "engine/base/action.h"
#include "engine/time/date_time.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::Castle {

// A feature that sells says so in a start-up hook:
//
//   static const engine::StartupHook hook([] { PaidGoods::Add(&ProductsOfTheTable, &GoodsInTheTable, &HandOver); });
//
// Whoever shows a product's goods tells it with Show. As the player begins to pay, that is noted, and so it arrives:
// the tables, remote values and the mine's income may be others by then, and the day too.
class PaidGoods {
 public:
  struct Payment {
    std::vector<CastleReward> goods;  // Coins are worth what they were where the player saw them.
    engine::DateTime begun;           // In UTC, by the clock that nobody can set.

    // The day on the phone's own calendar.
    engine::DateTime Day() const;
  };
  using Products = std::vector<std::string> (*)();
  using Goods = std::vector<CastleReward> (*)(const std::string& productId);
  using Grant = void (*)(const std::string& productId, const Payment& payment);

  // From the first scene on that can grant rewards, each payment for one of those products calls `grant` once. So does
  // one that an earlier run didn't live to see. Coins wait for the mine, and for a stage that has a use for them. The
  // products are read then.
  static void Add(Products products, Goods goods, Grant grant);

  // For the PurchaseButton of a product: it hands over the same.
  static engine::Action<> ReceiverOf(const std::string& productId);

  static void Show(const std::string& productId, const std::vector<CastleReward>& goods);
};

}  // namespace Gameplay::Castle

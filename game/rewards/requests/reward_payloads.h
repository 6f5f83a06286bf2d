// What travels with a reward's request, for its handler or its effect.
#pragma once

#include <string>

#include "engine/math/vector.h"

namespace Game::Rewards {

struct RewardPayloadCosmetic {
  bool Instant = false;
  bool WaitToOpen = false;
};

// Where on the screen the reward comes from.
struct BasicRewardPayload {
  engine::Vec3 Position;
  bool ShouldAnimate = false;
};

struct RewardPayloadHardCurrency {
  explicit RewardPayloadHardCurrency(std::string purchasedProductId)
      : FromPurchase(true), PurchasedProductId(std::move(purchasedProductId)) {}
  explicit RewardPayloadHardCurrency(engine::Vec3 inGameActionOrigin)
      : FromInGameAction(true), InGameActionOrigin(inGameActionOrigin) {}

  bool FromPurchase = false;
  std::string PurchasedProductId;
  bool FromInGameAction = false;
  engine::Vec3 InGameActionOrigin;
};

}  // namespace Game::Rewards

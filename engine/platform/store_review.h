// The store's card on which the player rates the game without leaving it.
#pragma once

#include <optional>
#include <string>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

class StoreReview {
 public:
  struct ReviewInfo {
    std::string token;
  };

  virtual ~StoreReview() = default;

  // Answers on the main thread; with none when the store refuses. Without a store on the phone it is an error.
  virtual void RequestReviewFlow(Action<std::optional<ReviewInfo>> onAnswer) = 0;
  // Nobody learns whether the card was shown, or what the player did.
  virtual void LaunchReviewFlow(const ReviewInfo& info) = 0;
};

}  // namespace engine

// The store's review card, as a dialog over the game that goes away by itself.
#pragma once

#include "engine/platform/store_review.h"
#include "services/stand_in.h"

namespace services {

// Failing or offline, it refuses the request.
class StoreReviewStandIn : public engine::StoreReview, public StandIn {
 public:
  using Interface = engine::StoreReview;

  void RequestReviewFlow(engine::Action<std::optional<ReviewInfo>> onAnswer) override;
  void LaunchReviewFlow(const ReviewInfo& info) override;

  bool hasStore = true;
};

}  // namespace services

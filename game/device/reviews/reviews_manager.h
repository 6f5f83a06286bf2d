// Lets the player rate the game: on the store's card within the game, or else on its page in the store.
#pragma once

#include <string>

#include "engine/base/action.h"

namespace Zorv::Reviews {

// The callbacks are told whether the review within the game was started.
class ReviewsManager {
 public:
  // As Zorv/ReviewSettings.asset says.
  static void OpenReviewFlow(const engine::Action<bool>& onComplete = {});
  // The store's page opens only with storeOnFail, also when forceToStore is set.
  static void RequestAndroidReview(const engine::Action<bool>& onComplete, bool forceToStore, bool storeOnFail,
                                   const std::string& fallbackStoreId);
  static void OpenGooglePlayStorePage(const std::string& storeId);
};

}  // namespace Zorv::Reviews

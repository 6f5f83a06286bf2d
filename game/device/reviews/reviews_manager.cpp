/*
 * Makes one attempt at a store review and reports the outcome through a single callback. The
 * settings asset decides whether the store is asked for its review card or the attempt goes
 * straight to the failure path, which can open the store's page first. The store answers the
 * request later through a callback, and an answer with review info leads on to the launch.
 */
#include "game/device/reviews/reviews_manager.h"

#include "engine/platform/app_facts.h"
#include "engine/platform/store_review.h"
#include "engine/platform/system_links.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::Reviews {

using engine::Platform;
using engine::StoreReview;

struct ReviewSettings : engine::Asset {
  std::string GooglePlayStoreIdentifier() const {
    return overrideAndroidIdentifier ? googlePlayStoreIdentifier : Platform::Get<engine::AppFacts>().bundleId;
  }

  static void Describe(engine::TypeOf<ReviewSettings>& type) {
    type.Base<engine::Asset>()
        .Field("overrideAndroidIdentifier", &ReviewSettings::overrideAndroidIdentifier)
        .Field("googlePlayStoreIdentifier", &ReviewSettings::googlePlayStoreIdentifier)
        .Field("appStoreId", &ReviewSettings::appStoreId)
        .Field("useInAppReviewFlow", &ReviewSettings::useInAppReviewFlow)
        .Field("fallbackToStoreOnFail", &ReviewSettings::fallbackToStoreOnFail);
  }

  bool overrideAndroidIdentifier = false;
  std::string googlePlayStoreIdentifier;
  std::string appStoreId;
  bool useInAppReviewFlow = true;
  bool fallbackToStoreOnFail = true;
};
static const engine::Registered<ReviewSettings> registered;

void ReviewsManager::OpenReviewFlow(const engine::Action<bool>& onComplete) {
  const auto& settings = Lifecycle::ZorvResourcesHelper::RequireObject<ReviewSettings>();
  // The setting is turned round on its way: useInAppReviewFlow true becomes forceToStore false.
  RequestAndroidReview(onComplete, !settings.useInAppReviewFlow, settings.fallbackToStoreOnFail,
                       settings.GooglePlayStoreIdentifier());
}

void ReviewsManager::RequestAndroidReview(const engine::Action<bool>& onComplete, bool forceToStore, bool storeOnFail,
                                          const std::string& fallbackStoreId) {
  // Captures by copy, because the store's answer can arrive after this method has returned and its
  // reference parameters are gone.
  const auto fail = [=] {
    if (storeOnFail) engine::Guarded("ReviewsManager", [&] { OpenGooglePlayStorePage(fallbackStoreId); });
    // False is reported even when the store's page was opened, since the callback tells about the
    // card alone.
    onComplete(false);
  };
  // Here the callback runs before this method returns, so callers must be ready for it beforehand.
  if (forceToStore) return fail();
  try {
    Platform::Get<StoreReview>().RequestReviewFlow([=](const std::optional<StoreReview::ReviewInfo>& info) {
      if (!info) return fail();
      Platform::Get<StoreReview>().LaunchReviewFlow(*info);
      // True means that the launch was called, not that the player left a review.
      onComplete(true);
    });
  } catch (const std::exception&) {
    // An exception while the request is made ends in the same way as an empty answer.
    fail();
  }
}

void ReviewsManager::OpenGooglePlayStorePage(const std::string& storeId) {
  Platform::Get<engine::SystemLinks>().OpenAddress("market://details?id=" + storeId);
}

}  // namespace Zorv::Reviews

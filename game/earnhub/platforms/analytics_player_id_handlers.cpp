// What analytics hears of the offerwalls beside the player's ids.
#include <utility>

#include "engine/types/describe.h"
#include "game/earnhub/platforms/analytics_player_id_handler_earn_hub_platform.h"

namespace Zorv::EarningHub {

// A player the offerwall has no id for yet is reported as an empty string.
std::string AnalyticsPlayerIdHandlerEarnHubPlatform::PlayerId() const {
  return useErrorId ? errorId : Platform().PlatformUuid().value_or("");
}

void AnalyticsPlayerIdHandlerEarnHubPlatform::Initialize(const engine::Action<>& onIdRetrieved) {
  // The action is kept in a member so that it can be taken off the event again. The event is
  // raised after each later successful start too, as when the player comes back to the game, and
  // without the removal the id would be reported each time.
  onComplete = {this, [this, onIdRetrieved] {
                  Platform().PlatformInitializeCompleteAction -= onComplete;
                  onIdRetrieved();
                }};
  if (Platform().IsInitialized()) return onComplete();

  Platform().PlatformInitializeCompleteAction += onComplete;
  Platform().PlatformInitializeFailedAction += {this, [this, onIdRetrieved] {
                                                  // exchange returns the old flag, so only the first
                                                  // failure gets through and repeated retries report
                                                  // nothing more.
                                                  if (std::exchange(useErrorId, true)) return;
                                                  if (!Platform().SupportsRunningPlatform()) errorId = "na";
                                                  onIdRetrieved();
                                                }};
}

// Which offerwalls the player can use now.
class ParameterEarningsHubPlatformsAvailable : public Zorv::Analytics::PlayerId::AnalyticsPlayerIdHandler {
 public:
  std::string IdParameterName() const override { return "earn_hub_available_platforms"; }

  std::string PlayerId() const override {
    std::string names;
    for (const auto& platform : EarningHubPlatformManager::AvailablePlatforms()) {
      // The separator goes before each name but the first: names a and b give "a, b", and with
      // nothing available the result is empty.
      names += (names.empty() ? "" : ", ") + platform->AnalyticsName();
    }
    return names;
  }

  void Initialize(const engine::Action<>& onIdRetrieved) override {
    // Platforms that have already started call back at once, one call for each; the others do so
    // when they complete.
    for (const auto& platform : EarningHubPlatformManager::AllPossiblePlatforms()) {
      if (platform->IsInitialized()) {
        onIdRetrieved();
      } else {
        platform->PlatformInitializeCompleteAction.Resubscribe(onIdRetrieved);
      }
    }
  }

  static void Describe(engine::TypeOf<ParameterEarningsHubPlatformsAvailable>& type) {
    type.Base<AnalyticsPlayerIdHandler>().Order(2);
  }
};
static const engine::Registered<ParameterEarningsHubPlatformsAvailable> platformsAvailable;

}  // namespace Zorv::EarningHub

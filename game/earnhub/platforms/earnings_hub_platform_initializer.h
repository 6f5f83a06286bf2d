// Starts one offerwall platform, as often as it takes.
#pragma once

#include <memory>

#include "game/earnhub/platforms/earning_hub_platform.h"

namespace Zorv::EarningHub {

// From the first attempt on it tells of the platform's availability, once however many attempts follow.
class EarningsHubPlatformInitializer : public std::enable_shared_from_this<EarningsHubPlatformInitializer> {
 public:
  explicit EarningsHubPlatformInitializer(EarningHubPlatform& platform) : platform(platform) {}

  EarningHubPlatform& Platform() const { return platform; }
  // One attempt, which calls one of the two.
  void ProcessCall(const engine::Action<>& onComplete, const engine::Action<>& onFail);

  engine::Event<EarningHubPlatform&> InitializedAction;
  engine::Event<EarningHubPlatform&> InitializeFailedAction;
  engine::Event<EarningHubPlatform&> BecomesAvailableAction;
  engine::Event<EarningHubPlatform&> BecomesUnavailableAction;

 private:
  void OnBecomesAvailable() { BecomesAvailableAction.Raise(platform); }
  void OnBecomesUnavailable() { BecomesUnavailableAction.Raise(platform); }

  EarningHubPlatform& platform;  // It lasts for the run.
};

}  // namespace Zorv::EarningHub

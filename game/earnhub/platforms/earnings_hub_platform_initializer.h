// One attempt at starting one offerwall platform.
#pragma once

#include <memory>

#include "game/earnhub/platforms/earning_hub_platform.h"

namespace Zorv::EarningHub {

// It goes on telling of the platform's availability after the attempt.
class EarningsHubPlatformInitializer : public std::enable_shared_from_this<EarningsHubPlatformInitializer> {
 public:
  explicit EarningsHubPlatformInitializer(EarningHubPlatform& platform) : platform(platform) {}

  EarningHubPlatform& Platform() const { return platform; }
  // Calls one of the two.
  void ProcessCall(const engine::Action<>& onComplete, const engine::Action<>& onFail);

  engine::Event<EarningHubPlatform&> InitializedAction;
  engine::Event<EarningHubPlatform&> InitializeFailedAction;
  engine::Event<EarningHubPlatform&> BecomesAvailableAction;
  engine::Event<EarningHubPlatform&> BecomesUnavailableAction;

 private:
  EarningHubPlatform& platform;  // It lasts for the run.
};

}  // namespace Zorv::EarningHub

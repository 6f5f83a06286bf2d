// For whoever in a game knows that the player has opened it.
#pragma once

namespace Zorv::EarningHub {

class IEarnHubAppOpenHandler {
 public:
  virtual ~IEarnHubAppOpenHandler() = default;
  // Reports it, and whether the player may see the hub.
  virtual void OnAppOpen();
};

}  // namespace Zorv::EarningHub

// Chooses the hub's screen.
#pragma once

#include "engine/scene/component.h"
#include "game/earnhub/i_earn_hub_initializer.h"

namespace Zorv::EarningHub::UI {

class EarnHubDisplay;
class EarnHubV3ThemeHandler;

// The last step of the hub's start.
class EarningsHubDisplayHandler : public engine::Component, public IEarnHubInitializer {
 public:
  void OnEarnHubInitialized(engine::Action<> onCompleted) override;
  // The list of offers while it is switched on, and otherwise the platforms. Null before the hub starts.
  EarnHubDisplay* ActiveDisplay() const { return activeDisplay.Get(); }

  static void Describe(engine::TypeOf<EarningsHubDisplayHandler>& type);

 private:
  engine::Ref<EarnHubDisplay> platformsDisplay;
  engine::Ref<EarnHubV3ThemeHandler> offerListDisplay;
  engine::Ref<EarnHubDisplay> activeDisplay;
};

}  // namespace Zorv::EarningHub::UI

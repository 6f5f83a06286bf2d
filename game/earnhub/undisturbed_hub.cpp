// No interstitial advert interrupts the hub.
#include "engine/loop/hooks.h"
#include "game/adverts/interstitial_ad_manager.h"
#include "game/earnhub/earning_hub_manager.h"

// The listener can turn a yes into a no but not the reverse, so another listener's no stands.
static const engine::StartupHook hook([] {
  InterstitialAdManager::MayInterrupt() +=
      [](bool& may) { may = may && !Zorv::EarningHub::EarningHubManager::IsDisplayingEarnhub(); };
});

// The one door through which the game shows adverts.
#pragma once

#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/event.h"
#include "game/adverts/ad_info.h"
#include "game/adverts/ad_process_fail_info.h"
#include "game/adverts/impression_level_revenue_data.h"

namespace Zorv::Adverts {

class AdvertPlatform;
struct AdvertSettings;
struct PlatformSettings;

// It starts the platforms when the privacy flow has ended. Until every one of them is ready, no advert is loaded,
// requested or displayed as far as its callers can tell.
class AdvertManager {
 public:
  // What the AppFocusMethodBroadcaster is told before an advert covers the game.
  static constexpr char AppFocusTriggerName[] = "watch_ad";

  // Shows the loaded advert that pays best, which for VideoReward may be an interstitial. It ends in one of the three
  // actions, and a refusal does so at once; the last gets the error's text. A banner that is shown ends in none.
  static void DisplayAd(AdType adType, std::string_view placementDescription, engine::Action<> adFullyWatched = {},
                        engine::Action<> userCancelled = {}, engine::Action<std::string> completionError = {});

  // A hidden banner stays loaded, a closed one doesn't.
  static void HideBannerAd();
  static void CloseBannerAd();
  static void UpdateBannerPosition(BannerPosition bannerPosition);

  static bool IsInitialized();
  static bool IsAdLoaded(AdType adType);
  static bool IsHighValuePlatformAdLoaded(AdType adType);
  static bool IsDisplayingAd(AdType adType);
  // Displayed, or a hidden banner.
  static bool IsAdActive(AdType adType);
  static bool IsAdOfTypeRequested(AdType adType);
  static bool IsAnyTypeOfAdRequested();
  static bool CanRequestAd(AdType adType);
  // Whether the settings have an ad unit of the type, for any device.
  static bool HasMetadataForAdType(AdType adType);

  // Null without the asset, or without an entry for that class.
  static const Adverts::AdvertSettings* AdvertSettings();
  static const PlatformSettings* GetPlatformSettings(const std::type_info& platformClass);
  static std::vector<AdvertPlatform*> GetInitializedPlatforms();
  // Empty until an advert of the type was displayed.
  static std::string GetLastSdkToPlayAdType(AdType adType);
  static const std::string& LastRequestedDisplayPlacementDescription();
  // Nothing measures it, so it is 0.
  static double LastRequestedTotalTime(AdType adType);

  static inline engine::StaticEvent<> InitializeCompleteAction;
  // With the platform's class.
  static inline engine::StaticEvent<std::type_index> SinglePlatformInitializedAction;

  static inline engine::StaticEvent<AdInfo> BeginAdRequestAction;
  static inline engine::StaticEvent<AdInstanceInfo> AdRequestCompletedAction;
  static inline engine::StaticEvent<AdProcessFailInfo> AdRequestFailAction;
  // When IsAdLoaded may have changed: after a load, an expiry and the end of a display.
  static inline engine::StaticEvent<> AdvertCacheStateChangedAction;

  static inline engine::StaticEvent<AdInstanceInfo> AdDisplayStartAction;
  // When an advert was watched to its end.
  static inline engine::StaticEvent<AdInstanceInfo> AdDisplayEndAction;
  static inline engine::StaticEvent<AdInstanceInfo> AdDisplayUserCancelledAction;
  // When an advert that was to show couldn't. A request that is refused at once doesn't raise it.
  static inline engine::StaticEvent<AdProcessFailInfo> AdDisplayFailAction;
  // When a banner was shown, or asked to hide or close.
  static inline engine::StaticEvent<> BannerDisplayStateChangeAction;
  // For every impression that a platform pays for.
  static inline engine::StaticEvent<ImpressionLevelRevenueData> AdImpressionAction;
};

}  // namespace Zorv::Adverts

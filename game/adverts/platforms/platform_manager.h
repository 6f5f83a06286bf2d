// All advert platforms as one, for the AdvertManager.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "game/adverts/platforms/advert_platform.h"

namespace Zorv::Adverts {

// Its questions are answered with no until every platform is initialised.
class PlatformManager : public engine::Trackable {
 public:
  // Makes and starts a platform for each entry of the settings.
  void Initialize(const AdvertSettings& advertSettings, engine::Action<AdvertPlatform*> onSinglePlatformInitialized,
                  engine::Action<> onComplete);
  bool IsInitialized() const { return isInitialized; }
  std::vector<AdvertPlatform*> GetInitializedPlatforms() const;

  bool IsAdLoaded(AdType adType) const { return Any(&AdvertPlatform::HasAd, adType); }
  bool IsAdRequestActive(AdType adType) const { return Any(&AdvertPlatform::IsAdRequestActive, adType); }
  bool IsAdActive(AdType adType) const { return Any(&AdvertPlatform::IsAdActive, adType); }
  bool IsDisplayingAd(AdType adType) const { return Any(&AdvertPlatform::IsDisplayingAd, adType); }
  bool IsHighValuePlatformAdLoaded(AdType adType) const;
  bool CanRequestAd(AdType adType) const;

  // Gives the advert that pays best and is now being shown; without one, the error has been told already.
  std::optional<AdInstanceInfo> DisplayAd(AdType adType, const engine::Action<AdInstanceInfo>& adFullyWatched,
                                          const engine::Action<AdInstanceInfo>& userCancelled,
                                          const engine::Action<AdProcessFailInfo>& completionError);
  std::string GetLastSdkToPlayAdType(AdType adType) const;

  void HideBannerAd();
  void CloseBannerAd();
  void UpdateBannerPosition(BannerPosition bannerPosition);

  // Each passes on that event of every platform.
  engine::Event<AdInfo> adRequestStartAction;
  engine::Event<AdInstanceInfo> adRequestCompleteAction;
  engine::Event<AdProcessFailInfo> adRequestFailAction;
  engine::Event<AdInstanceInfo> adExpiredAction;
  engine::Event<ImpressionLevelRevenueData> receivedImpressionLevelRevenueDataAction;

 private:
  bool Any(bool (AdvertPlatform::*question)(AdType) const, AdType adType) const;
  void OnPrivacyStateUpdated();
  void OnPlatformInitialized(AdvertPlatform* platform);

  std::vector<std::shared_ptr<AdvertPlatform>> platforms;
  std::vector<const AdvertPlatform*> highValueAdvertPlatforms;
  std::map<AdType, std::string> lastSdkToPlayAdOfTypeLookup;
  engine::Action<AdvertPlatform*> onOneInitialized;
  engine::Action<> onAllInitialized;
  bool consentGiven = false;  // What the platforms were told last.
  bool isInitialized = false;
};

}  // namespace Zorv::Adverts

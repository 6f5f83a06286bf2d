// The platform that asks the mediation service directly, for all three kinds of advert.
#pragma once

#include "game/adverts/platforms/advert_platform.h"

namespace Zorv::Adverts {

// Connects the mediation service to the common advert platform as a high-value source. The
// overrides that start the service, request, show and destroy adverts are private, so outside code
// reaches them through the AdvertPlatform base. Starting, requesting and showing report back
// through the actions handed in.
class AppLovinAdvertPlatform : public AdvertPlatform {
 public:
  static constexpr char AppLovinSdkName[] = "applovin_max_sdk";

  std::string SdkName() const override { return AppLovinSdkName; }
  bool IsHighValuePlatform() const override { return true; }
  // PlatformManager calls this before Initialize and again whenever the answer flips, so it has to
  // work while the service has not started.
  void OnGrantedDataCollectionConsent(bool consentGiven) override;

  // In the editor adverts are worth nothing.
  static double ConfirmRevenue(double revenue);

  static void Describe(engine::TypeOf<AppLovinAdvertPlatform>& type);

 private:
  // With false, ProcessRequestAd is what brings adverts in. A platform that answers true, such as
  // the puppet in the tests, loads by itself and expects no such call.
  bool PlatformHandlesWhenToRequestAds() const override { return false; }
  void ProcessInitialize(const std::optional<std::string>& appId,
                         const engine::Action<ImpressionLevelRevenueData>& onReceiveImpressionLevelRevenueData,
                         const engine::Action<>& onComplete) override;
  void ProcessOnCanRequestAdsStateChange(bool /*canRequestAds*/) override {}
  void ProcessRequestAd(const AdInfo& adInfo, const AdRequestTimeCalculator& adRequestTimeCalculator,
                        const engine::Action<AdInstanceInfo>& complete,
                        const engine::Action<AdProcessFailInfo>& failed) override;
  bool IsAdLoadedAndValid(AdType adType, const std::string& placementId) const override;
  void DestroyLoadedAd(const AdInstanceInfo& advert) override;
  void ProcessDisplayAd(const AdInstanceInfo& advert, const DisplayOutcomes& outcomes) override;
  void ProcessHideBannerAd(const std::string& placementIdBanner) override;
  void UpdateBannerPosition(Adverts::BannerPosition position) override;
  void ProcessCloseBannerAd(const std::string& placementIdBanner) override;

  void ListenForRevenue(AdType adType);

  engine::Action<ImpressionLevelRevenueData> receivedImpressionLevelRevenueDataAction;
  std::string lastDisplayedBannerAdId;
  bool hasHeardServiceStart = false;
};

}  // namespace Zorv::Adverts

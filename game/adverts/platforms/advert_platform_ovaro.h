// The platform that gets interstitial and rewarded adverts through the Ovaro layer, which decides what to load.
#pragma once

#include <memory>

#include "game/adverts/platforms/advert_platform.h"
#include "game/framework/web/parameters/parameter.h"

namespace Zorv::Adverts {

class OvaroAdConfig;

// It waits for the AppLovinAdvertPlatform to start the mediation service, and falls back on that platform's ad units.
class AdvertPlatformOvaro : public AdvertPlatform {
 public:
  static constexpr char OvaroSdkName[] = "ovaro";

  std::string SdkName() const override { return OvaroSdkName; }
  bool IsHighValuePlatform() const override { return true; }
  // The other platform tells the mediation service.
  void OnGrantedDataCollectionConsent(bool consentGiven) override;

  static void Describe(engine::TypeOf<AdvertPlatformOvaro>& type);

 private:
  bool PlatformHandlesWhenToRequestAds() const override { return true; }
  std::vector<AdInfo> GetAdInfosForCurrentPlatform() const override;
  void ProcessInitialize(const std::optional<std::string>& appId,
                         const engine::Action<ImpressionLevelRevenueData>& onReceiveImpressionLevelRevenueData,
                         const engine::Action<>& onComplete) override;
  void ProcessOnCanRequestAdsStateChange(bool canRequestAds) override;
  bool IsAdLoadedAndValid(AdType adType, const std::string& placementId) const override;
  void ProcessDisplayAd(const AdInstanceInfo& advert, const DisplayOutcomes& outcomes) override;

  void ProcessRequestAd(const AdInfo&, const AdRequestTimeCalculator&, const engine::Action<AdInstanceInfo>&,
                        const engine::Action<AdProcessFailInfo>&) override {}
  void DestroyLoadedAd(const AdInstanceInfo&) override {}
  void ProcessHideBannerAd(const std::string&) override {}
  void UpdateBannerPosition(Adverts::BannerPosition) override {}
  void ProcessCloseBannerAd(const std::string&) override {}

  std::string PlayerId() const;
  std::string ConfigId() const;
  std::vector<std::string> PlacementIds(AdType adType) const;
  void InitializeAds();
  void ListenForRevenue(AdType adType);
  void RefreshLoadListeners();
  void ListenForLoads(AdType adType);

  std::shared_ptr<General::Parameters::ParameterOf<std::string>> playerIdParameter;
  std::shared_ptr<OvaroAdConfig> config;  // Null until the ads are initialized.
  std::string lastSetConfigId;
  engine::Action<ImpressionLevelRevenueData> receivedImpressionLevelRevenueDataAction;
  // The handlers of loads end with it.
  std::optional<engine::Trackable> loadListeners;
};

}  // namespace Zorv::Adverts

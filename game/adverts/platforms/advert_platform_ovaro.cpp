/*
 * Serves interstitial and rewarded adverts through the Ovaro layer, while the base class keeps the
 * record of what is loaded and displayed. Initialization waits for AppLovinInitializer, then fills
 * one shared config and passes it to Ovaro with an id for the allowed types. After that Ovaro's
 * events drive the loads: the listeners here turn them into OnAdLoaded and OnAdRequestFail. When
 * the allowed types change, the load listeners and the config id are renewed together, while the
 * revenue listeners stay as they are.
 */
#include "game/adverts/platforms/advert_platform_ovaro.h"

#include <utility>

#include "engine/platform/app_facts.h"
#include "engine/types/describe.h"
#include "game/adverts/advert_manager.h"
#include "game/adverts/ovaro/ovaro.h"
#include "game/adverts/ovaro/ovaro_ad_config.h"
#include "game/adverts/platforms/app_lovin_advert_platform.h"
#include "game/adverts/platforms/app_lovin_initializer.h"
#include "game/adverts/platforms/mediated_adverts.h"
#include "game/device/privacy/advertising_id_parameters.h"

namespace Zorv::Adverts {
namespace {

using engine::MaxAdInfo;

constexpr AdType kServedTypes[] = {AdType::Interstitial, AdType::VideoReward};
constexpr double kEditorRevenue = 0.1;
constexpr int kUnsupportedTypeCode = -100;

// Everything but VideoReward gets the interstitial events, so a banner has to be turned away
// before this is called, as ProcessDisplayAd does.
engine::AdEvents& EventsOf(AdType adType) {
  return adType == AdType::VideoReward ? Ovaro::Rewarded() : Ovaro::Interstitial();
}

}  // namespace

std::vector<AdInfo> AdvertPlatformOvaro::GetAdInfosForCurrentPlatform() const {
  // The ad units are read from the settings of the AppLovinAdvertPlatform. Without such settings
  // the pointer is null and the platform's own entry counts.
  const PlatformSettings* shared = AdvertManager::GetPlatformSettings(typeid(AppLovinAdvertPlatform));
  return shared ? shared->AdInfosForCurrentPlatform() : AdvertPlatform::GetAdInfosForCurrentPlatform();
}

void AdvertPlatformOvaro::ProcessInitialize(
    const std::optional<std::string>& /*appId*/,
    const engine::Action<ImpressionLevelRevenueData>& onReceiveImpressionLevelRevenueData,
    const engine::Action<>& onComplete) {
  playerIdParameter = std::make_shared<Privacy::Tracking::ParameterAdvertisingIdWithDeviceIdFallback>();
  playerIdParameter->Initialize(nullptr, "");
  // These handlers belong to the platform and not to loadListeners, so a change of config id
  // neither drops nor doubles them.
  for (const AdType adType : kServedTypes) ListenForRevenue(adType);
  receivedImpressionLevelRevenueDataAction = onReceiveImpressionLevelRevenueData;

  AppLovinInitializer::WhenReady({this, [this, onComplete] {
                                    // The config and the listeners must be in place before
                                    // completion is reported.
                                    InitializeAds();
                                    onComplete();
                                  }});
}

std::string AdvertPlatformOvaro::PlayerId() const { return playerIdParameter->Value(); }

// With both types allowed this gives "rewarded_and_interstitial"; once interstitials are removed
// it gives "rewarded", and with neither "no_ads".
std::string AdvertPlatformOvaro::ConfigId() const {
  const bool wantsRewarded = CanRequestAdOfType(AdType::VideoReward);
  if (CanRequestAdOfType(AdType::Interstitial)) return wantsRewarded ? "rewarded_and_interstitial" : "interstitial";
  return wantsRewarded ? "rewarded" : "no_ads";
}

// Whoever refuses is known by the device's id from then on.
void AdvertPlatformOvaro::OnGrantedDataCollectionConsent(bool /*consentGiven*/) {
  // The config is shared with Ovaro, so the new id is written in place. Before initialization
  // there is no config, and perhaps no playerIdParameter for PlayerId to read; InitializeAds
  // fetches the id itself later.
  if (config) config->UserId = PlayerId();
}

std::vector<std::string> AdvertPlatformOvaro::PlacementIds(AdType adType) const {
  std::vector<std::string> ids;
  for (const AdInfo& adInfo : GetAdInfos(adType)) ids.push_back(adInfo.PlacementId());
  return ids;
}

void AdvertPlatformOvaro::InitializeAds() {
  if (config) return;
  config = std::make_shared<OvaroAdConfig>();
  config->UserId = PlayerId();
  config->FallbackInterstitialIds = PlacementIds(AdType::Interstitial);
  config->FallbackRewardedIds = PlacementIds(AdType::VideoReward);
  // Listening starts before Ovaro does, so that an early load is not missed.
  RefreshLoadListeners();
  lastSetConfigId = ConfigId();
  Log().Info("Calling Ovaro InitializeAds, with request ad type config id: {0}", lastSetConfigId);
  Ovaro::InitializeAds(config, lastSetConfigId);
}

void AdvertPlatformOvaro::ProcessOnCanRequestAdsStateChange(bool /*canRequestAds*/) {
  if (!config) return;
  const std::string configId = ConfigId();
  // An unchanged id means the same types are allowed, so the listeners stay and Ovaro is not asked
  // to update.
  if (configId == lastSetConfigId) return;
  Log().Info("Updating ovaro config id from {0} to {1}", lastSetConfigId, configId);
  RefreshLoadListeners();
  Ovaro::UpdateConfigId(configId);
  lastSetConfigId = configId;
}

void AdvertPlatformOvaro::RefreshLoadListeners() {
  // Replacing the Trackable ends the old handlers first. Without that, each load would be reported
  // once more after every change.
  loadListeners.emplace();
  for (const AdType adType : kServedTypes) {
    if (CanRequestAdOfType(adType)) ListenForLoads(adType);
  }
}

void AdvertPlatformOvaro::ListenForLoads(AdType adType) {
  const auto onLoaded = [this, adType](const std::string& unit, const MaxAdInfo& info) {
    Log().Info("Ad loaded. Ad unit: {0}. AdType: {1}", unit, adType);
    // In the editor a load counts as 0.1, which is above the 0 that AppLovinAdvertPlatform reports
    // there.
    const double revenue = engine::Platform::Get<engine::AppFacts>().isEditor ? kEditorRevenue : info.revenue;
    // The unit is the one Ovaro names, which need not be among this platform's AdInfos.
    OnAdLoaded({adType, unit, OvaroSdkName, info.networkName, revenue});
  };
  const auto onLoadFailed = [this, adType](const std::string& unit, const engine::MaxErrorInfo& error) {
    // Here the SDK name comes before the unit, the reverse of the order in AdInstanceInfo above.
    OnAdRequestFail({adType, OvaroSdkName, unit, error.code, error.message});
  };
  EventsOf(adType).OnAdLoadedEvent += {&*loadListeners, onLoaded};
  EventsOf(adType).OnAdLoadFailedEvent += {&*loadListeners, onLoadFailed};
}

void AdvertPlatformOvaro::ListenForRevenue(AdType adType) {
  const auto onRevenuePaid = [this, adType](const std::string& unit, const MaxAdInfo& info) {
    auto impression = MediatedAdverts::ImpressionFor(OvaroSdkName, adType, unit, info);
    if (!impression) return;
    // Impressions from Ovaro are passed on without a precision, unlike those of
    // AppLovinAdvertPlatform.
    impression->precision.clear();
    receivedImpressionLevelRevenueDataAction(*impression);
  };
  EventsOf(adType).OnAdRevenuePaidEvent += {this, onRevenuePaid};
}

bool AdvertPlatformOvaro::IsAdLoadedAndValid(AdType adType, const std::string& placementId) const {
  // The service is asked directly instead of the base's list of loaded adverts. Banners are ruled
  // out first, so the service is not asked about them.
  const bool isReady =
      adType != AdType::Banner && MediatedAdverts::Service().IsReady(MediatedAdverts::FormatOf(adType), placementId);
  if (!isReady) Log().Info("The {0} ad unit {1} is not ready", adType, placementId);
  return isReady;
}

void AdvertPlatformOvaro::ProcessDisplayAd(const AdInstanceInfo& advert, const DisplayOutcomes& outcomes) {
  if (advert.AdType == AdType::Banner) {
    // This error is the single outcome of the display, so the function has to return here.
    return outcomes.completionError(
        {.AdType = advert.AdType,
         .Sdk = OvaroSdkName,
         .PlacementId = advert.PlacementId,
         .ErrorCode = kUnsupportedTypeCode,
         .ErrorMessage = "Type of ad " + engine::EnumName(advert.AdType) + " not supported by ovaro",
         .IsInternalError = true});
  }
  const auto show = advert.AdType == AdType::VideoReward ? &Ovaro::ShowRewarded : &Ovaro::ShowInterstitial;
  // The result of show tells Display whether the advert was accepted. The lambda borrows local
  // variables and is valid only during this call.
  MediatedAdverts::Display(advert, EventsOf(advert.AdType), outcomes, [&] { return show(advert.PlacementId); });
}

void AdvertPlatformOvaro::Describe(engine::TypeOf<AdvertPlatformOvaro>& type) { type.Base<AdvertPlatform>(); }
static const engine::Registered<AdvertPlatformOvaro> registered;

}  // namespace Zorv::Adverts

// The way into Ovaro, our ad-revenue layer: a service of ours names the ad units, and the layer keeps them loaded.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/platform/ad_mediation.h"

namespace Zorv::Adverts {

class IMaxMediationWrapper;
class IRemoteConfigFetcher;
class IRetryScheduler;
class OvaroAdConfig;

// A config id tells the service which types of advert the caller wants. Here a blank text stands for none.
class Ovaro {
 public:
  static constexpr char Version[] = "1.0.7";

  // Fetches the configuration, falls back on the local one, and starts loading. Bad settings are an
  // OvaroArgumentError, and may be put right; after good ones further calls do nothing.
  static void InitializeAds(const std::string& userId, const std::string& configId);
  static void InitializeAds(std::shared_ptr<OvaroAdConfig> config, const std::string& configId);
  // Reports no events to the service. The scheduler and the fetcher may be empty.
  static void InitializeAds(std::shared_ptr<IMaxMediationWrapper> sdk, std::shared_ptr<OvaroAdConfig> config,
                            std::shared_ptr<IRetryScheduler> retryScheduler,
                            std::shared_ptr<IRemoteConfigFetcher> remoteConfigFetcher, const std::string& configId);
  // Asks the service again, and changes the running ad units by its answer.
  static void UpdateConfigId(const std::string& configId);

  // All six answer false, or no ids, until the configuration is settled. After a false no event follows.
  static bool ShowInterstitial(const std::string& adUnitId);
  static bool ShowRewarded(const std::string& adUnitId);
  static bool IsInterstitialReady();
  static bool IsRewardedReady();
  static std::vector<std::string> GetLoadedInterstitialAdUnitIds();
  static std::vector<std::string> GetLoadedRewardedAdUnitIds();

  // Of every ad unit at the mediation service, whoever loaded it. Subscribe at any time.
  static engine::AdEvents& Interstitial();
  static engine::AdEvents& Rewarded();

  // All three are set by the first call with settings, and then stay. The time is in Unix milliseconds.
  static bool IsInitialized();
  static std::optional<std::int64_t> InitializationTimestamp();
  static std::string SessionId();

  static std::string GetPlatformName();
  // Empty when the mediation service can't tell.
  static std::string GetMediationCountry();
  static void Log(const std::string& message);
};

}  // namespace Zorv::Adverts

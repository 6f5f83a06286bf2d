// Keeps an advert loaded for each enabled ad unit, reports on them, and follows the ad-revenue service's changes.
#pragma once

#include <map>
#include <memory>

#include "game/adverts/ovaro/max_mediation_wrapper.h"
#include "game/adverts/ovaro/ovaro_event_logger.h"
#include "game/adverts/ovaro/ovaro_retry_scheduler.h"

namespace Zorv::Adverts {

// It never chooses an advert: the caller names the unit to show.
class OvaroAdManager : public engine::Trackable {
 public:
  static constexpr char InterstitialAdType[] = "interstitial";
  static constexpr char RewardedAdType[] = "rewarded";

  // Starts loading. Without a scheduler it makes its own; without a logger it reports nothing.
  OvaroAdManager(std::shared_ptr<IMaxMediationWrapper> sdk, std::shared_ptr<OvaroAdConfig> config,
                 std::shared_ptr<IRetryScheduler> retryScheduler, std::shared_ptr<IEventLogger> eventLogger);
  static std::shared_ptr<OvaroAdManager> CreateWithoutLoading(std::shared_ptr<IMaxMediationWrapper> sdk,
                                                              std::shared_ptr<OvaroAdConfig> config,
                                                              std::shared_ptr<IRetryScheduler> retryScheduler,
                                                              std::shared_ptr<IEventLogger> eventLogger);
  // Works once.
  void StartLoading();
  // It hears and takes nothing more, but a retry that is waiting still loads.
  void Dispose();

  // Whether the service was asked to show it. The unit need not be one of the configuration.
  bool ShowInterstitial(const std::string& adUnitId) { return Show(kInterstitial, adUnitId); }
  bool ShowRewarded(const std::string& adUnitId) { return Show(kRewarded, adUnitId); }

  // Disabled units count too.
  bool IsInterstitialReady() const { return IsReady(kInterstitial); }
  bool IsRewardedReady() const { return IsReady(kRewarded); }
  std::vector<std::string> GetLoadedInterstitialAdUnitIds() const { return GetLoadedAdUnitIds(kInterstitial); }
  std::vector<std::string> GetLoadedRewardedAdUnitIds() const { return GetLoadedAdUnitIds(kRewarded); }

  const OvaroAdUnits& InterstitialAdIds() const { return Units(kInterstitial); }
  const OvaroAdUnits& RewardedAdIds() const { return Units(kRewarded); }
  static bool IsAdUnitEnabled(const std::optional<OvaroAdUnitConfig>& unit) { return unit && unit->Enabled; }
  bool IsInterstitialAdUnitEnabled(const std::string& adUnitId) const { return IsEnabled(kInterstitial, adUnitId); }
  bool IsRewardedAdUnitEnabled(const std::string& adUnitId) const { return IsEnabled(kRewarded, adUnitId); }

  // The failed loads in a row, and the seconds to wait after that many.
  int GetRetryCount(const std::string& adUnitId) const;
  static float GetRetryDelay(int attempt);
  float GetNextRetryDelay(const std::string& adUnitId) const { return GetRetryDelay(GetRetryCount(adUnitId)); }

  // Changes the units that it has, and adds none. One that is disabled keeps its advert, but gets no other.
  void ApplyConfigUpdateFromEventResponse(const OvaroAdUnitsConfig& updatedConfig);
  void ApplyConfigUpdate(const OvaroAdUnitsConfig& updatedConfig) { ApplyConfigUpdateFromEventResponse(updatedConfig); }

  // The mediation service's events: after the report, and before the unit is requested again.
  auto& OnAdLoadedEvent() { return interstitialEvents.OnAdLoadedEvent; }
  auto& OnAdLoadFailedEvent() { return interstitialEvents.OnAdLoadFailedEvent; }
  auto& OnAdDisplayedEvent() { return interstitialEvents.OnAdDisplayedEvent; }
  auto& OnAdClickedEvent() { return interstitialEvents.OnAdClickedEvent; }
  auto& OnAdHiddenEvent() { return interstitialEvents.OnAdHiddenEvent; }
  auto& OnAdDisplayFailedEvent() { return interstitialEvents.OnAdDisplayFailedEvent; }
  auto& OnAdRevenuePaidEvent() { return interstitialEvents.OnAdRevenuePaidEvent; }
  auto& OnRewardedAdLoadedEvent() { return rewardedEvents.OnAdLoadedEvent; }
  auto& OnRewardedAdLoadFailedEvent() { return rewardedEvents.OnAdLoadFailedEvent; }
  auto& OnRewardedAdDisplayedEvent() { return rewardedEvents.OnAdDisplayedEvent; }
  auto& OnRewardedAdClickedEvent() { return rewardedEvents.OnAdClickedEvent; }
  auto& OnRewardedAdHiddenEvent() { return rewardedEvents.OnAdHiddenEvent; }
  auto& OnRewardedAdDisplayFailedEvent() { return rewardedEvents.OnAdDisplayFailedEvent; }
  auto& OnRewardedAdRevenuePaidEvent() { return rewardedEvents.OnAdRevenuePaidEvent; }
  auto& OnRewardedAdReceivedRewardEvent() { return rewardedEvents.OnAdReceivedRewardEvent; }
  // The same as two sets, for whoever treats both types alike.
  engine::AdEvents interstitialEvents;
  engine::AdEvents rewardedEvents;

 private:
  // All that differs between interstitial and rewarded units.
  struct Kind {
    const char* adType;
    std::string_view title;
    OvaroAdTypeConfig OvaroAdUnitsConfig::* units;
    void (IMaxMediationWrapper::*load)(const std::string&);
    void (IMaxMediationWrapper::*show)(const std::string&);
    bool (IMaxMediationWrapper::*isReady)(const std::string&);
    void (IMaxMediationWrapper::*setExtraParameter)(const std::string&, const std::string&, const std::string&);
    engine::AdEvents OvaroAdManager::* events;
  };
  static const Kind kInterstitial;
  static const Kind kRewarded;

  // Of the advert that a unit loaded last; null where none was ever told.
  struct LastKnown {
    engine::Json price;
    engine::Json creativeId;
    engine::Json networkName;
  };

  OvaroAdManager(std::shared_ptr<IMaxMediationWrapper> sdk, std::shared_ptr<OvaroAdConfig> config,
                 std::shared_ptr<IRetryScheduler> retryScheduler, std::shared_ptr<IEventLogger> eventLogger,
                 bool startLoading);

  OvaroAdUnits& Units(const Kind& kind) const { return (config->LocalConfig.*kind.units).AdId; }
  bool IsEnabled(const Kind& kind, const std::string& adUnitId) const;
  bool IsAdLoaded(const Kind& kind, const std::string& adUnitId) const { return (*sdk.*kind.isReady)(adUnitId); }
  bool IsReady(const Kind& kind) const;
  std::vector<std::string> GetLoadedAdUnitIds(const Kind& kind) const;

  void ApplyConfigParams(const Kind& kind, const std::string& adUnitId);
  void LoadIfEnabled(const Kind& kind, const std::string& adUnitId);
  bool Show(const Kind& kind, const std::string& adUnitId);
  void PatchExistingAdTypeConfig(const Kind& kind, const OvaroAdUnitsConfig& updatedConfig);

  void Listen(const Kind& kind, engine::AdEvents& events);
  void OnLoaded(const Kind& kind, const std::string& adUnitId, const engine::MaxAdInfo& adInfo);
  void OnLoadFailed(const Kind& kind, const std::string& adUnitId, const engine::MaxErrorInfo& errorInfo);
  void OnDisplayed(const Kind& kind, const std::string& adUnitId, const engine::MaxAdInfo& adInfo);
  void OnClicked(const Kind& kind, const std::string& adUnitId, const engine::MaxAdInfo& adInfo);
  void OnDisplayFailed(const Kind& kind, const std::string& adUnitId, const engine::MaxErrorInfo& errorInfo,
                       const engine::MaxAdInfo& adInfo);
  void OnHidden(const Kind& kind, const std::string& adUnitId, const engine::MaxAdInfo& adInfo);
  void OnRevenuePaid(const Kind& kind, const std::string& adUnitId, const engine::MaxAdInfo& adInfo);
  void OnReceivedReward(const Kind& kind, const std::string& adUnitId, const engine::MaxReward& reward,
                        const engine::MaxAdInfo& adInfo);

  // The reports: ovaro_ad_manager_reports.cpp.
  void LogEventWithConfigUpdate(std::string_view eventName, const Kind& kind, const std::string& adUnitId,
                                const engine::MaxAdInfo& adInfo);
  void LogVerboseLifecycleEvent(std::string_view eventName, const Kind& kind, const std::string& adUnitId,
                                const engine::MaxAdInfo* adInfo, const engine::MaxErrorInfo* errorInfo = nullptr,
                                const engine::MaxReward* reward = nullptr);
  void LogVerboseDiagnosticEvent(std::string_view eventName, const Kind& kind, const std::string& adUnitId,
                                 const std::string& failureReason);
  void TrackLoadedAdMetadata(const std::string& adUnitId, const engine::MaxAdInfo& adInfo);
  engine::Json BuildEventPayload(std::string_view eventName, const Kind& kind, const std::string& adUnitId,
                                 const engine::MaxAdInfo* adInfo) const;
  engine::Json BuildAdConfigPayload() const;
  engine::Json BuildAdConfigStatusPayload() const;
  engine::Json BuildAdTypeStatusPayload(const Kind& kind) const;

  std::shared_ptr<IMaxMediationWrapper> sdk;
  std::shared_ptr<OvaroAdConfig> config;
  // Both by id alone: an id that stands under both types shares its entry.
  std::map<std::string, int> retryAttempts;
  std::map<std::string, LastKnown> lastKnownByAdUnitId;
  std::shared_ptr<IRetryScheduler> retryScheduler;
  std::shared_ptr<IEventLogger> eventLogger;
  // The handlers on the service's events end with it. Empty once disposed.
  std::optional<engine::Trackable> subscription{std::in_place};
  bool hasStartedLoading = false;
};

}  // namespace Zorv::Adverts

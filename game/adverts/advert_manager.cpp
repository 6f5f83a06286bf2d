/*
 * Starts the advert platforms through a chain of waits, then follows each display request until it
 * is watched, cancelled or fails. The startup hook reads the settings and waits for the first
 * valid scene; after that come the privacy requests, an optional condition and the platforms' own
 * initialization. Load results from the platforms pass through free handlers that log them, report
 * them and raise the public events. A display request that passes the checks gets a shared object
 * of its own, whose handlers also call the caller's actions. Both sides work on one state object,
 * and the queries mostly forward to the platform manager in it.
 */
#include "game/adverts/advert_manager.h"

#include <cmath>
#include <map>
#include <optional>
#include <set>
#include <tuple>
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "game/adverts/advert_events.h"
#include "game/adverts/advert_settings.h"
#include "game/adverts/log_categories.h"
#include "game/adverts/platforms/platform_manager.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/analytics/analytics_manager.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/logging/category_log.h"
#include "game/save/save_manager.h"

namespace Zorv::Adverts {
namespace {

using Analytics::AnalyticsManager;
using Conditions::ConditionManager;
using Privacy::PrivacyManager;
using Report = Analytics::AnalyticsEventAdvertInteraction;
using Interaction = Analytics::AnalyticsAdvertInteractionType;

constexpr Debugging::CategoryLog<Debugging::AdvertLogs> kLog(typeid(AdvertManager));
// That platform retries often, and reports its failed loads to a service of its own.
constexpr std::string_view kSdkWithOwnFailureReports = "ovaro";

struct State {
  bool isInitialized = false;
  // Set just before the platforms are started, while isInitialized waits for their final callback.
  // Between the two the initialization is still running.
  bool hasStartedPlatforms = false;
  // Filled by the first AdvertSettings() call that finds the asset. As long as loading yields
  // null, each call tries again.
  std::shared_ptr<AdvertSettings> cachedAdvertSettings;
  PlatformManager platformManager;
  // The union over every platform and device entry of the settings, filled once in StartUp.
  std::set<AdType> enabledAdTypes;
  // By placement ID, the failed loads since that unit last loaded. Internal errors aren't counted.
  std::map<std::string, int> adUnitLoadFailCountLookup;
  std::map<AdType, double> lastRequestedTotalTimeLookup;
  std::string lastRequestedDisplayPlacementDescription;
  int watchedThisRun = 0;
};
// With constinit this must be initialized at compile time, so it is ready before any dynamic
// initializer of the program runs.
constinit engine::Static<State> state;

PlatformManager& Platforms() { return state->platformManager; }

// One that covers the game, from the wish to see it until it has ended or failed.
bool IsAdUnderWay() {
  // A banner leaves the game playable, so it doesn't count here.
  return AdvertManager::IsDisplayingAd(AdType::VideoReward) || AdvertManager::IsDisplayingAd(AdType::Interstitial);
}

// For events outside a display: the placement description stays empty, and the time sent is that
// of the request, not the time on show.
Report ReportOfLoaded(Interaction interaction, const AdInstanceInfo& advert) {
  return Report(interaction, {advert.AdType, advert.PlacementId, advert.Sdk, advert.Network}, "", advert.Revenue,
                advert.RequestTime);
}

void OnAdRequestStart(const AdInfo& adInfo) { AdvertManager::BeginAdRequestAction().RaiseGuarded(adInfo); }

void OnAdRequestComplete(const AdInstanceInfo& advert) {
  kLog.Info("Ad request complete: {0}. Request Time: {1}", advert.ToString(), advert.RequestTime);
  Report report = ReportOfLoaded(Interaction::Loaded, advert);
  // Reading the count with extract also removes it, so counting starts afresh after a success. Two
  // failures and then a load report 2; a load without earlier failures leaves the field out of the
  // report.
  if (const auto failures = state->adUnitLoadFailCountLookup.extract(advert.PlacementId)) {
    report.AddFailedLoadAttemptsTotal(failures.mapped());
  }
  AnalyticsManager::SendAnalyticEvent(report);
  // Listeners get the advert itself first, then the general signal to ask again what is loaded.
  AdvertManager::AdRequestCompletedAction().RaiseGuarded(advert);
  AdvertManager::AdvertCacheStateChangedAction().RaiseGuarded();
}

void OnAdRequestFail(const AdProcessFailInfo& failure) {
  kLog.Error("Request advert fail. AdType: {0}, PlacementId: {1}, Error: {2}", failure.AdType, failure.PlacementId,
             failure.ErrorMessage);
  // Internal errors skip both the count and the report, but are still logged and raised as an
  // event.
  if (!failure.IsInternalError) {
    ++state->adUnitLoadFailCountLookup[failure.PlacementId];
    // The count has already risen at this point, so the next successful load of this SDK's unit
    // still reports how many attempts failed before it.
    if (failure.Sdk == kSdkWithOwnFailureReports) return;
    AnalyticsManager::SendAnalyticEvent(Report(Interaction::FailedToLoad, failure, "", 0, 0));
  }
  AdvertManager::AdRequestFailAction().RaiseGuarded(failure);
}

// Leaves the failure count alone, because the unit did load and only grew too old.
void OnAdExpired(const AdInstanceInfo& advert) {
  kLog.Info("Detected ad expired. Sdk {0}. Ad type {1}. PlacementId {2}", advert.Sdk, advert.AdType,
            advert.PlacementId);
  AnalyticsManager::SendAnalyticEvent(ReportOfLoaded(Interaction::AdvertExpired, advert));
  AdvertManager::AdvertCacheStateChangedAction().RaiseGuarded();
}

// Sends no report itself; it logs the figures and hands them to the subscribers of the event.
void OnPaidImpression(const ImpressionLevelRevenueData& data) {
  kLog.Info(
      "Received ImpressionLevelRevenueData. Platform: {0}. Source: {1}. AdFormat: {2}. AdUnitName: {3}. "
      "AdUnitId: {4}. Revenue: {5}",
      data.adPlatform, data.adSource, data.adFormat, data.adUnitName, data.adUnitId, data.revenue);
  AdvertManager::AdImpressionAction().RaiseGuarded(data);
}

// One call of DisplayAd that got as far as the platforms. It lives as long as they hold its handlers.
struct Display {
  // What the caller asked for. It stays VideoReward when an interstitial is served instead, and
  // the reports carry this type rather than that of the advert.
  AdType requestedType;
  std::string placementDescription;
  engine::Action<> adFullyWatched;
  engine::Action<> userCancelled;
  engine::Action<std::string> completionError;
  bool showsLoadingScreen;
  AdRequestTimeCalculator stopwatch;
  // Empty until the platforms' DisplayAd has returned, so a failure that is told during that call
  // finds nothing here.
  std::optional<AdInstanceInfo> chosen;

  // Whole seconds, cut towards zero: 5.9 becomes 5.
  float Seconds() const { return std::trunc(stopwatch.GetTime()); }

  void Send(Interaction interaction, const AdInstanceInfo& advert) const {
    Report report(interaction, {requestedType, advert.PlacementId, advert.Sdk, advert.Network}, placementDescription,
                  advert.Revenue, Seconds());
    // Marks reports where the served advert stood in for another kind, which the requested type
    // alone wouldn't reveal.
    report.SetRewardedToInterstitialValueFallback(advert.RewardedToInterstitialValueFallback);
    AnalyticsManager::SendAnalyticEvent(report);
  }

  void LogOutcome(std::string_view outcome, const AdInstanceInfo& advert) const {
    kLog.Info("{0}. Ad type: {1}, Placement ID: {2}, Network: {3}, Revenue: {4}, Time since display request: {5}",
              outcome, requestedType, advert.PlacementId, advert.Network, advert.Revenue, Seconds());
  }

  // The order matters: the reward is given and the listeners are told before the commit at the
  // end, so that what they changed can be part of the save. The report goes out first and so
  // doesn't depend on the caller's code.
  void OnWatched(const AdInstanceInfo& advert) {
    Send(Interaction::Completed, advert);
    LogOutcome("Ad fully watched", advert);
    ++state->watchedThisRun;
    // An exception from the caller's code is caught and logged here. Without that, the event, the
    // hiding of the loading screen and the commit would be skipped.
    engine::Guarded("An advert's reward", adFullyWatched);
    AdvertManager::AdDisplayEndAction().RaiseGuarded(advert);
    End();
    // The player has paid with half a minute for what a kill would take back. A commit that fails is tried again.
    std::ignore = Save::SaveManager::CommitNow();
  }

  // The same order as for a watched advert, but without the count and the commit, as nothing was
  // earned.
  void OnCancelled(const AdInstanceInfo& advert) {
    Send(Interaction::CancelledByUser, advert);
    LogOutcome("User cancelled ad before complete", advert);
    engine::Guarded("A cancelled advert's caller", userCancelled);
    AdvertManager::AdDisplayUserCancelledAction().RaiseGuarded(advert);
    End();
  }

  void OnFailed(const AdProcessFailInfo& failure) {
    // When the failure arrives before the platforms have returned an advert, a substitute is made
    // from the failure's placement and network. Its revenue is then the default of the type, and
    // the flag below is left unset.
    const AdInstanceInfo advert =
        chosen.value_or(AdInstanceInfo{.PlacementId = failure.PlacementId, .Network = failure.AdNetwork});
    Report report(Interaction::FailedToShow, {requestedType, failure.PlacementId, failure.Sdk, failure.AdNetwork},
                  placementDescription, advert.Revenue, Seconds(), failure);
    if (chosen) report.SetRewardedToInterstitialValueFallback(chosen->RewardedToInterstitialValueFallback);
    AnalyticsManager::SendAnalyticEvent(report);
    kLog.Error(
        "Ad display failure. Ad type: {0}, Placement ID: {1}, Error Message: {2}, Error Code: {3}, Network: {4}, "
        "Revenue: {5}, is Internal Error: {6}, Time since display request: {7}",
        requestedType, advert.PlacementId, failure.ErrorMessage, failure.ErrorCode, advert.Network, advert.Revenue,
        failure.IsInternalError, Seconds());
    // The lambda supplies the error's text, so that the guarded call itself needs no argument.
    engine::Guarded("A failed advert's caller", [&] { completionError(failure.ErrorMessage); });
    AdvertManager::AdDisplayFailAction().RaiseGuarded(failure);
    End();
  }

  // The last step of all three outcomes. It hides the loading screen only if this display showed
  // it, so a banner never takes down a screen that belongs to someone else. Clearing the actions
  // frees whatever the caller's lambdas captured, even while the platforms still hold this object.
  void End() {
    if (showsLoadingScreen) UI::LoadingScreenController::Display(false, typeid(AdvertManager));
    adFullyWatched = userCancelled = nullptr;
    completionError = nullptr;
    AdvertManager::AdvertCacheStateChangedAction().RaiseGuarded();
  }
};

// The steps of the start, from the last to the first.

void OnPlatformInitialized(const AdvertPlatform* platform) {
  // Dereferencing the pointer makes typeid name the concrete platform class, not the base class.
  AdvertManager::SinglePlatformInitializedAction().RaiseGuarded(typeid(*platform));
}

void OnAllPlatformsInitialized() {
  kLog.Info("PlatformManager initialize callback received");
  // Set before the event, so that a listener who asks IsInitialized gets true.
  state->isInitialized = true;
  AdvertManager::InitializeCompleteAction().RaiseGuarded();
}

void InitializePlatformManager() {
  kLog.Info("Initialize PlatformManager process called");
  // Sets the flag and tests its old value in one step. A second call leaves here, before the
  // handlers below are added again and every load is handled twice.
  if (std::exchange(state->hasStartedPlatforms, true)) return kLog.Info("PlatformManager already initialized. Exiting");
  // The handlers are attached before Initialize, so that a load which starts during that call is
  // not missed.
  Platforms().adRequestStartAction += &OnAdRequestStart;
  Platforms().adRequestCompleteAction += &OnAdRequestComplete;
  Platforms().adRequestFailAction += &OnAdRequestFail;
  Platforms().adExpiredAction += &OnAdExpired;
  Platforms().receivedImpressionLevelRevenueDataAction += &OnPaidImpression;
  kLog.Info("Calling PlatformManager.Initialize()");
  // The settings can be dereferenced because StartUp begins this chain only when they were found.
  Platforms().Initialize(*AdvertManager::AdvertSettings(), &OnPlatformInitialized, &OnAllPlatformsInitialized);
}

// Asks about privacy a second time, although AwaitPrivacy has already waited for it: with a
// condition, any amount of time may lie between the two. If nothing is outstanding, it goes
// straight on.
void ProcessInitialize() {
  kLog.Info("Processing initialize of system");
  kLog.Info("Initialize PlatformManager starts");
  if (PrivacyManager::HasCompletedAllPrivacyRequests()) {
    kLog.Info("Privacy requests are complete so will being Initialize PlatformManager process");
    return InitializePlatformManager();
  }
  kLog.Info(
      "Privacy requests are not complete. Will need to wait for Privacy to complete before beginning Initialize "
      "PlatformManager process");
  PrivacyManager::EnsureRequestsComplete([] {
    kLog.Info("Privacy requests complete. Can now begin Initialize PlatformManager process");
    InitializePlatformManager();
  });
}

void OnInitializeConditionChanged(bool isEnabled) {
  // The subscription also delivers the present state, so false may come first. The subscription
  // then stays and waits for the change.
  if (!isEnabled) return;
  kLog.Info("Condition state changed to enabled. Can now initialize");
  // Ends the subscription before going on, so that a condition which toggles later doesn't run the
  // start again.
  ConditionManager::UnsubscribeToConditionEnableStateChange(AdvertManager::AdvertSettings()->initializeConditionId,
                                                            &OnInitializeConditionChanged);
  ProcessInitialize();
}

void AwaitInitializeCondition() {
  const AdvertSettings& settings = *AdvertManager::AdvertSettings();
  if (!settings.useInitializeCondition) return ProcessInitialize();
  kLog.Info("Will listen and wait for condition to enable before initializing. Condition ID: {0}",
            settings.initializeConditionId);
  // Asking for the state at once covers a condition that is already enabled; otherwise the start
  // would wait for a change that may never come.
  ConditionManager::SubscribeToConditionEnableStateChange(settings.initializeConditionId, &OnInitializeConditionChanged,
                                                          /*triggerActionOnSubscribe=*/true);
}

// The first link after the scene has loaded. Either branch goes on to the condition, at once or
// when the privacy requests are done.
void AwaitPrivacy() {
  kLog.Info("Initialize AdvertManager begins");
  kLog.Info("Ensure Privacy Checks Complete call made");
  if (PrivacyManager::HasCompletedAllPrivacyRequests()) {
    kLog.Info("Has already completed privacy requests, calling complete");
    return AwaitInitializeCondition();
  }
  kLog.Info("Privacy requests not yet complete. Will listen for requests to complete");
  PrivacyManager::EnsureRequestsComplete([] {
    kLog.Info("Privacy requests complete, calling complete");
    AwaitInitializeCondition();
  });
}

void StartUp() {
  // Registered before the settings are checked, so the run's figures include the count, 0 if need
  // be, even without settings.
  engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("adverts", state->watchedThisRun); };
  const AdvertSettings* settings = AdvertManager::AdvertSettings();
  // Without settings the scene listener below is never attached, so no platform starts and
  // IsInitialized stays false for the whole run.
  if (!settings) return engine::Log::Error("No AdvertSettings found. Create settings through the Zorv menu");
  for (const PlatformSettings& platform : settings->allPlatformSettings) {
    for (const PlatformAdInfo& device : platform.platformAdInfos) {
      for (const AdInfo& adInfo : device.adInfos) state->enabledAdTypes.insert(adInfo.AdType());
    }
  }
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &AwaitPrivacy;
}
// Exists for its constructor, which registers StartUp; nothing refers to it by name.
const engine::StartupHook hook(&StartUp);

}  // namespace

void AdvertManager::DisplayAd(AdType adType, std::string_view placementDescription, engine::Action<> adFullyWatched,
                              engine::Action<> userCancelled, engine::Action<std::string> completionError) {
  kLog.Info("Display ad called. AdType {0}. Placement {1}", adType, placementDescription);
  // Checked before the cache, so a removed type is refused with its own text even while such an
  // advert is loaded.
  if (RemoveAdvertsManager::IsAdvertTypeRemoved(adType)) {
    kLog.Info("Called display ad of type {0} but RemoveAdvertsManager has removed that ad type. Will not display ad",
              adType);
    return completionError("Ad type removed");
  }
  if (!IsAdLoaded(adType)) return completionError("No ad cached: " + engine::EnumName(adType));

  const bool coversGame = adType != AdType::Banner;
  // The arguments fill Display's fields in the order of their declaration, so a new field must be
  // placed with care; stopwatch and chosen keep their defaults. The settings aren't null here,
  // since a loaded advert means that the platforms were started with them.
  const auto display = std::make_shared<Display>(adType, std::string(placementDescription), std::move(adFullyWatched),
                                                 std::move(userCancelled), std::move(completionError),
                                                 coversGame && AdvertSettings()->displayLoadingWhenDisplayAdCalled);
  // Shown before the platforms are called, so that a failure during the call finds the screen up
  // and End can hide it.
  if (display->showsLoadingScreen) UI::LoadingScreenController::Display(true, typeid(AdvertManager));
  if (coversGame) Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo(AppFocusTriggerName, &IsAdUnderWay);
  kLog.Info("Start display ad. Ad type: {0}", adType);
  // Refused requests never get here and leave the previous description in place.
  state->lastRequestedDisplayPlacementDescription = placementDescription;

  display->chosen = Platforms().DisplayAd(adType, {display, &Display::OnWatched}, {display, &Display::OnCancelled},
                                          {display, &Display::OnFailed});
  if (!display->chosen) {
    return kLog.Error("Called PlatformManager but adInstanceInfo was returned as null. Failed to display ad");
  }
  // Banners raise this event and send the report too, though none of the caller's actions follows
  // for them.
  AdDisplayStartAction().RaiseGuarded(*display->chosen);
  if (!coversGame) BannerDisplayStateChangeAction().RaiseGuarded();
  display->Send(Interaction::StartedToView, *display->chosen);
}

// The event follows even if no banner was on show, so listeners should ask for the state and not
// infer it.
void AdvertManager::HideBannerAd() {
  Platforms().HideBannerAd();
  BannerDisplayStateChangeAction().RaiseGuarded();
}

void AdvertManager::CloseBannerAd() {
  Platforms().CloseBannerAd();
  BannerDisplayStateChangeAction().RaiseGuarded();
}

// Raises no event, because moving a banner doesn't change whether it is displayed.
void AdvertManager::UpdateBannerPosition(BannerPosition bannerPosition) {
  Platforms().UpdateBannerPosition(bannerPosition);
}

bool AdvertManager::IsInitialized() { return state->isInitialized; }
bool AdvertManager::IsAdLoaded(AdType adType) { return Platforms().IsAdLoaded(adType); }
bool AdvertManager::IsHighValuePlatformAdLoaded(AdType adType) {
  return Platforms().IsHighValuePlatformAdLoaded(adType);
}
bool AdvertManager::IsDisplayingAd(AdType adType) { return Platforms().IsDisplayingAd(adType); }
bool AdvertManager::IsAdActive(AdType adType) { return Platforms().IsAdActive(adType); }
bool AdvertManager::IsAdOfTypeRequested(AdType adType) { return Platforms().IsAdRequestActive(adType); }
bool AdvertManager::IsAnyTypeOfAdRequested() { return std::ranges::any_of(kAdTypes, &IsAdOfTypeRequested); }
bool AdvertManager::CanRequestAd(AdType adType) { return Platforms().CanRequestAd(adType); }
// Answered from the settings alone, so it can be true long before a platform has started.
bool AdvertManager::HasMetadataForAdType(AdType adType) { return state->enabledAdTypes.contains(adType); }

const AdvertSettings* AdvertManager::AdvertSettings() {
  // A reference to the cached pointer, so the assignment below fills the cache. The cache keeps
  // ownership; callers get a plain pointer. Inside this class the name AdvertSettings means this
  // method, hence the qualified type.
  auto& settings = state->cachedAdvertSettings;
  if (!settings) settings = Lifecycle::ZorvResourcesHelper::LoadObject<Adverts::AdvertSettings>();
  return settings.get();
}

const PlatformSettings* AdvertManager::GetPlatformSettings(const std::type_info& platformClass) {
  return AdvertSettings() ? AdvertSettings()->TryGetPlatformSettings(platformClass) : nullptr;
}

std::vector<AdvertPlatform*> AdvertManager::GetInitializedPlatforms() { return Platforms().GetInitializedPlatforms(); }
std::string AdvertManager::GetLastSdkToPlayAdType(AdType adType) { return Platforms().GetLastSdkToPlayAdType(adType); }
double AdvertManager::LastRequestedTotalTime(AdType adType) { return state->lastRequestedTotalTimeLookup[adType]; }

const std::string& AdvertManager::LastRequestedDisplayPlacementDescription() {
  return state->lastRequestedDisplayPlacementDescription;
}

}  // namespace Zorv::Adverts

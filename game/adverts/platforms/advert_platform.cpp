/*
 * Keeps the life cycle of a platform's adverts in lists: a placement goes from requested to loaded
 * to displaying, and a banner can also be hidden. The Process hooks do the platform's own work and
 * report back through callbacks, and those for requests and displays wait for a later frame before
 * they touch the lists. RequestAdverts is the hub, called after initialization, on regained focus,
 * on changed settings, after a failure and after a display. It asks for the placements that
 * CanRequestAd lets through. DisplayAd and the state queries need a completed Initialize.
 */
#include "game/adverts/platforms/advert_platform.h"

#include <algorithm>
#include <atomic>

#include "game/adverts/advert_manager.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/numbers/math_helper.h"
#include "game/framework/time/thread_safe_callback_controller.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/time/timer_while_loop.h"

namespace Zorv::Adverts {
namespace {

using Lifecycle::AppFocusMethodBroadcaster;
using RemoteConfig::RemoteConfigManager;
using Timing::TimeCallbackHandler;
using Timing::ThreadSafeCallbackController::CallbackOnThreadSafe;

constexpr float kRetrySeconds = 3;
constexpr float kDisplayEndSeconds = 0.5F;
constexpr float kExpiryCheckSeconds = 10;
constexpr int kAlreadyActiveCode = 999;

// An equal entry that is there already stays.
template <class T>
void Insert(std::vector<T>& set, const T& entry) {
  if (std::ranges::find(set, entry) == set.end()) set.push_back(entry);
}

// Works on a copy, so a caller can loop over the result while erasing from the list it was taken
// from.
template <class T, class Test>
std::vector<T> Those(std::vector<T> entries, Test test) {
  std::erase_if(entries, [&](const T& entry) { return !test(entry); });
  return entries;
}

bool IsBanner(const AdInstanceInfo& advert) { return advert.AdType == AdType::Banner; }

// Approximately equal revenues do not count as more, so of two such adverts the one found first is
// kept.
bool PaysMore(double revenue, double than) {
  return revenue > than && !Helper::MathHelper::Approximately(revenue, than);
}

// Hands the first call, from any thread, to the next frame.
template <class Record>
engine::Action<Record> OnceNextFrame(engine::Action<Record> action) {
  // Copies of the returned action share one flag, and the atomic exchange lets a single caller
  // through even when two threads arrive together. The record is copied, as it is used after the
  // call has returned.
  return [action, wasCalled = std::make_shared<std::atomic<bool>>()](const Record& record) {
    if (!wasCalled->exchange(true)) CallbackOnThreadSafe([action, record] { action(record); });
  };
}

}  // namespace

void AdvertPlatform::Initialize(const std::optional<std::string>& appId, const PlatformSettings& settings,
                                const engine::Action<ImpressionLevelRevenueData>& onReceiveImpressionLevelRevenueData,
                                const engine::Action<AdvertPlatform*>& onComplete) {
  Log().Info("AdvertPlatform Initialize begin");
  platformSettings = settings;
  // The settings have to be stored first, since the list of placements is derived from them.
  adInfos = GetAdInfosForCurrentPlatform();
  ProcessInitialize(appId, onReceiveImpressionLevelRevenueData, [this, onComplete] {
    Log().Info("AdvertPlatform initialization complete");
    // Set before onComplete, so the caller can already query and display adverts in it. The first
    // requests follow afterwards in FinaliseInitialization.
    isInitialized = true;
    onComplete(this);
    FinaliseInitialization();
  });
}

void AdvertPlatform::FinaliseInitialization() {
  const auto onFocus = [this](bool hasFocus, const AppFocusMethodBroadcaster::Method& method) {
    // Focus that comes back from an advert of our own requests nothing here; EndDisplaySoon does
    // so once the display has been wound up.
    const bool wasAdvert = method && method->triggerMethod == AdvertManager::AppFocusTriggerName;
    if (hasFocus && !wasAdvert) RequestAdverts();
  };
  const auto onRemovalChanged = [this] {
    Log().Info("Detected remove adverts state has changed. Will call OnCanRequestAdsStateChange");
    OnCanRequestAdsStateChange();
  };
  AppFocusMethodBroadcaster::OnAppFocusAction() += {this, onFocus};
  RemoveAdvertsManager::RemoveAdvertsUpdateStateAction() += {this, onRemovalChanged};
  if (HasRemoteRequestOptions()) {
    RemoteConfigManager::FetchValuesCompleteAction() += {this, &AdvertPlatform::OnCanRequestAdsStateChange};
  }
  RequestAdverts();
  // The timer is kept across scenes, and its name is taken from the dynamic type, so different
  // platform classes get different names.
  Timing::TimerWhileLoop::Create([] { return false; }, kExpiryCheckSeconds, {},
                                 {this, &AdvertPlatform::CheckForAndDestroyExpiredAds}, /*keepAcrossScenes=*/true,
                                 engine::SimpleName(typeid(*this)) + "_ad_expire_check_timer_loop");
}

std::vector<AdInfo> AdvertPlatform::GetAdInfosForCurrentPlatform() const {
  return platformSettings.AdInfosForCurrentPlatform();
}

std::vector<AdInfo> AdvertPlatform::GetAdInfos(AdType adType) const {
  return Those(adInfos, [&](const AdInfo& adInfo) { return adInfo.AdType() == adType; });
}

bool AdvertPlatform::PreAdRequestInitializationComplete() const {
  // Without remote options there is nothing to wait for. Otherwise requests are held back until
  // the values have been fetched.
  return !HasRemoteRequestOptions() || RemoteConfigManager::HasFetchedValues();
}

void AdvertPlatform::OnCanRequestAdsStateChange() {
  const bool canRequestAds = PreAdRequestInitializationComplete();
  Log().Info("OnCanRequestAdsStateChange called");
  if (canRequestAds) RequestAdverts();
  // Called in both cases and after any requests, with the flag telling the derived class whether
  // requesting is allowed yet.
  ProcessOnCanRequestAdsStateChange(canRequestAds);
}

bool AdvertPlatform::CanRequestAdOfType(AdType adType) const {
  // A platform that times its own requests may have no placements listed, so an empty list rules a
  // type out for the others alone.
  if (!PlatformHandlesWhenToRequestAds() && GetAdInfos(adType).empty()) return false;
  const RequestOptions::Table options = platformSettings.requestOptions.RequestAdTypeOptions();
  // A type without an entry in the table counts as allowed; it takes an explicit false to block
  // it.
  if (const bool* isAllowed = options.TryGetValue(adType); isAllowed && !*isAllowed) return false;
  return RemoveAdvertsManager::CanCacheAdvertType(adType);
}

bool AdvertPlatform::CanRequestAd(const AdInfo& adInfo) const {
  const AdType adType = adInfo.AdType();
  const std::string id = adInfo.PlacementId();
  // CanRequestAdOfType asks this again at its end. Asking first gives blocked types a log line of
  // their own, apart from disabled ones.
  if (!RemoveAdvertsManager::CanCacheAdvertType(adType)) {
    Log().Info("Skip request advert {0} as ad type {1} on this platform is blocked", id, adType);
    return false;
  }
  if (!CanRequestAdOfType(adType)) {
    Log().Info("Skip request advert {0} as AdType {1} on this platform is disabled", id, adType);
    return false;
  }
  const bool isRequested = std::ranges::any_of(
      adRequestedMap, [&](const AdInfo& other) { return other.AdType() == adType && other.PlacementId() == id; });
  const bool isDisplaying = std::ranges::count(adDisplayingMap, AdInstanceInfo{adType, id}) > 0;
  // One process at a time for each placement: being loaded, requested or on display rules out
  // another request. A hidden banner is held back through the loaded list, where DisplayAd leaves
  // banners.
  if (IsAdLoadedAndValid(adType, id) || isRequested || isDisplaying) return false;
  Log().Info("Can request advert {0} {1}", adType, id);
  return true;
}

void AdvertPlatform::RequestAdverts() {
  // Calls that come too early are dropped without harm to later ones: when the remote values
  // arrive, OnCanRequestAdsStateChange leads back here.
  if (PlatformHandlesWhenToRequestAds() || !PreAdRequestInitializationComplete()) return;
  Log().Info("Request adverts called");
  int requested = 0;
  for (const AdInfo& adInfo : adInfos) {
    // Placements that are busy or blocked are passed over here. Handing them to RequestAd would
    // report a failure and start a retry.
    if (!CanRequestAd(adInfo)) continue;
    RequestAd(adInfo);
    ++requested;
  }
  if (requested == 0) return Log().Info("No advert requests made");
  Log().Info("Requested {0} of {1} advert placements", requested, adInfos.size());
}

void AdvertPlatform::RequestAd(const AdInfo& adInfo) {
  // The placement is captured by value, because the platform may answer long after this call has
  // returned.
  const auto complete = OnceNextFrame<AdInstanceInfo>([this, adInfo](const AdInstanceInfo& advert) {
    Log().Info("Advert request complete: {0}", adInfo.ToString());
    OnAdLoaded(adInfo, advert);
  });
  const auto failed = OnceNextFrame<AdProcessFailInfo>(
      [this, adInfo](const AdProcessFailInfo& failure) { OnAdRequestFail(adInfo, failure); });

  // A refusal takes the same way as a failure of the platform: it is reported in a later frame,
  // and OnAdRequestFail then arranges the next attempt.
  if (!CanRequestAd(adInfo)) {
    return failed({adInfo.AdType(), SdkName(), adInfo.PlacementId(), kAlreadyActiveCode,
                   engine::FormatInvariant("Cannot request advert as it already has an active process. {0} {1}",
                                           engine::EnumName(adInfo.AdType()), adInfo.PlacementId())});
  }
  // Entered before listeners and the hook are called, so a second request for this placement is
  // refused while the first is running.
  Insert(adRequestedMap, adInfo);
  adRequestStartAction.Raise(adInfo);
  Log().Info("AdvertPlatform begin request ad. {0} {1}", adInfo.AdType(), adInfo.PlacementId());
  ProcessRequestAd(adInfo, AdRequestTimeCalculator(), complete, failed);
}

void AdvertPlatform::OnAdLoaded(const AdInfo& adInfo, const AdInstanceInfo& advert) {
  Log().Info("Ad loaded. Will update lookups. AdType {0}. AdUnit {1}", advert.AdType, advert.PlacementId);
  // The advert joins the loaded list before its request is erased, so the placement stays blocked
  // throughout. Listeners are told last, when both lists are up to date.
  Insert(adLoadedMap, advert);
  std::erase(adRequestedMap, adInfo);
  adRequestCompleteAction.Raise(advert);
}

void AdvertPlatform::OnAdRequestFail(const AdInfo& adInfo, const AdProcessFailInfo& failure) {
  Log().Error("Ad request fail. Platform: {0}, AdInfo: {1}, Error: {2}", SdkName(), adInfo.ToString(),
              failure.ErrorMessage);
  std::erase(adRequestedMap, adInfo);
  adRequestFailAction.Raise(failure);
  // There is no retry for a platform that times its own requests, as RequestAdverts would return
  // at once.
  if (PlatformHandlesWhenToRequestAds()) return;

  Log().Info("Will wait {0} seconds before attempting to request adverts again", kRetrySeconds);
  const auto retry = [this] {
    Log().Info("Completed retry wait of {0} seconds and will request adverts again", kRetrySeconds);
    RequestAdverts();
  };
  // Each failure starts its own wait. When several end close together, the first round requests
  // what it can, and the later ones skip placements that are already requested.
  TimeCallbackHandler::CallbackAfterUnscaledTime(kRetrySeconds, {this, retry});
}

// The type plays no part here: an entry with the same placement id in the loaded list is enough.
bool AdvertPlatform::IsAdLoadedAndValid(AdType /*adType*/, const std::string& placementId) const {
  return std::ranges::count(adLoadedMap, placementId, &AdInstanceInfo::PlacementId) > 0;
}

bool AdvertPlatform::IsAdRequestActive(AdType adType) const {
  // Like the state queries below, this answers false until initialization is complete, whatever
  // the lists hold.
  return isInitialized && std::ranges::count(adRequestedMap, adType, &AdInfo::AdType) > 0;
}

bool AdvertPlatform::HasAd(AdType adType) const {
  return isInitialized && std::ranges::any_of(adLoadedMap, [&](const AdInstanceInfo& advert) {
           return advert.AdType == adType && IsAdLoadedAndValid(adType, advert.PlacementId);
         });
}

bool AdvertPlatform::IsDisplayingAd(AdType adType) const {
  return isInitialized && std::ranges::count(adDisplayingMap, adType, &AdInstanceInfo::AdType) > 0;
}

bool AdvertPlatform::IsHidingAd(AdType adType) const {
  return isInitialized && std::ranges::count(adHiddenMap, adType, &AdInstanceInfo::AdType) > 0;
}

void AdvertPlatform::CheckForAndDestroyExpiredAds() {
  // Expired means still in the loaded list but turned down by IsAdLoadedAndValid.
  const std::vector<AdInstanceInfo> expired = Those(adLoadedMap, [&](const AdInstanceInfo& advert) {
    return !IsAdLoadedAndValid(advert.AdType, advert.PlacementId);
  });
  if (expired.empty()) return;
  Log().Info("Detected {0} expired ads", expired.size());
  for (const AdInstanceInfo& advert : expired) {
    Log().Info("Destroying {0} {1} advert as it has expired", advert.AdType, advert.PlacementId);
    // Taken off the list before it is destroyed and announced, so listeners no longer find it as
    // loaded. The general event follows once, after the whole batch.
    std::erase(adLoadedMap, advert);
    DestroyLoadedAd(advert);
    adExpiredAction.Raise(advert);
  }
  destroyedExpiredAdsAction.Raise();
}

// The result points into adLoadedMap and holds until that list next changes. It is null when no
// advert of the type earns more than kNoRevenue.
AdInstanceInfo* AdvertPlatform::MostValuable(AdType adType) {
  AdInstanceInfo* best = nullptr;
  for (AdInstanceInfo& advert : adLoadedMap) {
    if (advert.AdType == adType && PaysMore(advert.Revenue, best ? best->Revenue : kNoRevenue)) best = &advert;
  }
  return best;
}

std::optional<AdInstanceInfo> AdvertPlatform::TryGetAdInstanceInfoWithHighestRevenue(AdType adType) {
  const AdInstanceInfo* best = MostValuable(adType);
  const double revenue = best ? best->Revenue : kNoRevenue;
  // Just a rewarded request looks for a substitute. With a rewarded advert at 1 and an
  // interstitial at 2, the interstitial is returned; at equal values the rewarded one is kept.
  // With no rewarded advert loaded, the interstitial has to beat kNoRevenue.
  AdInstanceInfo* fallback = adType == AdType::VideoReward ? MostValuable(AdType::Interstitial) : nullptr;
  if (fallback && PaysMore(fallback->Revenue, revenue)) {
    Log().Info(
        "On getting VideoReward with highest value found interstitial with greater value so will return AdInfo for the "
        "interstitial. Rewarded value: {0}. Interstitial value {1}",
        revenue, fallback->Revenue);
    // Marks the entry in the loaded list itself, before it is copied, so the returned copy carries
    // the mark too.
    fallback->SetRewardedToInterstitialValueFallback(true);
    best = fallback;
  }
  return best ? std::optional(*best) : std::nullopt;
}

double AdvertPlatform::GetPotentialRevenueForCachedAd(AdType adType) {
  // Makes the same choice as a display would, so asking for the rewarded revenue can also mark an
  // interstitial in the loaded list as a fallback.
  const std::optional<AdInstanceInfo> best = TryGetAdInstanceInfoWithHighestRevenue(adType);
  return best ? best->Revenue : kNoRevenue;
}

void AdvertPlatform::DisplayAd(const AdInstanceInfo& advert, const engine::Action<AdInstanceInfo>& adFullyWatched,
                               const engine::Action<AdInstanceInfo>& userCancelled,
                               const engine::Action<AdProcessFailInfo>& displayFail) {
  if (!isInitialized) {
    Log().Error("DisplayAd called but platform is not yet initialized");
    constexpr int kNoCode = AdProcessFailInfo::kNoCode;
    // Reported inside the call, unlike the outcomes below, and with the lists unchanged.
    return displayFail(AdProcessFailInfo::Of(advert, kNoCode, "ad platform not initialised", kNoCode));
  }
  std::erase(adHiddenMap, advert);
  // One showing uses up any advert but a banner. A banner stays in the loaded list until
  // CloseBannerAd or the expiry check removes it, so it can be hidden and shown again.
  if (!IsBanner(advert)) {
    Log().Info("Moving ad {0} {1} from loaded to displaying map before display called", advert.AdType,
               advert.PlacementId);
    std::erase(adLoadedMap, advert);
  }
  Insert(adDisplayingMap, advert);

  // The shared path for all three outcomes. The clean-up is scheduled before the caller is told
  // but waits for its delay, so the caller's action still finds the advert in the displaying list.
  const auto end = [this, advert](bool displaySuccess, const auto& tellCaller, const auto& record) {
    CallbackOnThreadSafe([=, this] {
      EndDisplaySoon(advert, displaySuccess);
      tellCaller(record);
    });
  };
  ProcessDisplayAd(advert, {[=] { end(true, adFullyWatched, advert); }, [=] { end(true, userCancelled, advert); },
                            [=](const AdProcessFailInfo& failure) { end(false, displayFail, failure); }});
}

void AdvertPlatform::EndDisplaySoon(const AdInstanceInfo& advert, bool displaySuccess) {
  const auto end = [this, advert, displaySuccess] {
    Log().Info("DisplayAd process complete. Removing ad {0}, {1} from displaying map", advert.AdType,
               advert.PlacementId);
    // Has to come before RequestAdverts, because CanRequestAd refuses a placement that is still on
    // display.
    std::erase(adDisplayingMap, advert);
    OnDisplayAdProcessComplete(advert, displaySuccess);
    RequestAdverts();
  };
  TimeCallbackHandler::CallbackAfterUnscaledTime(kDisplayEndSeconds, {this, end},
                                                 /*ignoreSceneLoadIncreasedDeltaTime=*/false);
}

bool AdvertPlatform::HideBannerAd() {
  if (!IsDisplayingAd(AdType::Banner)) {
    Log().Error("Hide  banner ad called but ad was not displaying");
    return false;
  }
  Log().Info("Pre trying to hide banner ad");
  for (const AdInstanceInfo& banner : Those(adDisplayingMap, &IsBanner)) {
    std::erase(adDisplayingMap, banner);
    // A hidden banner keeps its place in the loaded list, and DisplayAd takes it out of the hidden
    // list when it is shown again.
    Insert(adHiddenMap, banner);
    Log().Info("Calling hide on banner ad: {0}", banner.PlacementId);
    ProcessHideBannerAd(banner.PlacementId);
  }
  return true;
}

void AdvertPlatform::CloseBannerAd() {
  // Unlike hiding, closing also removes the banner from the loaded list, so its placement can be
  // requested anew. Banners that are hidden at the time are left alone.
  for (const AdInstanceInfo& banner : Those(adDisplayingMap, &IsBanner)) {
    std::erase(adDisplayingMap, banner);
    std::erase(adLoadedMap, banner);
    ProcessCloseBannerAd(banner.PlacementId);
  }
}

void AdvertPlatform::SetBannerPosition(Adverts::BannerPosition position) {
  // Remembered in any case, while just an active banner is moved at once.
  bannerPosition = position;
  if (IsAdActive(AdType::Banner)) UpdateBannerPosition(position);
}

Debugging::CategoryLog<Debugging::AdvertLogs> AdvertPlatform::Log() const {
  // The dynamic type is used, so lines logged by this base class carry the name of the actual
  // platform.
  return Debugging::CategoryLog<Debugging::AdvertLogs>(typeid(*this));
}

void AdvertPlatform::Describe(engine::TypeOf<AdvertPlatform>& /*type*/) {}
static const engine::Registered<AdvertPlatform> registered;

}  // namespace Zorv::Adverts

/*
 * Keeps the configured ad units loaded and reports what happens to them. The mediation events
 * drive it: a failed load schedules a retry with a growing delay, and an advert that was closed or
 * couldn't be displayed is followed by a new load. Interstitial and rewarded adverts share the
 * same code, which takes a Kind record to find the right units, calls and events. The handlers log
 * first, then raise the manager's own event, and load again last. The constructor subscribes
 * before it can load, so that no answer is missed.
 */
#include "game/adverts/ovaro/ovaro_ad_manager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "game/adverts/ovaro/ovaro.h"
#include "game/adverts/ovaro/ovaro_internal.h"

namespace Zorv::Adverts {
namespace {

using engine::IsBlank;
using engine::MaxAdInfo;
using engine::MaxErrorInfo;
using Sdk = IMaxMediationWrapper;

// Caps the retry delay at 2 to the power of 6, which is 64 seconds.
constexpr int kMostDoublings = 6;

// Formats independently of the device's language settings, so numbers look the same in each log.
void Log(std::string_view format, const auto&... arguments) {
  Ovaro::Log(engine::FormatInvariant(format, arguments...));
}

void LogAdvert(std::string_view title, std::string_view what, const std::string& adUnitId, const MaxAdInfo& adInfo) {
  // An advert without a network name is logged as "unknown" instead of leaving a gap in the line.
  const std::string source = adInfo.networkName.empty() ? "unknown" : adInfo.networkName;
  Log("{0} {1}: {2}, source: {3}, revenue: {4}", title, what, adUnitId, source, adInfo.revenue);
}

// In any order.
bool AreExtraParametersEqual(const OvaroAdUnitConfig& one, const OvaroAdUnitConfig& other) {
  return std::ranges::is_permutation(one.ExtraParameters, other.ExtraParameters);
}

}  // namespace

// Members of the settings, the mediation interface and the manager, held as pointers so that one
// function can serve both types. Event handlers and waiting retries keep references to these
// records, which therefore have to be static.
const OvaroAdManager::Kind OvaroAdManager::kInterstitial{.adType = InterstitialAdType,
                                                         .title = "Interstitial",
                                                         .units = &OvaroAdUnitsConfig::Interstitial,
                                                         .load = &Sdk::LoadInterstitial,
                                                         .show = &Sdk::ShowInterstitial,
                                                         .isReady = &Sdk::IsInterstitialReady,
                                                         .setExtraParameter = &Sdk::SetInterstitialExtraParameter,
                                                         .events = &OvaroAdManager::interstitialEvents};

const OvaroAdManager::Kind OvaroAdManager::kRewarded{.adType = RewardedAdType,
                                                     .title = "Rewarded",
                                                     .units = &OvaroAdUnitsConfig::Rewarded,
                                                     .load = &Sdk::LoadRewardedAd,
                                                     .show = &Sdk::ShowRewardedAd,
                                                     .isReady = &Sdk::IsRewardedAdReady,
                                                     .setExtraParameter = &Sdk::SetRewardedAdExtraParameter,
                                                     .events = &OvaroAdManager::rewardedEvents};

// An empty scheduler is replaced by one that runs on the shared OvaroInternal instance. The event
// logger may be empty too, and is stored as it comes.
OvaroAdManager::OvaroAdManager(std::shared_ptr<Sdk> sdk, std::shared_ptr<OvaroAdConfig> config,
                               std::shared_ptr<IRetryScheduler> retryScheduler,
                               std::shared_ptr<IEventLogger> eventLogger, bool startLoading)
    : sdk(std::move(sdk)),
      config(std::move(config)),
      retryScheduler(retryScheduler ? std::move(retryScheduler)
                                    : std::make_shared<OvaroRetryScheduler>(&OvaroInternal::Instance())),
      eventLogger(std::move(eventLogger)) {
  // The members are named through this because the parameters of the same name hide them, and
  // those have already been moved from.
  if (!this->sdk || !this->config) throw engine::Error("An ad manager needs a mediation service and settings.");
  Listen(kInterstitial, this->sdk->Interstitial());
  Listen(kRewarded, this->sdk->Rewarded());
  if (startLoading) StartLoading();
}

OvaroAdManager::OvaroAdManager(std::shared_ptr<Sdk> sdk, std::shared_ptr<OvaroAdConfig> config,
                               std::shared_ptr<IRetryScheduler> retryScheduler,
                               std::shared_ptr<IEventLogger> eventLogger)
    : OvaroAdManager(std::move(sdk), std::move(config), std::move(retryScheduler), std::move(eventLogger), true) {}

// Leaves the first loads to a later StartLoading, so that the caller can attach to the manager's
// events before they are raised.
std::shared_ptr<OvaroAdManager> OvaroAdManager::CreateWithoutLoading(std::shared_ptr<Sdk> sdk,
                                                                     std::shared_ptr<OvaroAdConfig> config,
                                                                     std::shared_ptr<IRetryScheduler> retryScheduler,
                                                                     std::shared_ptr<IEventLogger> eventLogger) {
  return std::shared_ptr<OvaroAdManager>(
      new OvaroAdManager(std::move(sdk), std::move(config), std::move(retryScheduler), std::move(eventLogger), false));
}

void OvaroAdManager::StartLoading() {
  // Later calls do nothing, so the units aren't requested twice.
  if (std::exchange(hasStartedLoading, true)) return;
  for (const Kind* kind : {&kInterstitial, &kRewarded}) {
    for (const auto& [id, unit] : Units(*kind)) {
      // Units are requested in the order of the configuration, interstitials first. Disabled ones
      // drop out in LoadIfEnabled.
      if (!IsBlank(id)) LoadIfEnabled(*kind, id);
    }
  }
}

// The mediation handlers are tied to this object. Without it, configuration updates are ignored as
// well.
void OvaroAdManager::Dispose() { subscription.reset(); }

// False for an unknown id, so units that others load through the same service are never loaded
// from here. The lookup comes first because at needs an existing entry.
bool OvaroAdManager::IsEnabled(const Kind& kind, const std::string& adUnitId) const {
  return Units(kind).contains(adUnitId) && IsAdUnitEnabled(Units(kind).at(adUnitId));
}

bool OvaroAdManager::IsReady(const Kind& kind) const {
  // One loaded unit is enough, and the search stops there.
  return std::ranges::any_of(Units(kind), [&](const auto& unit) { return IsAdLoaded(kind, unit.first); });
}

std::vector<std::string> OvaroAdManager::GetLoadedAdUnitIds(const Kind& kind) const {
  std::vector<std::string> loaded;
  // The result keeps the order of the configuration.
  for (const auto& [id, unit] : Units(kind)) {
    if (IsAdLoaded(kind, id)) loaded.push_back(id);
  }
  return loaded;
}

int OvaroAdManager::GetRetryCount(const std::string& adUnitId) const {
  // Looks without the index operator, which would add an entry for each id that is asked about. No
  // entry means no failure since the last successful load.
  return retryAttempts.contains(adUnitId) ? retryAttempts.at(adUnitId) : 0;
}

// Doubles with each failure: attempt 1 waits 2 seconds, attempt 3 waits 8, and attempt 6 and later
// ones wait 64.
float OvaroAdManager::GetRetryDelay(int attempt) { return std::ldexp(1.0F, std::min(attempt, kMostDoublings)); }

// A parameter that the configuration has dropped keeps its last value at the service.
void OvaroAdManager::ApplyConfigParams(const Kind& kind, const std::string& adUnitId) {
  // Also makes sure that the unit exists before it is looked up below.
  if (!IsEnabled(kind, adUnitId)) return;
  for (const auto& [key, value] : Units(kind).at(adUnitId)->ExtraParameters) {
    (*sdk.*kind.setExtraParameter)(adUnitId, key, value);
  }
}

// First loads, retries, reloads and newly enabled units all come through here, so disabling a unit
// in the configuration stops each of them.
void OvaroAdManager::LoadIfEnabled(const Kind& kind, const std::string& adUnitId) {
  if (!IsEnabled(kind, adUnitId)) return;
  // Must come before the load, which is what the parameters are meant for.
  ApplyConfigParams(kind, adUnitId);
  (*sdk.*kind.load)(adUnitId);
}

bool OvaroAdManager::Show(const Kind& kind, const std::string& adUnitId) {
  // The blank test comes first, so that the service isn't asked about an id that can't exist.
  if (IsBlank(adUnitId) || !IsAdLoaded(kind, adUnitId)) {
    const std::string reason = IsBlank(adUnitId) ? "invalid_ad_unit_id" : "ad_not_ready";
    LogVerboseDiagnosticEvent("ad_show_failed", kind, adUnitId, reason);
    return false;
  }
  (*sdk.*kind.show)(adUnitId);
  // Means only that the request was handed over. If the display goes wrong afterwards,
  // OnDisplayFailed tells of it.
  LogVerboseDiagnosticEvent("ad_show_succeeded", kind, adUnitId, "");
  return true;
}

void OvaroAdManager::ApplyConfigUpdateFromEventResponse(const OvaroAdUnitsConfig& updatedConfig) {
  // The answer to a fetch may arrive after Dispose, and must then change nothing.
  if (!subscription) return;
  // An answer without the flag keeps the present setting.
  config->VerboseLogging = updatedConfig.Master.VerboseLogging.value_or(config->VerboseLogging);
  PatchExistingAdTypeConfig(kInterstitial, updatedConfig);
  PatchExistingAdTypeConfig(kRewarded, updatedConfig);
}

void OvaroAdManager::PatchExistingAdTypeConfig(const Kind& kind, const OvaroAdUnitsConfig& updatedConfig) {
  for (const auto& [id, updated] : (updatedConfig.*kind.units).AdId) {
    // Only units that are already configured are changed. New ids in the answer are not added, and
    // units that it leaves out stay as they are.
    if (IsBlank(id) || !updated || !Units(kind).contains(id)) continue;
    OvaroAdUnitConfig& current = Units(kind).at(id).value();
    // Compared before the new parameters are copied, or the difference would be lost.
    const bool hasSameParameters = AreExtraParametersEqual(current, *updated);
    // The exchange stores the new flag and returns the old one, which decides below whether a load
    // is due.
    const bool wasEnabled = std::exchange(current.Enabled, updated->Enabled);
    if (!hasSameParameters) current.ExtraParameters = updated->ExtraParameters;

    // A unit going from off to on gets its parameters and a load, and one that stays off gets
    // neither. One that was on is not loaded again, since its loads are already kept going by the
    // events.
    if (!wasEnabled) {
      LoadIfEnabled(kind, id);
    } else if (!hasSameParameters) {
      // Reaches the service now, ahead of the next load. Does nothing if the same update has
      // turned the unit off.
      ApplyConfigParams(kind, id);
    }
  }
}

void OvaroAdManager::Listen(const Kind& kind, engine::AdEvents& events) {
  const auto listen = [&]<class... Args>(engine::Event<Args...>& event, auto handler) {
    // The handler is tied to the subscription object, which Dispose destroys. It refers to the
    // kind without copying it, so only the two static records may be passed in.
    event += {&*subscription, [this, &kind, handler](const Args&... args) { (this->*handler)(kind, args...); }};
  };
  listen(events.OnAdLoadedEvent, &OvaroAdManager::OnLoaded);
  listen(events.OnAdLoadFailedEvent, &OvaroAdManager::OnLoadFailed);
  listen(events.OnAdDisplayedEvent, &OvaroAdManager::OnDisplayed);
  listen(events.OnAdClickedEvent, &OvaroAdManager::OnClicked);
  listen(events.OnAdDisplayFailedEvent, &OvaroAdManager::OnDisplayFailed);
  listen(events.OnAdHiddenEvent, &OvaroAdManager::OnHidden);
  listen(events.OnAdRevenuePaidEvent, &OvaroAdManager::OnRevenuePaid);
  listen(events.OnAdReceivedRewardEvent, &OvaroAdManager::OnReceivedReward);
}

void OvaroAdManager::OnLoaded(const Kind& kind, const std::string& adUnitId, const MaxAdInfo& adInfo) {
  // Starts the back-off afresh: the next failure waits 2 seconds again. It also makes a retry that
  // is still waiting find a count of 0 and give up.
  retryAttempts.erase(adUnitId);
  LogAdvert(kind.title, "loaded", adUnitId, adInfo);
  TrackLoadedAdMetadata(adUnitId, adInfo);
  LogEventWithConfigUpdate("ad_loaded", kind, adUnitId, adInfo);
  (this->*kind.events).OnAdLoadedEvent.RaiseGuarded(adUnitId, adInfo);
}

void OvaroAdManager::OnLoadFailed(const Kind& kind, const std::string& adUnitId, const MaxErrorInfo& errorInfo) {
  // A missing entry starts at 0, so the first failure counts as 1.
  const int failures = ++retryAttempts[adUnitId];
  const float delay = GetRetryDelay(failures);
  if (config->VerboseLogging) {
    Log("{0} failed: {1}, error: {2}, retry in {3}s", kind.title, adUnitId, errorInfo.code, delay);
  }
  // There is no advert to describe after a failed load, so the error goes along alone.
  LogVerboseLifecycleEvent("ad_load_failed", kind, adUnitId, nullptr, &errorInfo);
  (this->*kind.events).OnAdLoadFailedEvent.RaiseGuarded(adUnitId, errorInfo);
  // Listeners hear of the failure of any unit, but only an enabled one of ours is tried again.
  if (!IsEnabled(kind, adUnitId)) return;
  // Others load this unit too. Whatever came of that since has scheduled a retry of its own, or ended the need of one.
  const auto retry = [=, this, &kind] {
    // If a retry set at failure 2 wakes up to find a count of 3, it does nothing, as the third
    // failure has set its own. LoadIfEnabled checks the settings again, because the unit may have
    // been disabled during the wait.
    if (GetRetryCount(adUnitId) == failures) LoadIfEnabled(kind, adUnitId);
  };
  // The manager goes along as the owner, since the retry holds only a bare pointer to it.
  retryScheduler->Schedule(delay, {this, retry});
}

// No new load yet: that waits until the advert is hidden or its display fails.
void OvaroAdManager::OnDisplayed(const Kind& kind, const std::string& adUnitId, const MaxAdInfo& adInfo) {
  LogAdvert(kind.title, "displayed", adUnitId, adInfo);
  LogEventWithConfigUpdate("ad_displayed", kind, adUnitId, adInfo);
  (this->*kind.events).OnAdDisplayedEvent.RaiseGuarded(adUnitId, adInfo);
}

void OvaroAdManager::OnClicked(const Kind& kind, const std::string& adUnitId, const MaxAdInfo& adInfo) {
  Log("{0} clicked: {1}", kind.title, adUnitId);
  // Goes to the service only as part of verbose reporting, while the listeners are told in any
  // case.
  LogVerboseLifecycleEvent("ad_clicked", kind, adUnitId, &adInfo);
  (this->*kind.events).OnAdClickedEvent.RaiseGuarded(adUnitId, adInfo);
}

void OvaroAdManager::OnDisplayFailed(const Kind& kind, const std::string& adUnitId, const MaxErrorInfo& errorInfo,
                                     const MaxAdInfo& adInfo) {
  Log("{0} failed to display: {1}, error: {2}", kind.title, adUnitId, errorInfo.code);
  LogVerboseLifecycleEvent("ad_display_failed", kind, adUnitId, &adInfo, &errorInfo);
  (this->*kind.events).OnAdDisplayFailedEvent.RaiseGuarded(adUnitId, errorInfo, adInfo);
  // Asks for a new advert at once. The growing delay is for failed loads, and the retry count
  // isn't touched here.
  LoadIfEnabled(kind, adUnitId);
}

void OvaroAdManager::OnHidden(const Kind& kind, const std::string& adUnitId, const MaxAdInfo& adInfo) {
  Log("{0} hidden: {1}", kind.title, adUnitId);
  LogVerboseLifecycleEvent("ad_hidden", kind, adUnitId, &adInfo);
  (this->*kind.events).OnAdHiddenEvent.RaiseGuarded(adUnitId, adInfo);
  // Comes after the event, so that listeners hear of the closing before a load that answers at
  // once can raise its own event.
  LoadIfEnabled(kind, adUnitId);
}

void OvaroAdManager::OnRevenuePaid(const Kind& kind, const std::string& adUnitId, const MaxAdInfo& adInfo) {
  Log("{0} revenue paid: {1}, revenue: {2}", kind.title, adUnitId, adInfo.revenue);
  // The advert's data carries the revenue, so no separate amount is passed.
  LogVerboseLifecycleEvent("ad_revenue_paid", kind, adUnitId, &adInfo);
  (this->*kind.events).OnAdRevenuePaidEvent.RaiseGuarded(adUnitId, adInfo);
}

// Only logs the reward and passes it on; giving the player something is left to the listeners. The
// next load doesn't start here but when the advert is hidden.
void OvaroAdManager::OnReceivedReward(const Kind& kind, const std::string& adUnitId, const engine::MaxReward& reward,
                                      const MaxAdInfo& adInfo) {
  Log("{0} received reward: {1}, label: {2}, amount: {3}", kind.title, adUnitId, reward.label, reward.amount);
  LogVerboseLifecycleEvent("ad_received_reward", kind, adUnitId, &adInfo, nullptr, &reward);
  (this->*kind.events).OnAdReceivedRewardEvent.RaiseGuarded(adUnitId, reward, adInfo);
}

}  // namespace Zorv::Adverts

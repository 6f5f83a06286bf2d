/*
 * Turns the mediation service's events into one outcome for each advert shown, and its impressions
 * into revenue records. Display makes a Showing, subscribes it and then calls the show function; a
 * hidden advert, a display failure, a refusal or silence ends it. A chain of one-second timers
 * holds the shared pointer, so a Showing lives on until a tick finds it ended.
 */
#include "game/adverts/platforms/mediated_adverts.h"

#include "game/adverts/advert_manager.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Adverts::MediatedAdverts {
namespace {

using engine::MaxAdInfo;
using engine::MaxErrorInfo;

// Its clock keeps it alive, and its handlers end with it.
class Showing : public engine::Trackable, public std::enable_shared_from_this<Showing> {
 public:
  Showing(AdInstanceInfo advert, DisplayOutcomes outcomes) : advert(std::move(advert)), outcomes(std::move(outcomes)) {}

  void Listen(engine::AdEvents& events) {
    events.OnAdDisplayedEvent += {this, &Showing::OnDisplayed};
    events.OnAdReceivedRewardEvent += {this, &Showing::OnReward};
    events.OnAdHiddenEvent += {this, &Showing::OnHidden};
    events.OnAdDisplayFailedEvent += {this, &Showing::OnDisplayFailed};
    // Uses shared_from_this, so Listen may only be called once a shared_ptr owns the object, not
    // from the constructor.
    WaitASecond();
  }

  void FailBecause(const std::string& reason) {
    AdProcessFailInfo failure =
        AdProcessFailInfo::Of(advert, MaxErrorInfo::kAdDisplayFailed, reason, AdProcessFailInfo::kNoCode);
    failure.IsInternalError = true;
    End().completionError(failure);
  }

 private:
  void OnDisplayed(const std::string& unit, const MaxAdInfo& /*info*/) {
    // Restarts the wait without stopping it. An advert that appears after 8 ticks gets 10 new
    // ones, so a slow start doesn't use up the time.
    if (unit == advert.PlacementId) secondsWaited = 0;
  }

  void OnReward(const std::string& unit, const engine::MaxReward& /*reward*/, const MaxAdInfo& /*info*/) {
    if (unit == advert.PlacementId) didReceiveReward = true;
  }

  void OnHidden(const std::string& unit, const MaxAdInfo& /*info*/) {
    if (unit != advert.PlacementId) return;
    // An interstitial counts as watched without a reward, while a rewarded video closed before its
    // reward is a cancellation.
    didReceiveReward || advert.AdType == AdType::Interstitial ? End().adFullyWatched() : End().userCancelled();
  }

  void OnDisplayFailed(const std::string& unit, const MaxErrorInfo& error, const MaxAdInfo& /*info*/) {
    if (unit != advert.PlacementId) return;
    End().completionError(AdProcessFailInfo::Of(advert, error.code, error.message, error.mediatedNetworkErrorCode));
  }

  // One at a time, since all the time behind the advert may arrive as one long frame.
  void WaitASecond() {
    Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(1, [self = shared_from_this()] { self->OnSecondPassed(); });
  }

  void OnSecondPassed() {
    // A timer is still pending when an event ends the showing. Returning here sets no new one,
    // which lets go of the object.
    if (hasEnded) return;
    if (++secondsWaited < kPatienceSeconds) return WaitASecond();
    // Ticks 1 to 9 set another timer and the tenth decides. A reward already received still counts
    // as watched, though the hidden event never came.
    didReceiveReward ? End().adFullyWatched() : FailBecause("The advert did not answer");
  }

  // Call this before telling the outcome: an outcome that at once shows the same ad unit again
  // must not reach the handlers of this showing.
  const DisplayOutcomes& End() {
    hasEnded = true;
    Expire();
    return outcomes;
  }

  AdInstanceInfo advert;
  DisplayOutcomes outcomes;
  int secondsWaited = 0;
  bool didReceiveReward = false;
  bool hasEnded = false;
};

}  // namespace

engine::AdFormat FormatOf(AdType adType) {
  if (adType == AdType::Banner) return engine::AdFormat::Banner;
  return adType == AdType::VideoReward ? engine::AdFormat::Rewarded : engine::AdFormat::Interstitial;
}

void Display(const AdInstanceInfo& advert, engine::AdEvents& events, const DisplayOutcomes& outcomes,
             const std::function<bool()>& show) {
  const auto showing = std::make_shared<Showing>(advert, outcomes);
  // Subscribed before the show, so that an event raised from inside it is not missed.
  showing->Listen(events);
  if (!show()) showing->FailBecause("The advert was refused");
}

std::optional<ImpressionLevelRevenueData> ImpressionFor(const std::string& sdkName, AdType adType,
                                                        const std::string& adUnitId, const MaxAdInfo& info) {
  if (AdvertManager::GetLastSdkToPlayAdType(adType) != sdkName) return std::nullopt;
  return ImpressionLevelRevenueData::Of(
      {.adPlatform = sdkName,
       .adSource = info.networkName,
       .adUnitName = info.adUnitIdentifier,
       .adFormat = info.adFormat,
       .revenue = info.revenue,
       .currency = "USD",
       .precision = info.revenuePrecision,
       .adUnitId = adUnitId,
       .placementDescription = AdvertManager::LastRequestedDisplayPlacementDescription()});
}

}  // namespace Zorv::Adverts::MediatedAdverts

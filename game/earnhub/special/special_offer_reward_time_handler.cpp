/*
 * Times the wait between the press on the offer and the claim. A press saves a pending reward with
 * the second at which it is due, and starts a countdown; when that ends, the hub's clock is asked
 * whether the second has passed, and either the reward is announced or the countdown starts again.
 * Resume picks the wait up from the saved reward once the hub is initialized or a scene has
 * loaded. The reward itself is kept by the offer's handler, and only the timer is held here.
 */
#include "game/earnhub/special/special_offer_reward_time_handler.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/identity/date_time_stamp_helper.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/real_time_countdown_timer.h"
#include "game/save/timers/saved_end.h"

namespace Zorv::EarningHub::SpecialOffer {
namespace {

using Handler = EarningsHubSpecialOfferHandler;
using Lifecycle::SceneLoader;
using Timing::RealTimeCountdownTimer;

struct State {
  engine::Ref<RealTimeCountdownTimer> rewardCountdownTimerInstance;
};
constinit engine::Static<State> state;

// With the default wait of 14400 seconds, a press at second 1000 is due at second 15400.
double DueIn(engine::TimeSpan wait) {
  const std::int64_t now = DateTimeStampHelper::ToUnixEpoch(SpecialOfferRewardTimeHandler::UtcNow());
  return static_cast<double>(DateTimeStampHelper::AddTimeSpan(now, wait));
}

// By its own offer if that is still served, and else as far as any offer goes that names no limit.
void LimitWhatAnEarlierVersionSaved() {
  const auto reward = Handler::PendingReward();
  // The constructor used below marks the reward as limited, so a second run ends here.
  if (!reward || reward->IsLimited()) return;
  const auto served = Handler::SpecialOfferData();
  // The choice makes a temporary copy, which the const reference keeps alive to the end of the
  // function. A default offer has a limit of 500: a saved 900 becomes 500, and 30 stays 30.
  const SpecialOfferData& offer = served->OfferId() == reward->OfferId() ? *served : SpecialOfferData();
  Handler::SetPendingReward({reward->OfferId(), reward->RewardTime(), offer.Limited(reward->RewardValue())});
}

void ShortenWaitThatIsTooLong() {
  using Self = SpecialOfferRewardTimeHandler;
  // Taken without a test for null, as Resume checks that a reward waits before it calls this.
  const SaveDataEarnHubSpecialOffer reward = *Handler::PendingReward();
  const auto offer = Handler::SpecialOfferData();
  if (!offer->Enabled() || offer->OfferId() != reward.OfferId()) return;
  // A press made while the clock was three years ahead has saved an end three years off. This
  // brings it back to at most the offer's own wait from now.
  const engine::DateTime end = Timing::SavedEnd(Self::CompleteTime(), offer->RewardTimerDuration(), Self::UtcNow());
  const auto due = static_cast<double>(DateTimeStampHelper::ToUnixEpoch(end));
  // The new reward counts as limited whatever its amount, so Resume has to limit the old one
  // first.
  if (due != reward.RewardTime()) Handler::SetPendingReward({reward.OfferId(), due, reward.RewardValue()});
}

}  // namespace

engine::DateTime SpecialOfferRewardTimeHandler::UtcNow() {
  return EarningHubManager::Settings().BaseTime().GetProvider()->UtcNow();
}

// The reward is tested first, because without one the time counts as passed.
bool SpecialOfferRewardTimeHandler::IsTimerActive() { return Handler::PendingReward() && !HasPassedRewardTime(); }
// The due second itself doesn't count as passed yet, only what comes after it.
bool SpecialOfferRewardTimeHandler::HasPassedRewardTime() { return UtcNow() > CompleteTime(); }
double SpecialOfferRewardTimeHandler::TimeLeftDuration() { return (CompleteTime() - UtcNow()).TotalSeconds(); }

// Without a reward this is the start of 1970.
engine::DateTime SpecialOfferRewardTimeHandler::CompleteTime() {
  const auto reward = Handler::PendingReward();
  return DateTimeStampHelper::ParseUnixTimestampUtc(reward ? static_cast<std::int64_t>(reward->RewardTime()) : 0);
}

void SpecialOfferRewardTimeHandler::Initialize() {
  Handler::OfferButtonPressedAction() += &OnSpecialOfferButtonPressed;
  EarningHubManager::Initialized() += &Resume;
  SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &Resume;
}
static const engine::StartupHook hook(&SpecialOfferRewardTimeHandler::Initialize);

void SpecialOfferRewardTimeHandler::Resume() {
  LimitWhatAnEarlierVersionSaved();
  // What follows needs the hub's clock, which comes from its settings.
  if (!EarningHubManager::IsInitialized()) return;
  // Resume hangs on two events, so a countdown may be running already. It is stopped even if no
  // reward waits any more.
  if (state->rewardCountdownTimerInstance) state->rewardCountdownTimerInstance->DeactivateTimer();
  if (!Handler::PendingReward()) return;
  ShortenWaitThatIsTooLong();
  HasPassedRewardTime() ? RewardTimerCompletedAction().Raise() : StartRuntimeTimer();
}

// A reward that is still to be claimed stays as it was promised.
void SpecialOfferRewardTimeHandler::OnSpecialOfferButtonPressed() {
  const auto offer = EarningHubManager::Settings().SpecialOfferData();
  if (Handler::PendingReward() || Handler::HasClaimedOffer(offer->OfferId())) return;
  // The amount is fixed now and within the limit: 900 with a limit of 40 is saved as 40.
  Handler::SetPendingReward({offer->OfferId(), DueIn(offer->RewardTimerDuration()), offer->SatsRewardAmount()});
  StartRuntimeTimer();
}

// The second that is added at the end makes up for the strict comparison in HasPassedRewardTime. A
// countdown of just the time left could end within the due second, and would have to start again.
void SpecialOfferRewardTimeHandler::StartRuntimeTimer() {
  auto& timer = state->rewardCountdownTimerInstance;
  // The listeners are added only when a timer is made. Added at each start, they would raise every
  // tick several times over.
  if (!timer) {
    timer = RealTimeCountdownTimer::CreateTimerInScene(
        {.keepAcrossScenes = true, .name = "[DND] [EarningsHub] Reward Claim Timer"});
    timer->SetDescription(
        "EarnHub Special Offer Timer. Counts down until time until the reward of satsohis can be claimed.");
    timer->SecondsRemainingUpdatedAction() += [](int seconds) { RewardTimerTickedAction().Raise(seconds); };
    timer->TimerCompleteAction() += &OnRuntimeTimerComplete;
  }
  // The reward is ready once its second is over.
  timer->ActivateTimer(std::max(TimeLeftDuration(), 0.0) + 1);
}

// The hub's clock decides, which may differ from the phone's.
void SpecialOfferRewardTimeHandler::OnRuntimeTimerComplete() {
  // Without this, the due time of 1970 would count as passed, and a reward that doesn't exist
  // would be announced.
  if (!Handler::PendingReward()) return;
  HasPassedRewardTime() ? RewardTimerCompletedAction().Raise() : StartRuntimeTimer();
}

}  // namespace Zorv::EarningHub::SpecialOffer

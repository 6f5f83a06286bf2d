/*
 * Ties the shared reward ladder to the cavern's experience wallet. A change of the wallet
 * refreshes the progress bar and the list of rewards that can be claimed, while the ladder's own
 * progress is moved by the progress processor. Initialise and WhenStarted may come in either
 * order, and the first reading waits for both. The unclaimed rewards are passed on only once the
 * schedule is known. Static members let other code ask about the ladder without holding the
 * controller.
 */
#include "game/cavern/cc_reward_ladder_controller.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_event_notifications_helper.h"
#include "game/cavern/rewards/cc_reward_ladder_progress.h"
#include "game/cavern/rewards/post_cc_event_rewards.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/ladder/ladder_reminder.h"
#include "game/events/schedule/limited_time_event_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/sats/wallet/satoshi_source_type.h"

namespace Events::CrystalCavern {

using Data::DataEventType;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Gameplay::Events::PostCCEventRewardHandler;
using Zorv::LimitedTimeEvents::EventState;
using Zorv::LimitedTimeEvents::LimitedTimeEventManager;

namespace {

constexpr Gameplay::Events::LadderReminder kReminder{"crystal_caverns_remind", "CCEventRemind"};

struct State {
  bool anyRewardsReadyWithCurrentXp = false;
};
constinit engine::Static<State> state;

CurrencyWallet& Experience() { return *CurrencyWallet::GetWalletInstance(CurrencyType::EventXp); }

}  // namespace

bool CCRewardLadderController::AnyRewardsReadyWithCurrentXp() { return state->anyRewardsReadyWithCurrentXp; }

void CCRewardLadderController::SetAnyRewardsReadyWithCurrentXp(bool value) {
  state->anyRewardsReadyWithCurrentXp = value;
}

float CCRewardLadderController::GetProgressBetweenTiers() {
  float progress = 0;
  // The controller answers by writing into the argument. With no controller listening, the
  // progress stays 0.
  OnRequestProgressBetweenTiers().Raise(progress);
  return progress;
}

std::string CCRewardLadderController::SaveValueVariant() const {
  return engine::EnumName(EventType()) + "-crystal_cavern";
}

Game::Vuz::SatoshiSourceType CCRewardLadderController::SatSourceType() const {
  return Game::Vuz::SatoshiSourceType::EventLarge;
}

void CCRewardLadderController::PreSceneInitialise() {
  // Subscribed at startup and without an instance, so a reminder from an earlier run can be
  // cancelled even if no controller is created.
  CCEventNotificationsHelper::OnClearNotifications() += &CCRewardLadderController::ClearNotifications;
}
static const engine::StartupHook hook(&CCRewardLadderController::PreSceneInitialise);

void CCRewardLadderController::Initialise() {
  using Self = CCRewardLadderController;
  // This refreshes the bar and the rewards but doesn't call SetProgress, so the ladder can climb
  // at the processor's pace after experience is earned.
  Experience().OnTotalUpdated() += {this, &Self::UpdateProgress};
  CCRewardLadderProgressProcessor::OnUpdateProgress() += {this, [this](float progress) { SetProgress(progress); }};
  // Some prizes are of the season's set.
  Gameplay::Cosmetics::CosmeticDeliveryManager::OnSetCurrentSet() += {this, [this](const auto&) { ApplyOverrides(); }};
  // A reset may have come before this controller existed, and the flag makes up for the missed
  // event. The subscription after it covers later resets.
  if (CCEventManager::FlagForReset()) ClearData();
  CCEventManager::OnEventDataReset() += {this, [this] { ClearData(); }};
  CCEventManager::OnSetWeekIndex() += {this, &Self::OnScheduleKnown};
  OnSetAnyRewardsReady() += {this, &Self::UpdateRewardsReady};
  OnRequestProgressBetweenTiers() += {this, [this](float& progress) { progress = GetProgressToNext(); }};
  CCEventNotificationsHelper::OnCompileEventNotifications() += {this, &Self::CompileNotifications};
  PostCCEventRewardHandler::OnFlushCache() += {this, &Self::HandlePostEventCacheFlushed};
  // Whichever of Initialise and WhenStarted comes second takes the first reading, as the tiers and
  // the started base are both needed for it.
  hasTiers = true;
  if (hasStarted) TakeFirstReading();
  // Another save brings another amount.
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += {this, &Self::TakeFirstReading};
}

void CCRewardLadderController::WhenStarted() {
  BaseEventRewardLadderController::WhenStarted();
  hasStarted = true;
  if (hasTiers) TakeFirstReading();
}

// What was earned before this run of the game has been seen to climb.
void CCRewardLadderController::TakeFirstReading() {
  // Puts the ladder at the tier already reached before the bar and the rewards are worked out, so
  // old experience isn't played as new progress.
  OnUpdateXp(Experience().CurrentAmount());
  UpdateProgress(Experience().CurrentAmount());
}

void CCRewardLadderController::OnUpdateXp(double xp) {
  const int highest = HighestReachedTier(static_cast<float>(xp));
  // Progress is set to the total of the reached tier, not to the experience itself. With tiers at
  // 100 and 250, an amount of 300 gives 250 and an amount of 40 gives 0, as a negative index means
  // that no tier is reached.
  SetProgress(highest < 0 ? 0 : static_cast<float>(RewardTiers()[highest].taskPointTotal));
}

void CCRewardLadderController::UpdateProgress(double xp) {
  // The bar is worked out from the wallet's current amount, while the rewards use the amount that
  // was passed in.
  OnSetProgressBetweenTiers().Raise(GetProgressToNext());
  UpdateAnyRewardsAvailableWithXp(xp);
}

float CCRewardLadderController::GetProgressToNext() const {
  const auto xp = static_cast<float>(Experience().CurrentAmount());
  return ProgressTowardsNext(HighestReachedTier(xp), xp);
}

void CCRewardLadderController::UpdateAnyRewardsAvailableWithXp(double xp) {
  const RemainingRewards remaining = CompileAllRemainingRewards(static_cast<float>(xp));
  // Either track is enough: one unclaimed free or premium reward sets the flag. It is stored
  // before the event below, so listeners that ask for it get the new value.
  SetAnyRewardsReadyWithCurrentXp(!remaining.free.empty() || !remaining.premium.empty());
  OnSetAnyRewardsReadyWithCurrentXp().Raise(AnyRewardsReadyWithCurrentXp());
  // Before the schedule is fetched, the prizes aren't those of the week. What an earlier run has told still holds.
  if (LimitedTimeEventManager::GetEventState() == EventState::Disabled) return;
  OnSetAllAvailableUnclaimedRewards().Raise(remaining.free, remaining.premium);
}

// The week may end before anything else moves the ladder, and would owe by an earlier run's tables.
void CCRewardLadderController::OnScheduleKnown(int) {
  // The week index is raised with later refreshes too, but only the first is needed here. It
  // repeats the calculation that returned early while the schedule was still disabled.
  if (std::exchange(knowsSchedule, true)) return;
  UpdateAnyRewardsAvailableWithXp(Experience().CurrentAmount());
}

void CCRewardLadderController::UpdateRewardsReady(DataEventType eventType, bool) {
  // The event carries the ladder's type, and those of other ladders are ignored. The passed flag
  // isn't used, because the rewards are compiled afresh.
  if (eventType == EventType()) UpdateAnyRewardsAvailableWithXp(Experience().CurrentAmount());
}

void CCRewardLadderController::HandlePostEventCacheFlushed() {
  // Marks the claims up to the current experience, and hands on the reward types which the
  // post-event handler lists to be skipped.
  MarkAllClaimedRewards(static_cast<float>(Experience().CurrentAmount()), PostCCEventRewardHandler::SkipRewardTypes());
}

void CCRewardLadderController::CompileNotifications(engine::TimeSpan timeToEnd) {
  // A reminder is scheduled only while there is something to collect. It is given the time to the
  // end of the event, as the other notifications are.
  if (AnyRewardsReady()) kReminder.Schedule(timeToEnd);
}

void CCRewardLadderController::ClearNotifications() { kReminder.Cancel(); }

void CCRewardLadderController::Describe(engine::TypeOf<CCRewardLadderController>& type) {
  type.Base<BaseEventRewardLadderController>();
}
static const engine::Registered<CCRewardLadderController> registered;

}  // namespace Events::CrystalCavern

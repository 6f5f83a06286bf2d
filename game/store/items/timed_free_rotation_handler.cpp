/*
 * Gives one reward per period from a fixed list. A saved index picks the reward and a saved flag
 * tells whether it was claimed; Claim sets the flag, and a reset clears it and moves the index on.
 * A phone reminder for the next reset is scheduled when the game loses focus and cancelled when it
 * gets it back.
 */
#include "game/store/items/timed_free_rotation_handler.h"

#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "engine/types/describe.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/store/items/sold_goods.h"

namespace Gameplay::Offers {

using Zorv::LocalNotifications::LocalNotificationManager;

constexpr char kReminder[] = "store_free_reset";

// Counts the gifts claimed since the program started, over all scenes. It is not saved, and goes
// into the run's figures as "gifts".
static constinit engine::Static<int> giftsThisRun;
static const engine::StartupHook hook([] {
  engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("gifts", *giftsThisRun); };
});

static void CancelReminder() { LocalNotificationManager::CancelNotification(kReminder); }

void TimedFreeRotationHandler::WhenStarted() {
  TimedResettableHandler::WhenStarted();
  LocalNotificationManager::SuggestedNotificationScheduleTimeAction() +=
      {this, &TimedFreeRotationHandler::ScheduleReminder};
  LocalNotificationManager::SuggestedNotificationCancelTimeAction() += {this, [] { CancelReminder(); }};
}

const Castle::CastleReward& TimedFreeRotationHandler::Reward() {
  // The modulo matters when the list has become shorter than it was: a saved index of 4 with three
  // rewards gives 4 % 3 = 1, the second.
  return validRewards.at(saveRewardId->Value() % validRewards.size());
}

void TimedFreeRotationHandler::Claim() {
  if (Claimed()) return;
  // Set before the reward is handed over, so that a Claim made from within that call returns at
  // once.
  saveClaimed->SetValue(true);
  ++*giftsThisRun;
  Castle::CastleRewardManager::Instance()->Reward(Reward(), {"daily_gift"});
  // Still the same reward as in the line above, since only a reset moves the index.
  SoldGoods::OpenWonPack({Reward()});
  OnAvailabilityChanged.Raise(false);
  OnClaimFreeGift().Raise();
}

void TimedFreeRotationHandler::OnReset() {
  // With three rewards the index goes 0, 1, 2 and then (2 + 1) % 3 = 0. Index and flag are both
  // written before the events, so listeners see the new period.
  saveRewardId->SetValue((saveRewardId->Value() + 1) % static_cast<int>(validRewards.size()));
  saveClaimed->SetValue(false);
  OnAvailabilityChanged.Raise(true);
  OnRewardChanged.Raise(Reward());
}

void TimedFreeRotationHandler::WhenFocusChanged(bool hasFocus) {
  // Focus may change before the notifications are set up, and then there is nothing to schedule or
  // cancel.
  if (!LocalNotificationManager::IsInitialized()) return;
  hasFocus ? CancelReminder() : ScheduleReminder();
}

void TimedFreeRotationHandler::ScheduleReminder() const {
  // Due when the current period ends, whether or not its gift was claimed.
  LocalNotificationManager::ScheduleNotification(kReminder, "StoreReset", /*cancelOnAppFocus=*/true, TimeRemaining());
}

void TimedFreeRotationHandler::Describe(engine::TypeOf<TimedFreeRotationHandler>& type) {
  using Self = TimedFreeRotationHandler;
  using Zorv::Save::ManagedSaveValueAttribute;
  type.Base<TimedResettableHandler>()
      .Field("validRewards", &Self::validRewards)
      .Field("saveRewardId", &Self::saveRewardId, ManagedSaveValueAttribute("Daily Reward ID", true))
      .Field("saveClaimed", &Self::saveClaimed, ManagedSaveValueAttribute("Daily Reward Claimed", true));
}
static const engine::Registered<TimedFreeRotationHandler> registered;

}  // namespace Gameplay::Offers

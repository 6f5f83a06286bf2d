/*
 * Drives the shared reward ladder with the checklist's task points and keeps others told of what
 * would be owed if the event ended now. Initialise hooks it to the wallet, the point counter, the
 * tasks and the event manager. Landed amounts go through HandleUpdateAmount into the base's
 * progress, while TotalProgress, which also counts ready tasks, serves only that tally and the
 * final marking of rungs.
 */
#include "game/events/checklist/checklist_event_reward_ladder_controller.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/economy/place/stage_manager.h"
#include "game/events/checklist/checklist_event_currency_wallet.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_task_manager.h"
#include "game/events/checklist/post_checklist_event_rewards.h"
#include "game/events/checklist/task_point_counter.h"
#include "game/events/ladder/ladder_reminder.h"
#include "game/sats/wallet/satoshi_source_type.h"

namespace Gameplay::Events::ChecklistEvent {

using Ladder = ChecklistEventRewardLadderController;
using enum ChecklistEventCurrencyType;

constexpr LadderReminder kReminder{"checklist_remind", "ChecklistCollectRemind"};

// Gives "MiniEvent-checklist_event", which ends the save key of the claimed rungs; another string
// would lose sight of claims already saved.
std::string Ladder::SaveValueVariant() const { return engine::EnumName(EventType()) + "-checklist_event"; }

Game::Vuz::SatoshiSourceType Ladder::SatSourceType() const { return Game::Vuz::SatoshiSourceType::EventMedium; }

// Hooked at startup and static, so a reminder can be cancelled while no ladder exists.
void Ladder::PreSceneInitialise() { ChecklistEventManager::OnClearNotifications() += &Ladder::ClearNotifications; }
static const engine::StartupHook hook(&Ladder::PreSceneInitialise);

void Ladder::Initialise() {
  ReadBalance();
  ChecklistEventCurrencyWallet::OnCurrencyInitialised() += {this, &Ladder::HandleCurrencyChange};
  ChecklistEventTaskPointDisplayEffect::OnUpdateAmount() += {this, &Ladder::HandleUpdateAmount};
  // Points that were in the air when their scene ended have arrived.
  Stages::StageManager::OnStageSceneLoaded() += {this, &Ladder::ReadBalance};
  // The subscription on the next line hears only later resets, so one that is already flagged is
  // asked for here.
  if (ChecklistEventManager::FlagForReset()) ClearData();
  ChecklistEventManager::OnEventDataReset() += {this, [this] { ClearData(); }};
  ChecklistEventManager::OnSetWeekIndex() += {this, &Ladder::UpdateWeek};
  ChecklistEventTaskManager::OnSetAnyTaskReady() += {this, &Ladder::UpdateCachedRewards};
  OnSetAnyRewardsReady() += {this, &Ladder::UpdateRewardsReady};
  PostChecklistEventRewardHandler::OnFlushCache() += {this, &Ladder::OnPostEventCacheFlush};
  ChecklistEventManager::OnCompileEventNotifications() += {this, &Ladder::CompileNotifications};
}

// Only now does the base look for what is ready.
void Ladder::WhenStarted() {
  BaseEventRewardLadderController::WhenStarted();
  ReadBalance();
}

double Ladder::TotalProgress() const {
  // With 10 points held and a ready task worth 20 this gives 30, while the ladder's own progress
  // may still stand at 10.
  return ChecklistEventCurrencyManager::GetCurrentCurrency(TaskPoint) +
         ChecklistEventTaskManager::TotalUnclaimedTaskPoints();
}

void Ladder::ReadBalance() { HandleUpdateAmount(ChecklistEventCurrencyManager::GetCurrentCurrency(TaskPoint)); }

void Ladder::HandleCurrencyChange(ChecklistEventCurrencyType currency, double amount) {
  if (currency == TaskPoint) HandleUpdateAmount(amount);
}

void Ladder::UpdateRewardsReady(Data::DataEventType eventType, bool) {
  if (eventType == EventType()) UpdateCachedRewards();
}

// By another week's tables it would owe what nobody has earned. What was told last still holds.
void Ladder::UpdateCachedRewards() {
  if (!ChecklistEventManager::HasItsOwnTables()) return;
  RemainingRewards remaining = CompileAllRemainingRewards(static_cast<float>(TotalProgress()));
  // Task points are already in the progress given above, where they open rungs; listed here as
  // well, they would be owed twice.
  std::ranges::copy_if(
      ChecklistEventTaskManager::UnclaimedRewards(), std::back_inserter(remaining.free),
      [](const auto& reward) { return reward.RewardType() != Castle::CastleRewardType::reward_taskpoints; });
  OnSetAllAvailableUnclaimedRewards().Raise(remaining.free, remaining.premium);
}

// Some prizes are another each week.
void Ladder::UpdateWeek(int week) {
  // The exchange stores the new week and hands back the old, so the same week told twice applies
  // nothing. Week 0 equals the starting value and applies nothing here either.
  if (std::exchange(shownWeek, week) != week) ApplyOverrides();
}

void Ladder::OnPostEventCacheFlush() {
  // The sum doesn't depend on whether the tasks flush before this handler or after: 10 held and 20
  // unclaimed become 30 held and none unclaimed.
  MarkAllClaimedRewards(static_cast<float>(TotalProgress()));
  UpdateCachedRewards();
}

void Ladder::CompileNotifications(engine::TimeSpan timeToEnd) {
  if (AnyRewardsReady()) kReminder.Schedule(timeToEnd);
}

void Ladder::ClearNotifications() { kReminder.Cancel(); }

void Ladder::Describe(engine::TypeOf<Ladder>& type) { type.Base<BaseEventRewardLadderController>(); }
static const engine::Registered<Ladder> registered;

}  // namespace Gameplay::Events::ChecklistEvent

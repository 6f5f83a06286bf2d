// What counts for the tasks of the mine, its currencies and the time that is played. A listener of another feature lies
// there.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/economy/wallet/piggy_bank_popup.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/rewards/tasks/simple_task_progress_trigger.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using namespace Gameplay;
using namespace Gameplay::Economy;
using namespace Gameplay::Stages;
using Zorv::TaskSystem::TaskProgressListenerFor;
using Icon = std::shared_ptr<engine::Sprite>;

// The mine.

struct TaskProgressListenerX2SpeedAdWatched : TaskProgressListenerFor<TaskTypeId::x2speedad_watched> {
  // The lambda holds a bare pointer to this listener, so the listener must live as long as the
  // event can call it. TaskManager's lookup owns it once it is initialised. The same goes for the
  // other listeners here.
  void Initialise() override {
    TimedBoostHandler::OnActivateBoost() += [this](const std::string& boostId) {
      if (boostId == "AdBoost") IncrementProgress();
    };
  }
};
static const engine::Registered<TaskProgressListenerX2SpeedAdWatched> x2SpeedAdWatched;

struct TaskProgressListenerUpgradeGlobal : TaskProgressListenerFor<TaskTypeId::upgrade_global> {
  void Initialise() override {
    // The event carries an index, but a task names its unlock by global id, so the index is
    // translated before it becomes the AdditionalId that TaskHandler compares. GetVariantIcon
    // takes that same kind of id.
    UnlockManager::UnlockAdded() +=
        [this](int index) { IncrementProgress(CurrentLevelPropertiesAccessor::GetUnlockGlobalId(index)); };
  }
  Icon GetVariantIcon(const std::string& id) const override { return UnlockManager::GetIcon(id); }
};
static const engine::Registered<TaskProgressListenerUpgradeGlobal> upgradeGlobal;

struct TaskProgressListenerUpgradeStation : TaskProgressListenerFor<TaskTypeId::upgrade_station> {
  // An upgrade counts once however many levels it adds: three levels bought in one go move the
  // task by 1.
  void Initialise() override { Count(UpgradeManager::PostProductUpgraded()); }
};
static const engine::Registered<TaskProgressListenerUpgradeStation> upgradeStation;

struct TaskProgressListenerReachFloor : TaskProgressListenerFor<TaskTypeId::reach_floorx> {
  void Initialise() override {
    // Sends the place reached, not a step, so stages finished before the task began count as well.
    // A task that starts after stage 1 and sees nine more completed ends at 10.
    StageManager::OnStageComplete() += [this] { SetProgress(StageManager::OverallStageIndex()); };
  }
};
static const engine::Registered<TaskProgressListenerReachFloor> reachFloor;

struct TaskProgressListenerReachMine : TaskProgressListenerFor<TaskTypeId::reach_minex> {
  void Initialise() override {
    // CurrentMine counts from 0, hence the 1 added. It has already moved on when the event comes:
    // the first stage sends 1, and the tenth, which completes the first mine, sends 2.
    StageManager::OnStageComplete() += [this] { SetProgress(StageManager::CurrentMine() + 1); };
  }
};
static const engine::Registered<TaskProgressListenerReachMine> reachMine;

struct TaskProgressListenerCompleteFloors : TaskProgressListenerFor<TaskTypeId::complete_floors> {
  // Unlike reach_floorx, this counts only what is completed while the task tracks: nine stages
  // after the first give 9 here and 10 there.
  void Initialise() override { Count(StageManager::OnStageComplete()); }
};
static const engine::Registered<TaskProgressListenerCompleteFloors> completeFloors;

struct TaskProgressListenerCompleteMines : TaskProgressListenerFor<TaskTypeId::complete_mines> {
  void Initialise() override { Count(StageManager::OnMineComplete()); }
};
static const engine::Registered<TaskProgressListenerCompleteMines> completeMines;

// Gems.

struct TaskProgressListenerSpendHC : TaskProgressListenerFor<TaskTypeId::spend_hc> {
  void Initialise() override {
    // Adds the amount removed rather than one step for each removal, so spending 30 gems moves the
    // task by 30.
    CurrencyWallet::Gems().OnRemovedCurrency() += [this](double amount) { AddProgress(amount); };
  }
};
static const engine::Registered<TaskProgressListenerSpendHC> spendHC;

struct TaskProgressListenerHcSpendOfflineIncome : TaskProgressListenerFor<TaskTypeId::hcspend_action_offlineincome> {
  void Initialise() override {
    // The trigger is one static event shared by all task ids, so the listener must pick out its
    // own.
    SimpleTaskProgressTrigger::TaskProgressTriggered() += [this](const std::string& taskId) {
      if (taskId == TaskId()) IncrementProgress();
    };
  }
};
static const engine::Registered<TaskProgressListenerHcSpendOfflineIncome> hcSpendOfflineIncome;

struct TaskProgressListenerOpenPiggyBankMenu : TaskProgressListenerFor<TaskTypeId::open_piggybank_menu> {
  void Initialise() override { Count(PiggyBankPopup::OnOpenedPopup()); }
};
static const engine::Registered<TaskProgressListenerOpenPiggyBankMenu> openPiggyBankMenu;

struct TaskProgressListenerWatchPiggyBankAd : TaskProgressListenerFor<TaskTypeId::watch_piggybank_ad> {
  void Initialise() override { Count(PiggyBankHandler::OnAdFill()); }
};
static const engine::Registered<TaskProgressListenerWatchPiggyBankAd> watchPiggyBankAd;

// Whoever has a task has logged in.
struct TaskProgressListenerLogin : TaskProgressListenerFor<TaskTypeId::login> {
  void Initialise() override {}
  // Reaches each login task that is subscribed, not just the one that is starting. Set keeps the
  // others at 1, where an increment would add to them again.
  void OnTrackingStarted() override { SetProgress(1); }
};
static const engine::Registered<TaskProgressListenerLogin> login;

struct TaskProgressListenerPlaytimeMinutes : TaskProgressListenerFor<TaskTypeId::playtime_minutes> {
  static constexpr float UpdateInterval = 60;

  // The interval runs from the start of the game, not of a task: a task that begins at 50 gets its
  // first step at 60.
  void Initialise() override {
    Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += [this] {
      // The next step is due 60 after the update that gave the last one. If that update came at
      // 61, the next is due at 121. A single update after a long gap gives one step, not one for
      // each minute missed.
      if (engine::Time::UnscaledNow() < lastUpdateTime + UpdateInterval) return;
      IncrementProgress();
      lastUpdateTime = engine::Time::UnscaledNow();
    };
  }

  float lastUpdateTime = 0;
};
static const engine::Registered<TaskProgressListenerPlaytimeMinutes> playtimeMinutes;

}  // namespace Game::Tasks

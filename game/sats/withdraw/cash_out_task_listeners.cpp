// What counts for the tasks of cashing out.
#include "engine/types/describe.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "game/sats/wallet/vuz_manager.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using Zorv::TaskSystem::TaskProgressListenerFor;

// Hands the withdrawal event itself to the base's Count and adds no handler of its own, so the
// sats the event carries are not read here.
struct TaskProgressListenerCashoutAction : TaskProgressListenerFor<TaskTypeId::cashout_action> {
  void Initialise() override { Count(Vuz::VuzManager::WithdrawSuccessAction()); }
};
static const engine::Registered<TaskProgressListenerCashoutAction> cashoutAction;

struct TaskProgressListenerCashoutAmount : TaskProgressListenerFor<TaskTypeId::cashout_amount> {
  void Initialise() override {
    // Progress grows by the sats of the withdrawal: one of 500 adds 500. The handler holds a bare
    // this and is not removed here, so the listener has to live as long as the event.
    Vuz::VuzManager::WithdrawSuccessAction() += [this](int sats) { AddProgress(sats); };
  }
};
static const engine::Registered<TaskProgressListenerCashoutAmount> cashoutAmount;

}  // namespace Game::Tasks

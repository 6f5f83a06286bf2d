// Reports a player's withdrawals.
#include "engine/loop/hooks.h"
#include "game/attribution/partners/milestones.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::Analytics {
namespace {

// Runs for each withdrawal that raises the wallet's success action, with the sats withdrawn, which
// the report leaves out. No count is kept here.
void OnWithdrawSuccess(int /*sats*/) { Milestones::Report("VUZReferral", "FirstBitcoinWithdrawal"); }

const engine::StartupHook hook([] { Vuz::VuzManager::WithdrawSuccessAction() += &OnWithdrawSuccess; });

}  // namespace
}  // namespace Game::Analytics

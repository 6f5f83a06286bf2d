/*
 * Saves that a withdrawal has succeeded, and raises CompletedFirstWithdrawal when that first
 * becomes true. A startup hook subscribes to the wallet's success action, so no scene component is
 * needed.
 */
#include "game/sats/bonus/has_withdrawn_listener.h"

#include "engine/loop/hooks.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"

namespace Game::GoldenKPI {
namespace {

using namespace Zorv::Save;

StaticSaved<HasWithdrawnListener, SaveValueBool> hasCompletedFirstWithdrawal("HasCompletedFirstWithdrawal");

}  // namespace

void HasWithdrawnListener::Initialize() { Vuz::VuzManager::WithdrawSuccessAction() += &OnWithdrawSuccess; }
static const engine::StartupHook hook(&HasWithdrawnListener::Initialize);

bool HasWithdrawnListener::HasCompletedFirstWithdrawal() { return hasCompletedFirstWithdrawal->Value(); }

void HasWithdrawnListener::OnWithdrawSuccess() {
  if (HasCompletedFirstWithdrawal()) return;
  // Set before raising, because handlers such as ApplyBuffIfEarned read it back.
  hasCompletedFirstWithdrawal->SetValue(true);
  CompletedFirstWithdrawal().Raise();
}

}  // namespace Game::GoldenKPI

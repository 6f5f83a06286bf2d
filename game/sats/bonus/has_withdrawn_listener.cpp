#include "game/sats/bonus/has_withdrawn_listener.h"

#include "game/save/saved.h"

namespace Game::GoldenKPI {
namespace {

using namespace Zorv::Save;

StaticSaved<HasWithdrawnListener, SaveValueBool> hasCompletedFirstWithdrawal("HasCompletedFirstWithdrawal");

}  // namespace

bool HasWithdrawnListener::HasCompletedFirstWithdrawal() { return hasCompletedFirstWithdrawal->Value(); }

void HasWithdrawnListener::OnWithdrawSuccess() {
  if (HasCompletedFirstWithdrawal()) return;
  hasCompletedFirstWithdrawal->SetValue(true);
  CompletedFirstWithdrawal().Raise();
}

}  // namespace Game::GoldenKPI

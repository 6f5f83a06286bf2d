#include "game/sats/bonus/has_withdrawn_listener.h"

#include "game/save/saved.h"

namespace Game::GoldenKPI {

struct HasWithdrawnListener::State {
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> hasCompletedFirstWithdrawal;
  engine::Event<> completedFirstWithdrawal;
};
constinit engine::Static<HasWithdrawnListener::State> HasWithdrawnListener::state;

engine::Event<>& HasWithdrawnListener::CompletedFirstWithdrawal() { return state->completedFirstWithdrawal; }

bool HasWithdrawnListener::HasCompletedFirstWithdrawal() { return state->hasCompletedFirstWithdrawal->Value(); }

void HasWithdrawnListener::OnWithdrawSuccess() {
  if (HasCompletedFirstWithdrawal()) return;
  state->hasCompletedFirstWithdrawal->SetValue(true);
  CompletedFirstWithdrawal().Raise();
}

void HasWithdrawnListener::Describe(engine::TypeOf<HasWithdrawnListener>& type) {
  type.StaticField("hasCompletedFirstWithdrawal", state, &State::hasCompletedFirstWithdrawal,
                   Zorv::Save::ManagedSaveValueAttribute("HasCompletedFirstWithdrawal"));
}
static const engine::Registered<HasWithdrawnListener> registered;

}  // namespace Game::GoldenKPI

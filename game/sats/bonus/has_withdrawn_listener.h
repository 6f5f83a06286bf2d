// Remembers that the player has withdrawn sats.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/types/type_of.h"

namespace Game::GoldenKPI {

// The wallet has no withdrawals to tell it of yet.
class HasWithdrawnListener {
 public:
  static bool HasCompletedFirstWithdrawal();
  static void OnWithdrawSuccess();

  // Once ever.
  static engine::Event<>& CompletedFirstWithdrawal();

  static void Describe(engine::TypeOf<HasWithdrawnListener>& type);

 private:
  struct State;
  static engine::Static<State> state;
};

}  // namespace Game::GoldenKPI

// The toaster that invites the player to withdraw.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/scene/component.h"

namespace Game::GoldenKPI {

// It never shows yet.
class WithdrawPromptToasterHandler : public engine::Component {
 public:
  // When the player hides it.
  static engine::Event<>& HidePromptToasterAction() { return state->hidePromptToasterAction; }

 private:
  struct State {
    engine::Event<> hidePromptToasterAction;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Game::GoldenKPI

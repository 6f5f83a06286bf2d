// The toaster that invites the player to withdraw.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::GoldenKPI {

// TODO(sats): it never shows.
class WithdrawPromptToasterHandler : public engine::Component {
 public:
  // When the player hides it.
  static inline engine::StaticEvent<> HidePromptToasterAction;
};

}  // namespace Game::GoldenKPI

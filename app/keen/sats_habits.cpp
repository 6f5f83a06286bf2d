// The keen player leaves its sats in the game, and sends the toaster away before that covers anything.
#include "app/keen/habit.h"
#include "game/sats/bonus/withdraw_prompt_toaster_handler.h"

namespace app::Keen {
namespace {

bool HideToaster() {
  return std::ranges::any_of(Every<Game::GoldenKPI::WithdrawPromptToasterHandler>(),
                             [](const auto* toaster) { return Tap(toaster->Owner(), "HideToaster"); });
}

const Habit hideToaster(Rank::Pickup, &HideToaster);

}  // namespace
}  // namespace app::Keen

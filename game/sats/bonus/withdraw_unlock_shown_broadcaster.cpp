/*
 * Registers SendWithdrawalUnlockShown by name, so that a scene can call it and so raise the static
 * WithdrawUnlockShown event for whoever has subscribed.
 */
#include "game/sats/bonus/withdraw_unlock_shown_broadcaster.h"

#include "engine/types/describe.h"

namespace Game::GoldenKPI {

void WithdrawUnlockShownBroadcaster::Describe(engine::TypeOf<WithdrawUnlockShownBroadcaster>& type) {
  type.Base<engine::Component>().Operation("SendWithdrawalUnlockShown",
                                           &WithdrawUnlockShownBroadcaster::SendWithdrawalUnlockShown);
}
static const engine::Registered<WithdrawUnlockShownBroadcaster> registered;

}  // namespace Game::GoldenKPI

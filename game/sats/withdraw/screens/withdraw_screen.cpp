#include "game/sats/withdraw/screens/withdraw_screen.h"

#include "engine/types/describe.h"

namespace Game::UI {

void WithdrawScreen::Describe(engine::TypeOf<WithdrawScreen>& type) { type.Base<UiScreen>(); }
static const engine::Registered<WithdrawScreen> withdrawScreen;

}  // namespace Game::UI

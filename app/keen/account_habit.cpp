// Of two mines, the keen player keeps the one that was played for longer.
#include "app/keen/habit.h"
#include "engine/platform/system_overlay.h"
#include "game/accounts/auth/multiple_accounts_controller.h"

namespace app::Keen {
namespace {

using Zorv::Authentication::MultipleAccountsController;

// The comparison is strict, so play times of 300 and 300 give GamesAccount. The recoverable state
// is reached through a pointer: ask this while one of the two account popups is in front, as
// ChooseAccount does.
const char* CardOfLongerMine() {
  const auto& accounts = MultipleAccountsController::CurrentAuthMultipleAccountsInfoDetailed();
  const bool isOnDevice = accounts.PrimaryCloudSaveState.playTime > accounts.RecoverableCloudSaveState->playTime;
  return isOnDevice ? "DeviceAccount" : "GamesAccount";
}

bool ChooseAccount() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  // A phone dialog on top is left to the Arrival rank.
  if (!screen || engine::SystemOverlay::Current()) return false;
  const engine::Object& popup = screen->Owner();
  if (popup.Name() == "AccountChoice") {
    // A popup in motion gets no tap, but the ranks below are still held back.
    if (!screen->IsTransitioning()) Tap(*popup.FindBelow(CardOfLongerMine()), "Keep");
    return true;
  }
  if (popup.Name() != "AccountConfirmation") return false;
  // Nothing is remembered from the first popup; the card is worked out anew.
  if (!screen->IsTransitioning() && Tap(popup, "ConfirmAccount")) Note(std::string("keeps ") + CardOfLongerMine());
  return true;
}

const Habit chooseAccount(Rank::Account, &ChooseAccount);

}  // namespace
}  // namespace app::Keen

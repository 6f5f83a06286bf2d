#include "game/sats/vuz/vuz_login_first_time_withdraw_check.h"

#include "engine/ui/button.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/services/post_offline_earnings_display_request_handler.h"
#include "game/ui/services/ui_focus_handler.h"

namespace Game::Vuz {
namespace {

using namespace Zorv::Save;
using VUZZorv::VUZZorvAuthLogin;

StaticSaved<VUZLoginFirstTimeWithdrawCheck, SaveValueBool> hasPromptedTappedSats("HasPromptedTappedSats");
StaticSaved<VUZLoginFirstTimeWithdrawCheck, SaveValueBool> hasPromptedTappedSatsPopup("HasPromptedTappedSatsPopup");

}  // namespace

class RedeemCoinPopup : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<RedeemCoinPopup>& type) { type.Base<UiScreen>(); }
};
static const engine::Registered<RedeemCoinPopup> registeredPopup;

void VUZLoginFirstTimeWithdrawCheck::WhenStarted() {
  ShouldCheckSatsCount();
  VUZZorvAuthLogin::NewLoginAction() += {this, &VUZLoginFirstTimeWithdrawCheck::ShouldCheckSatsCount};
}

void VUZLoginFirstTimeWithdrawCheck::ShouldCheckSatsCount() { shouldCheckSatsCount = !VUZZorvAuthLogin::IsLoggedIn(); }

void VUZLoginFirstTimeWithdrawCheck::EachFrame() {
  if (!shouldCheckSatsCount) {
    SetEnabled(false);
    return Owner().SetActive(false);
  }
  if (!IsPopupDue() || std::exchange(isWaiting, true)) return;
  Gameplay::Economy::PostOfflineEarningsDisplayRequestHandler::RequestDisplayPostOfflineEarnings(
      {this, &VUZLoginFirstTimeWithdrawCheck::ShowPopup}, UI::Weight::Offer);
}

void VUZLoginFirstTimeWithdrawCheck::ShowPopup() {
  isWaiting = false;
  if (!shouldCheckSatsCount || !IsPopupDue()) return;
  hasPromptedTappedSatsPopup->SetValue(true);
  redeempopupScreen->Display();
}

// Whoever is barred from sats isn't invited to redeem those of earlier days.
bool VUZLoginFirstTimeWithdrawCheck::IsPopupDue() const {
  return !hasPromptedTappedSatsPopup->Value() && VuzManager::Satoshis() >= satsForPopup.Value() &&
         VuzManager::CanEarnSats() && Zorv::UI::UiScreenManager::AmountOfScreensOpen() == 0 &&
         UI::UIFocusHandler::IsScreenClear();
}

void VUZLoginFirstTimeWithdrawCheck::ConditionMetCheckVUZEnabledAndLoginStatus() {
  if (VuzManager::CanEarnSats() && !VUZZorvAuthLogin::IsLoggedIn() && !hasPromptedTappedSats->Value())
    SetHandToTapping();
}

void VUZLoginFirstTimeWithdrawCheck::SetHandToTapping() {
  followTransform->SetFollowTarget(satsObjectToPointTo);
  followTransform->Owner().SetActive(true);
  hasPromptedTappedSats->SetValue(true);
  if (auto* button = satsObjectToPointTo->Get<engine::Button>()) {
    button->OnClick() += {this, [this] { followTransform->Owner().SetActive(false); }};
  }
}

void VUZLoginFirstTimeWithdrawCheck::Describe(engine::TypeOf<VUZLoginFirstTimeWithdrawCheck>& type) {
  using Self = VUZLoginFirstTimeWithdrawCheck;
  type.Base<engine::Component>()
      .Field("followTransform", &Self::followTransform)
      .Field("satsObjectToPointTo", &Self::satsObjectToPointTo)
      .Field("satsForPopup", &Self::satsForPopup)
      .Field("redeempopupScreen", &Self::redeempopupScreen)
      .Operation("ShouldCheckSatsCount", &Self::ShouldCheckSatsCount)
      .Operation("ConditionMetCheckVUZEnabledAndLoginStatus", &Self::ConditionMetCheckVUZEnabledAndLoginStatus);
}
static const engine::Registered<VUZLoginFirstTimeWithdrawCheck> registered;

}  // namespace Game::Vuz

// Leads a player who has sats and no VUZ login to the cash-out screen: once with a hand, and once with a popup.
#include "engine/scene/component.h"
#include "engine/ui/button.h"
#include "game/data/remote_config/remote_values.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/services/ui_focus_handler.h"

namespace Game::Vuz {

// Declared ahead of its definition because the saved values below take the class as a template
// argument.
class VUZLoginFirstTimeWithdrawCheck;

namespace {

using namespace Zorv::Save;
using VUZZorv::VUZZorvAuthLogin;

// NoteHandSeen sets this, not the code that shows the hand, so the hand can come back until that
// operation has been called. The quoted names are the keys in the save: under a new key the old
// answer isn't found, and the prompt would be given again.
StaticSaved<VUZLoginFirstTimeWithdrawCheck, SaveValueBool> hasPromptedTappedSats("HasPromptedTappedSats");
StaticSaved<VUZLoginFirstTimeWithdrawCheck, SaveValueBool> hasPromptedTappedSatsPopup("HasPromptedTappedSatsPopup");

}  // namespace

// Adds nothing to UiScreen but a registered type of its own.
class RedeemCoinPopup : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<RedeemCoinPopup>& type) { type.Base<UiScreen>(); }
};
static const engine::Registered<RedeemCoinPopup> registeredPopup;

class VUZLoginFirstTimeWithdrawCheck : public engine::Component {
 public:
  // For a player who is logged in by now, the object switches itself off.
  void ShouldCheckSatsCount() { shouldCheckSatsCount = !VUZZorvAuthLogin::IsLoggedIn(); }
  // For the event of a condition.
  void ConditionMetCheckVUZEnabledAndLoginStatus() {
    // CanEarnSats comes first, so a player barred from sats sees no hand, whatever the login or
    // the saved flag says.
    if (VuzManager::CanEarnSats() && !VUZZorvAuthLogin::IsLoggedIn() && !hasPromptedTappedSats->Value())
      SetHandToTapping();
  }
  void NoteHandSeen() { hasPromptedTappedSats->SetValue(true); }

  static void Describe(engine::TypeOf<VUZLoginFirstTimeWithdrawCheck>& type) {
    using Self = VUZLoginFirstTimeWithdrawCheck;
    type.Base<engine::Component>()
        .Field("followTransform", &Self::followTransform)
        .Field("satsObjectToPointTo", &Self::satsObjectToPointTo)
        .Field("satsForPopup", &Self::satsForPopup)
        .Field("redeempopupScreen", &Self::redeempopupScreen)
        .Operation("ShouldCheckSatsCount", &Self::ShouldCheckSatsCount)
        .Operation("NoteHandSeen", &Self::NoteHandSeen)
        .Operation("ConditionMetCheckVUZEnabledAndLoginStatus", &Self::ConditionMetCheckVUZEnabledAndLoginStatus);
  }

 private:
  void WhenStarted() override {
    ShouldCheckSatsCount();
    // The event comes only from a login that found nobody logged in. It just clears the flag;
    // EachFrame then switches the object off.
    VUZZorvAuthLogin::NewLoginAction() += {this, &VUZLoginFirstTimeWithdrawCheck::ShouldCheckSatsCount};
  }
  void EachFrame() override {
    if (!shouldCheckSatsCount) {
      SetEnabled(false);
      return Owner().SetActive(false);
    }
    // The order matters: isWaiting is set only once the popup is due, and std::exchange returns
    // its former value. The first due frame gets false and asks for a turn; later frames get true
    // and stop here, so one request is pending at a time.
    if (!IsPopupDue() || std::exchange(isWaiting, true)) return;
    UI::DialogTurns::Ask({this, &VUZLoginFirstTimeWithdrawCheck::ShowPopup}, UI::Weight::Offer);
  }

  void SetHandToTapping() {
    followTransform->SetFollowTarget(satsObjectToPointTo);
    followTransform->Owner().SetActive(true);
    // The object pointed to may have no button. The hand is shown all the same, but then no click
    // hides it.
    if (auto* button = satsObjectToPointTo->Get<engine::Button>()) {
      button->OnClick() += {this, [this] { followTransform->Owner().SetActive(false); }};
    }
  }
  // Whoever is barred from sats isn't invited to redeem those of earlier days.
  bool IsPopupDue() const {
    // The amount itself counts: with satsForPopup at 100, a balance of 99 isn't enough and 100 is.
    // Once the popup has been given, the saved flag ends the test before anything else is asked.
    return !hasPromptedTappedSatsPopup->Value() && VuzManager::Satoshis() >= satsForPopup.Value() &&
           VuzManager::CanEarnSats() && Zorv::UI::UiScreenManager::AmountOfScreensOpen() == 0 &&
           UI::UIFocusHandler::IsScreenClear();
  }
  // The turn may come long after the request, so a login, an opened screen or a changed balance is
  // checked again. As isWaiting is cleared first, a turn that is passed up lets EachFrame ask anew
  // when the popup is next due.
  void ShowPopup() {
    isWaiting = false;
    if (!shouldCheckSatsCount || !IsPopupDue()) return;
    // Saved before the popup is displayed, so EachFrame finds it no longer due.
    hasPromptedTappedSatsPopup->SetValue(true);
    redeempopupScreen->Display();
  }

  engine::Ref<Zorv::General::FollowTransform> followTransform;
  engine::Ref<engine::Object> satsObjectToPointTo;
  Zorv::RemoteConfig::RemoteInt satsForPopup;
  engine::Ref<Zorv::UI::OnDemand> redeempopupScreen;

  bool shouldCheckSatsCount = false;
  bool isWaiting = false;
};
static const engine::Registered<VUZLoginFirstTimeWithdrawCheck> registered;

}  // namespace Game::Vuz

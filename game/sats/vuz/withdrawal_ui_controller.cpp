// Panels that show who is logged in to VUZ, with buttons to log in, to log out and to check the permission to withdraw.
#include "engine/json/plain_record.h"
#include "engine/scene/scene_event.h"
#include "engine/types/enums.h"
#include "engine/ui/label.h"
#include "game/sats/vuz/vuz_auth_withdrawal_manager.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"

namespace VUZZorv {

// Raises one of two scene events, depending on whether somebody is logged in to VUZ, and then
// passes on the gamer tag. RefreshDisplay does this once at the start, again when the login's
// static actions report a login or a logout, and as the callback of the three button handlers.
// ShowGamerTag is virtual, so the developers' panel below writes the tag to a label instead of
// raising the event. That panel also follows the withdrawal manager's state and its verification
// answers.
class WithdrawalUiController : public engine::Component {
 public:
  void OnLoginPressed() {
    // The same callback is given twice. It takes no result: RefreshDisplay asks IsLoggedIn afresh,
    // so it suits either outcome.
    VUZZorvAuthLogin::Instance()->Login(/*displayLoadingScreen=*/true, Refresher(), Refresher(),
                                        /*allowExternalLogin=*/true);
  }
  void LogoutPressed() { VUZZorvAuthLogin::Instance()->Logout(Refresher(), {}); }
  void OnCanWithdrawPressed() { VUZAuthWithdrawalManager::Instance()->RequestCanWithdraw(Refresher()); }

  static void Describe(engine::TypeOf<WithdrawalUiController>& type) {
    using Self = WithdrawalUiController;
    // Scenes refer to fields and operations by these strings, so a changed string no longer
    // matches the scenes that use it.
    type.Base<engine::Component>()
        .Field("displayNotLoggedInEvent", &Self::displayNotLoggedInEvent)
        .Field("displayLoggedInEvent", &Self::displayLoggedInEvent)
        .Field("setGamerTagEvent", &Self::setGamerTagEvent)
        .Operation("OnLoginPressed", &Self::OnLoginPressed)
        .Operation("LogoutPressed", &Self::LogoutPressed)
        .Operation("OnCanWithdrawPressed", &Self::OnCanWithdrawPressed);
  }

 protected:
  // A login or a logout may also come from another panel, or from a withdrawal.
  void WhenStarted() override {
    // Draws the present state without waiting for a login or a logout to be reported.
    RefreshDisplay();
    VUZZorvAuthLogin::AuthCompleteAction() += Refresher();
    VUZZorvAuthLogin::LogoutCompleteAction() += Refresher();
  }

  virtual void ShowGamerTag(const std::string& gamerTag) { setGamerTagEvent.Raise(gamerTag); }

 private:
  engine::Action<> Refresher() { return {this, &WithdrawalUiController::RefreshDisplay}; }

  void RefreshDisplay() {
    (VUZZorvAuthLogin::IsLoggedIn() ? displayLoggedInEvent : displayNotLoggedInEvent).Raise();
    // Called whether or not somebody is logged in, so an override has to cope with an empty tag.
    ShowGamerTag(VUZZorvAuthLogin::GamerTag());
  }

  engine::SceneEvent<> displayNotLoggedInEvent;
  engine::SceneEvent<> displayLoggedInEvent;
  engine::SceneEvent<std::string> setGamerTagEvent;
};
static const engine::Registered<WithdrawalUiController> registered;

namespace Example {

// For developers: it also shows what the latest check found.
class ExampleWithdrawalUiController : public WithdrawalUiController {
 public:
  static void Describe(engine::TypeOf<ExampleWithdrawalUiController>& type) {
    using Self = ExampleWithdrawalUiController;
    type.Base<WithdrawalUiController>()
        .Field("authStateText", &Self::authStateText)
        .Field("verificationText", &Self::verificationText)
        .Field("gamerTagText", &Self::gamerTagText);
  }

 private:
  void WhenStarted() override {
    // The base draws the panel and subscribes to logins and logouts; without this call neither
    // would happen, as this override replaces the base's.
    WithdrawalUiController::WhenStarted();
    // Shows the state at once rather than at the next update. The verification text has no such
    // first value and waits for an answer.
    ShowState(VUZAuthWithdrawalManager::Instance()->CurrentWithdrawalAuthState());
    VUZAuthWithdrawalManager::AuthStateUpdatedAction() += {this, &ExampleWithdrawalUiController::ShowState};
    VUZAuthWithdrawalManager::GotVerificationRequiredInfoAction() += {this, &ExampleWithdrawalUiController::ShowAnswer};
  }

  void ShowState(WithdrawalAuthState state) const { authStateText->SetText(engine::EnumName(state)); }
  void ShowAnswer(const VerificationRequiredInfo& info) const { verificationText->SetText(engine::ToPlainJson(info)); }
  // Doesn't call the base, so setGamerTagEvent is not raised in this panel.
  void ShowGamerTag(const std::string& gamerTag) override {
    gamerTagText->SetText(gamerTag.empty() ? "null" : gamerTag);
  }

  engine::Ref<engine::Label> authStateText;
  engine::Ref<engine::Label> verificationText;
  engine::Ref<engine::Label> gamerTagText;
};
static const engine::Registered<ExampleWithdrawalUiController> registered;

}  // namespace Example
}  // namespace VUZZorv

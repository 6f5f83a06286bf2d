// Offerwalls know the player by the id of the VUZ account. Whoever has none is led to one.
#include "game/earnhub/identity/user_id_retrieval.h"
#include "game/framework/platform/dialog.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/vuz/vuz_auth_withdrawal_manager.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"
#include "loc_ids/zorv_earn_hub.h"

namespace Game::EarningsHub {

using VUZZorv::VUZAuthWithdrawalManager;
using VUZZorv::VUZZorvAuthLogin;
using Zorv::NativeDialog::Dialog;

using Texts = LocIdsZorvEarnHub;

// Linking goes one of two ways: a player with a user name logs in again, and anyone else is sent
// to the wallet. onAccept means that the player agreed to go on, not that HasUserId() is true by
// then.
class UserIdRetrievalVuzGamerTagId : public Zorv::EarningHub::UserIdRetrieval {
 public:
  void Initialize() override {
    // Logging in and logging out both count as a change of the id. Without these two lines nobody
    // who listens for that change would hear of either.
    VUZZorvAuthLogin::AuthCompleteAction() += {this, &UserIdRetrievalVuzGamerTagId::OnGamerTagStateChange};
    VUZZorvAuthLogin::LogoutCompleteAction() += {this, &UserIdRetrievalVuzGamerTagId::OnGamerTagStateChange};
  }
  bool HasUserId() const override { return !UserId().empty(); }
  std::string UserId() const override { return VUZZorvAuthLogin::GamerTagId(); }
  bool GameplayDependant() const override { return true; }

  void OnUserLinkRequested(const engine::Action<>& onAccept, const engine::Action<>& onReject) override {
    if (VUZZorvAuthLogin::HasUserName()) {
      // Captures copies, since the login may answer after the two referenced callbacks are gone.
      const auto onLogin = [=](const VUZZorv::UserInfo& user) { OnLoggedIn(user, onAccept, onReject); };
      VUZZorvAuthLogin::Instance()->Login(/*displayLoadingScreen=*/true, onLogin, {}, /*allowExternalLogin=*/true);
      return;
    }
    // Accepts as soon as the popup has been requested; an id that comes out of it is heard of
    // through the login event.
    const auto goToWallet = [onAccept] {
      Vuz::VuzManager::Instance()->OpenCashOutPopup(/*forceOpen=*/true);
      onAccept();
    };
    Dialog::OpenDialog(Text(Texts::HubLinkTitle), Text(Texts::HubLinkMessage), Text(Texts::HubLinkContinue), goToWallet,
                       Text(Texts::HubLinkCancel), onReject);
  }

 private:
  static std::string Text(std::string_view id) { return Zorv::Localization::LocalizationManager::GetText(id); }

  void OnGamerTagStateChange() { OnUserIdStateChange(); }

  static void OnLoggedIn(const VUZZorv::UserInfo& user, const engine::Action<>& onAccept,
                         const engine::Action<>& onReject) {
    // A verified account is accepted at once, and the dialog is only a notice without callbacks.
    if (user.IsVerified()) {
      Dialog::OpenDialog(Text(Texts::HubLinkedTitle), Text(Texts::HubLinkedMessage), Text(Texts::HubLinkContinue));
      return onAccept();
    }
    // An unverified account is accepted only if the player chooses to verify it. Cancelling calls
    // onReject instead.
    const auto goToVuz = [onAccept] {
      onAccept();
      VUZAuthWithdrawalManager::Instance()->TakeUserToVerifyWithVuz();
    };
    Dialog::OpenDialog(Text(Texts::HubVerifyTitle), Text(Texts::HubVerifyMessage), Text(Texts::HubVerifyOpen), goToVuz,
                       Text(Texts::HubLinkCancel), onReject);
  }
};
// Lets the class be created from its name, as the settings and the test do; no code refers to it
// directly.
static const engine::Registered<UserIdRetrievalVuzGamerTagId> registered;

}  // namespace Game::EarningsHub

// Offerwalls know the player by the id of the VUZ account. Whoever has none is led to one.
#include "game/earnhub/identity/user_id_retrieval.h"
#include "game/framework/platform/dialog.h"
#include "game/sats/vuz/vuz_auth_withdrawal_manager.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::EarningsHub {

using VUZZorv::VUZAuthWithdrawalManager;
using VUZZorv::VUZZorvAuthLogin;
using Zorv::NativeDialog::Dialog;

constexpr const char* kHowToVerify =
    "\"To enable these reward types, please verify your account in the VUZ app\n"
    "1. Go to Account -> Personal -> Verify\n"
    "2. Complete the verification steps\"";

class UserIdRetrievalVuzGamerTagId : public Zorv::EarningHub::UserIdRetrieval {
 public:
  void Initialize() override {
    VUZZorvAuthLogin::AuthCompleteAction() += {this, &UserIdRetrievalVuzGamerTagId::OnGamerTagStateChange};
    VUZZorvAuthLogin::LogoutCompleteAction() += {this, &UserIdRetrievalVuzGamerTagId::OnGamerTagStateChange};
  }
  bool HasUserId() const override { return !UserId().empty(); }
  // The id is kept after a logout, but offers would go on paying into an account that the player has left.
  std::string UserId() const override { return VUZZorvAuthLogin::IsLoggedIn() ? VUZZorvAuthLogin::GamerTagId() : ""; }
  bool GameplayDependant() const override { return true; }

  void OnUserLinkRequested(const engine::Action<>& onAccept, const engine::Action<>& onReject) override {
    if (VUZZorvAuthLogin::HasUserName()) {
      const auto onLogin = [=](const VUZZorv::UserInfo& user) { OnLoggedIn(user, onAccept, onReject); };
      VUZZorvAuthLogin::Instance()->Login(/*displayLoadingScreen=*/true, onLogin, {}, /*allowExternalLogin=*/true);
      return;
    }
    const auto goToWallet = [onAccept] {
      Vuz::VuzManager::Instance()->OpenCashOutPopup(/*forceOpen=*/true);
      onAccept();
    };
    Dialog::OpenDialog("Link VUZ", "Connect your VUZ wallet to get started!", "Continue", goToWallet, "Cancel",
                       onReject);
  }

 private:
  void OnGamerTagStateChange() { OnUserIdStateChange(); }

  static void OnLoggedIn(const VUZZorv::UserInfo& user, const engine::Action<>& onAccept,
                         const engine::Action<>& onReject) {
    if (user.IsVerified()) {
      Dialog::OpenDialog("Link Complete", "Success! Your wallet is now able to use this feature.", "Continue");
      return onAccept();
    }
    const auto goToVuz = [onAccept] {
      onAccept();
      VUZAuthWithdrawalManager::Instance()->TakeUserToVerifyWithVuz();
    };
    Dialog::OpenDialog("Verification Needed", kHowToVerify, "Open VUZ", goToVuz, "Cancel", onReject);
  }
};
static const engine::Registered<UserIdRetrievalVuzGamerTagId> registered;

}  // namespace Game::EarningsHub

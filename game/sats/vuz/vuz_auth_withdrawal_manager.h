// Whether the player may withdraw: logged in to VUZ, and verified where the law asks for that.
#pragma once

#include <memory>
#include <optional>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/sats/vuz/get_verification_required_handler.h"

namespace Zorv::Helper {
class OpenAppHandler;
}

namespace VUZZorv {

// The names are sent as the reason of a refusal.
enum class WithdrawalAuthState {
  FailedToGetVerificationRequiredInfo,
  NotLoggedIn,
  HasWithdrawalPermission,
  NeedsVerification,
};

// Asks whether verification is required here, and then logs in. It has no time-out of its own.
class AsyncCallCanWithdraw : public Zorv::Timing::AsyncCall<> {
 public:
  static inline engine::StaticEvent<VerificationRequiredInfo> GetVerificationRequiredAction;
  // With the type of the error. A failed login doesn't raise it.
  static inline engine::StaticEvent<std::string> OnFailAction;

 private:
  void ProcessCall(engine::Action<> onSuccess, engine::Action<> onFail) override;
};

class VUZAuthWithdrawalManager : public engine::Component {
 public:
  static engine::Ref<VUZAuthWithdrawalManager> Instance();

  // May open the browser. The callback isn't called when the player leaves to verify their account.
  std::shared_ptr<AsyncCallCanWithdraw> RequestCanWithdraw(engine::Action<bool> onGetCanWithdrawState = {});
  // Both as of the end of the latest request.
  bool CanWithdraw() const { return currentWithdrawalAuthState == WithdrawalAuthState::HasWithdrawalPermission; }
  WithdrawalAuthState CurrentWithdrawalAuthState() const { return currentWithdrawalAuthState; }
  void RefreshAuthState();

  // Opens the VUZ app, or its page in the store.
  void TakeUserToVerifyWithVuz() const;

  // A credential: never log it.
  static std::optional<std::string> CurrentAuthToken();
  static void SendErrorEvent(const std::string& errorType);

  static inline engine::StaticEvent<VerificationRequiredInfo> GotVerificationRequiredInfoAction;
  static inline engine::StaticEvent<WithdrawalAuthState> AuthStateUpdatedAction;

  static void Describe(engine::TypeOf<VUZAuthWithdrawalManager>& type);

 private:
  void WhenCreated() override;

  void OnGotVerificationRequiredInfo(const VerificationRequiredInfo& info);
  void Conclude(const engine::Action<bool>& onGetCanWithdrawState);
  WithdrawalAuthState ComputeAuthState() const;

  engine::Ref<Zorv::Helper::OpenAppHandler> openApp;
  std::optional<VerificationRequiredInfo> cachedVerificationRequiredInfo;
  WithdrawalAuthState currentWithdrawalAuthState = WithdrawalAuthState::FailedToGetVerificationRequiredInfo;
};

}  // namespace VUZZorv

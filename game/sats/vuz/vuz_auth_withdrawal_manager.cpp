/*
 * Decides whether the player may withdraw. A request first asks whether verification is required
 * at the player's location, then logs in, and then works out a state from the cached user and the
 * cached location answer. The call reports through static events, and the manager listens to them
 * to keep the location answer and to send errors to analytics. The state changes only in
 * RefreshAuthState, which tells its listeners each time.
 */
#include "game/sats/vuz/vuz_auth_withdrawal_manager.h"

#include "engine/types/enums.h"
#include "game/analytics/analytics_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/open_app.h"
#include "game/sats/log_categories.h"
#include "game/sats/vuz/get_user_info_handler.h"
#include "game/sats/vuz/user_feedback_manager.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"

namespace VUZZorv {

using Zorv::Debugging::VUZZorvLogs;

constexpr Zorv::Debugging::CategoryLog<VUZZorvLogs> kLog(typeid(VUZAuthWithdrawalManager));

void AsyncCallCanWithdraw::ProcessCall(engine::Action<> onSuccess, engine::Action<> onFail) {
  const auto question = std::make_shared<GetVerificationRequiredHandler>();
  // The callback reads the handler through a plain pointer, so the handler has to stay alive until
  // the callback has run.
  question->Call([asked = question.get(), onSuccess, onFail] {
    if (asked->DidFail()) {
      UserFeedbackManager::DisplayUserFeedback(UserFeedbackType::NetworkRequestFailed);
      // The manager turns this into the analytics event "vuz_error". The login is never tried
      // after a failed question.
      OnFailAction().RaiseGuarded("network_auth");
      return onFail();
    }
    // Raised before the login starts, so that the manager has cached the answer by the time the
    // request ends and the state is computed.
    GetVerificationRequiredAction().RaiseGuarded(asked->Result());
    VUZZorvAuthLogin::Instance()->Login(/*displayLoadingScreen=*/false, onSuccess, onFail, /*allowExternalLogin=*/true);
  });
}

static constinit engine::Static<engine::Ref<VUZAuthWithdrawalManager>> instance;

engine::Ref<VUZAuthWithdrawalManager> VUZAuthWithdrawalManager::Instance() { return *instance; }

void VUZAuthWithdrawalManager::WhenCreated() {
  *instance = this;
  AsyncCallCanWithdraw::GetVerificationRequiredAction() +=
      {this, &VUZAuthWithdrawalManager::OnGotVerificationRequiredInfo};
  AsyncCallCanWithdraw::OnFailAction() += {this, &SendErrorEvent};
}

void VUZAuthWithdrawalManager::OnGotVerificationRequiredInfo(const VerificationRequiredInfo& info) {
  // Stored before it is passed on, so a listener that calls RefreshAuthState gets a state based on
  // the new answer.
  cachedVerificationRequiredInfo = info;
  GotVerificationRequiredInfoAction().Raise(info);
}

std::shared_ptr<AsyncCallCanWithdraw> VUZAuthWithdrawalManager::RequestCanWithdraw(
    engine::Action<bool> onGetCanWithdrawState) {
  auto call = std::make_shared<AsyncCallCanWithdraw>();
  // Conclude runs after a failed call too, and the callback then gets its answer from the state.
  // The caller may drop the returned pointer and is still answered.
  call->Call({this, [this, callback = std::move(onGetCanWithdrawState)] { Conclude(callback); }});
  return call;
}

void VUZAuthWithdrawalManager::Conclude(const engine::Action<bool>& onGetCanWithdrawState) {
  // Without this the answer would be the state of an earlier request. The call's own outcome isn't
  // passed in; only the state counts.
  RefreshAuthState();
  if (currentWithdrawalAuthState != WithdrawalAuthState::NeedsVerification) return onGetCanWithdrawState(CanWithdraw());
  // Only the cancel action answers the caller, with false. The other one leads to the VUZ app and
  // leaves the request unanswered.
  UserFeedbackManager::DisplayUserFeedback(UserFeedbackType::RequiresVerificationBlacklistedCountry,
                                           {this, &VUZAuthWithdrawalManager::TakeUserToVerifyWithVuz},
                                           [onGetCanWithdrawState] { onGetCanWithdrawState(false); });
}

// The order matters. Without a login nothing else is looked at, and a verified account passes
// before the location counts, so a missing location answer holds back only unverified players. An
// unverified player passes where RequiresVUZVerification() is false.
WithdrawalAuthState VUZAuthWithdrawalManager::ComputeAuthState() const {
  using enum WithdrawalAuthState;
  const std::optional<UserInfo>& user = VUZZorvAuthLogin::CachedUserInfo();
  if (!user || !VUZZorvAuthLogin::IsLoggedIn()) return NotLoggedIn;
  if (user->IsVerified()) return HasWithdrawalPermission;
  if (!cachedVerificationRequiredInfo) return FailedToGetVerificationRequiredInfo;
  return cachedVerificationRequiredInfo->RequiresVUZVerification() ? NeedsVerification : HasWithdrawalPermission;
}

void VUZAuthWithdrawalManager::RefreshAuthState() {
  // Set before the event is raised, so listeners that ask the manager see the new state. The event
  // is raised even if the state is the same as before.
  currentWithdrawalAuthState = ComputeAuthState();
  kLog.Info("Refreshed withdrawal state. Withdrawal state: " + engine::EnumName(currentWithdrawalAuthState));
  AuthStateUpdatedAction().RaiseGuarded(currentWithdrawalAuthState);
}

void VUZAuthWithdrawalManager::TakeUserToVerifyWithVuz() const { openApp->RequestOpenApp(); }

std::optional<std::string> VUZAuthWithdrawalManager::CurrentAuthToken() {
  // Gives a copy of the saved access token alone, or nothing when no token is saved. Its age isn't
  // checked here.
  const std::optional<AccessTokenInfo>& saved = GetUserInfoHandler::SavedToken();
  return saved ? std::optional(saved->accessToken) : std::nullopt;
}

void VUZAuthWithdrawalManager::SendErrorEvent(const std::string& errorType) {
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent("vuz_error", {{"error_id", errorType}});
}

void VUZAuthWithdrawalManager::Describe(engine::TypeOf<VUZAuthWithdrawalManager>& type) {
  type.Base<engine::Component>().Field("openApp", &VUZAuthWithdrawalManager::openApp);
}
static const engine::Registered<VUZAuthWithdrawalManager> registered;

}  // namespace VUZZorv

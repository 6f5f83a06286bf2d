/*
 * Leads one request for the user record from the saved token to an answer. Each GetUserInfo call
 * makes an Inquiry, which asks with the saved token, refreshes an old one first, or opens the
 * browser when there is none. The Inquiry takes no tokens from a response: OauthLogin announces
 * new ones through an event, the listener added in WhenCreated saves them, and the next step reads
 * them back. That works only because the event is raised before the refresh callback runs.
 */
#include "game/sats/vuz/get_user_info_handler.h"

#include <cmath>

#include "engine/storage/preferences.h"
#include "game/sats/vuz/oauth_login.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace VUZZorv {
namespace {

using namespace Zorv::Save;
using VuzNetworkConstants::InvalidCredentialsCode;

// Compared with the absolute age: at 0.9 days the token is used as it is, while 1.0 and -3 both
// lead to a refresh.
constexpr double kDaysUntilRefresh = 1;
// For an answer that came with a good status and names nobody.
constexpr std::int64_t kUnreadableAnswerCode = 200;

StaticSaved<GetUserInfoHandler, SaveValueAccessTokenInfo> SavedVUZAccessToken(
    "SavedVUZAccessTokenInfo", SaveOnChange(), ProtectedSaveValueAttribute(),
    Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute());

// One caller's way to the user record. Whatever it waits for keeps it alive.
class Inquiry : public std::enable_shared_from_this<Inquiry> {
 public:
  struct Caller {
    engine::Action<UserInfo> onGetUserInfo;
    engine::Action<std::int64_t> onFail;
    engine::Action<> onUserCancel;
    bool allowExternalLogin = true;
  };

  Inquiry(engine::Ref<OauthLogin> oauth, Caller caller) : oauth(std::move(oauth)), caller(std::move(caller)) {}

  // The object must already be held by a shared_ptr, because the steps pass on shared_from_this().
  void Begin() {
    const std::optional<AccessTokenInfo>& saved = GetUserInfoHandler::SavedToken();
    if (!saved) return OpenBrowser();
    // One from days ahead was made under a wrong date, and may be of any age.
    if (std::abs(saved->GetElapsedTimeSinceCreation().TotalDays()) >= kDaysUntilRefresh) return Refresh();
    AskForUserData();
  }

 private:
  // A logout may have come between two steps; then the middleware refuses the empty token.
  static AccessTokenInfo Token() { return GetUserInfoHandler::SavedToken().value_or(AccessTokenInfo()); }

  void Refresh() {
    ++refreshes;
    oauth->ContinueRefreshAccessToken(Token(), {shared_from_this(), &Inquiry::OnRefreshed});
  }

  // A failed refresh drops the saved tokens whatever the code, even 0. Only a 401 goes on to the
  // browser; the other codes end at the caller.
  void OnRefreshed(const ActionResponse& response) {
    if (!response.error) return AskForUserData();
    GetUserInfoHandler::Logout();
    if (response.responseCode == InvalidCredentialsCode) return OpenBrowser();
    caller.onFail(response.responseCode);
  }

  void AskForUserData() { oauth->GetUserData(Token(), {shared_from_this(), &Inquiry::OnUserData}); }

  // A refused token that is young is given up. One that was just refreshed gets one more refresh.
  void OnUserData(const ActionResponse& response) {
    if (!response.error) return Deliver(response.response);
    // Failures such as 500 or 0 say nothing about the token, so it stays saved for the next
    // inquiry.
    if (response.responseCode != InvalidCredentialsCode || refreshes > 1) return caller.onFail(response.responseCode);
    if (refreshes == 1) return Refresh();
    GetUserInfoHandler::Logout();
    OpenBrowser();
  }

  void Deliver(const std::string& payload) const {
    const std::optional<UserInfo> user = UserInfo::FromPayload(payload);
    if (!user) return caller.onFail(kUnreadableAnswerCode);
    caller.onGetUserInfo(*user);
  }

  void OpenBrowser() {
    if (!caller.allowExternalLogin) return caller.onFail(VUZZorvAuthLogin::ErrorCodeWouldNotAllowExternalLogin);
    // The handlers go in before StartLogin, which raises the failure event at once if the browser
    // can't be opened.
    oauth->gotUserInfoPayloadAction += {shared_from_this(), &Inquiry::OnBrowserPayload};
    oauth->detectedUserCancelLogin += {shared_from_this(), &Inquiry::OnBrowserCancelled};
    oauth->failedToGetUserInfoAction += {shared_from_this(), &Inquiry::OnBrowserFailed};
    oauth->StartLogin();
  }

  // All three go, whichever fired, and before the caller is answered. A handler left behind would
  // answer this caller again at the next login, and would meet any inquiry the caller starts from
  // its callback.
  void StopListening() {
    oauth->gotUserInfoPayloadAction -= {shared_from_this(), &Inquiry::OnBrowserPayload};
    oauth->detectedUserCancelLogin -= {shared_from_this(), &Inquiry::OnBrowserCancelled};
    oauth->failedToGetUserInfoAction -= {shared_from_this(), &Inquiry::OnBrowserFailed};
  }

  void OnBrowserPayload(const std::string& payload) {
    StopListening();
    Deliver(payload);
  }

  void OnBrowserCancelled() {
    StopListening();
    caller.onUserCancel();
  }

  void OnBrowserFailed(std::int64_t code) {
    StopListening();
    caller.onFail(code);
  }

  engine::Ref<OauthLogin> oauth;
  Caller caller;
  // Decides what a 401 on the user data means: at 0 the browser opens, at 1 the token is refreshed
  // once more, and at 2 the caller gets the failure. This bounds the loop between Refresh and
  // AskForUserData.
  int refreshes = 0;
};

}  // namespace

void GetUserInfoHandler::WhenCreated() {
  vuzGetUserInfo->gotAccessTokenInfoAction +=
      {this, [](const AccessTokenInfo& tokens) { SavedVUZAccessToken->SetValue(tokens); }};
}

void GetUserInfoHandler::GetUserInfo(engine::Action<UserInfo> onGetUserInfo, engine::Action<std::int64_t> onFail,
                                     engine::Action<> onUserCancel, bool allowExternalLogin) {
  Inquiry::Caller caller{std::move(onGetUserInfo), std::move(onFail), std::move(onUserCancel), allowExternalLogin};
  std::make_shared<Inquiry>(vuzGetUserInfo, std::move(caller))->Begin();
}

// Has no value when no login is stored. Copy it, as Token() does, if it is needed beyond the next
// login or Logout.
const std::optional<AccessTokenInfo>& GetUserInfoHandler::SavedToken() { return SavedVUZAccessToken->Value(); }

void GetUserInfoHandler::Logout() {
  SavedVUZAccessToken->ResetValue(/*force=*/true);
  // Puts the removal on the disk now, so that ending the game right afterwards doesn't bring the
  // old tokens back.
  engine::Preferences::Flush();
}

void GetUserInfoHandler::Describe(engine::TypeOf<GetUserInfoHandler>& type) {
  type.Base<engine::Component>().Field("vuzGetUserInfo", &GetUserInfoHandler::vuzGetUserInfo);
}
static const engine::Registered<GetUserInfoHandler> registered;

}  // namespace VUZZorv

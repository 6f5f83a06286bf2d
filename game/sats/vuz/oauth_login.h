// The login to VUZ in the system's browser (OAuth 2.0 with a proof key, RFC 7636), and the requests that follow it.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/sats/vuz/access_token_info.h"

namespace VUZZorv {

namespace VuzNetworkConstants {
inline constexpr std::int64_t InvalidCredentialsCode = 401;
}

// What came of a request to the middleware. Its texts may hold tokens: never log them.
struct ActionResponse {
  bool error = false;
  std::string response;
  std::string type;
  std::string data;
  std::int64_t responseCode = 0;  // The HTTP status; 0 without an answer.
};

// It keeps no tokens: what becomes of them is up to the GetUserInfoHandler.
class OauthLogin : public engine::Component {
 public:
  using Callback = engine::Action<ActionResponse>;

  struct ProofKey {
    std::string verifier;
    std::string challenge;
  };

  // Opens VUZ's page. One of the first three events follows.
  void StartLogin();
  engine::Event<std::string> gotUserInfoPayloadAction;
  engine::Event<std::int64_t> failedToGetUserInfoAction;
  engine::Event<> detectedUserCancelLogin;
  // With every new pair of tokens, before anything is asked with it.
  engine::Event<AccessTokenInfo> gotAccessTokenInfoAction;

  // Exchanges the code that the browser brought, and then asks for the user's data.
  void GetOauthAccessToken(const std::string& code, const std::string& verifier);
  void ContinueRefreshAccessToken(const AccessTokenInfo& accessTokenInfo, Callback callback);
  void GetUserData(const AccessTokenInfo& accessTokenInfo, Callback callback);
  // Also announces the tokens.
  AccessTokenInfo GetAccessTokenFromSuccessActionResponse(const ActionResponse& response) const;

  static const std::string& ClientId();
  static const std::string& RedirectUrl();

  static ProofKey GeneratePKCE();
  // Makes a Base64 text fit for an address.
  static std::string URLEncode(std::string_view base64);
  // In Base64.
  static std::string Sha256(std::string_view text);
  // What follows the first "name=" in any letter case, still percent-encoded.
  static std::optional<std::string> getParam(std::string_view url, std::string_view name);

  static void Describe(engine::TypeOf<OauthLogin>& type);

 private:
  void WhenCreated() override;
  void WhenFocusChanged(bool hasFocus) override;

  void OnDeepLinkActivated(const std::string& url);
  void OnUserData(const ActionResponse& response) const;
  engine::Routine DetectCancel(double seconds);

  bool didLeaveAppForAuth = false;
  bool deepLinkWasActivated = false;
  engine::RoutineHandle cancelDetection;
};

}  // namespace VUZZorv

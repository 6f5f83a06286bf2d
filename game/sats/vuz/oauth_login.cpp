/*
 * Logs in to VUZ through the system's browser and makes the requests that follow. StartLogin
 * stores a verifier and a state, then opens the authorize page. OnDeepLinkActivated checks the
 * returning link against that state and exchanges its code for tokens, which are announced and
 * then used to fetch the user data. Meanwhile DetectCancel reports a cancel if no link has come in
 * time; deepLinkWasActivated connects the two. A refresh uses the same posting and reading helpers
 * as the code exchange.
 */
#include "game/sats/vuz/oauth_login.h"

#include "engine/json/plain_record.h"
#include "engine/json/try_parse.h"
#include "engine/net/http.h"
#include "engine/net/url.h"
#include "engine/platform/system_links.h"
#include "engine/storage/digest.h"
#include "engine/storage/encoding.h"
#include "engine/storage/guid.h"
#include "engine/storage/preferences.h"
#include "engine/storage/sealing.h"
#include "engine/storage/secure_random.h"
#include "engine/text/compare.h"
#include "engine/text/strings.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"
#include "game/sats/vuz/connection_manager.h"
#include "game/sats/vuz/vuz_auth_settings.h"
#include "game/sats/vuz/vuz_impression_url_generator.h"

namespace VUZZorv {

// One body serves both grants. The exchange fills code and code_verifier, the refresh fills
// refresh_token, and the fields of the other grant stay empty. Post tells the two apart by
// refresh_token.
struct AccessTokenRequest {
  std::string code;
  std::string client_id = OauthLogin::ClientId();
  std::string code_verifier;
  std::string grant_type;
  std::string redirect_uri = OauthLogin::RedirectUrl();
  std::string refresh_token;

  static void Describe(engine::TypeOf<AccessTokenRequest>& type) {
    type.Field("code", &AccessTokenRequest::code)
        .Field("client_id", &AccessTokenRequest::client_id)
        .Field("code_verifier", &AccessTokenRequest::code_verifier)
        .Field("grant_type", &AccessTokenRequest::grant_type)
        .Field("redirect_uri", &AccessTokenRequest::redirect_uri)
        .Field("refresh_token", &AccessTokenRequest::refresh_token);
  }
};

namespace {

using engine::HttpResponse;
using engine::Json;
using engine::Preferences;
using VuzNetworkConstants::InvalidCredentialsCode;
using Zorv::Debugging::VUZZorvLogs;

constexpr Zorv::Debugging::CategoryLog<VUZZorvLogs> kLog(typeid(OauthLogin));

constexpr std::string_view kVerifierKey = "verifier";
constexpr std::string_view kStateKey = "state";
constexpr std::size_t kVerifierBytes = 32;
// The long wait covers a browser that doesn't take the focus from the game. Once the focus is
// lost, WhenFocusChanged replaces it with the short one.
constexpr double kSecondsForTheBrowser = 10;
constexpr double kSecondsForTheLink = 1;

// The phone may end the game while the browser is open, so what the way back needs is on the disk.
void KeepSecret(std::string_view key, std::string_view text) {
  Preferences::SetString(key, engine::Seal(text, key));
  Preferences::Flush();
}

// Empty when nothing can be unsealed. The name a text was sealed with has to be given again here.
std::string KeptSecret(std::string_view key) { return engine::Unseal(Preferences::GetString(key), key).value_or(""); }

void ForgetSecrets() {
  Preferences::DeleteKey(kVerifierKey);
  Preferences::DeleteKey(kStateKey);
  Preferences::Flush();
}

// A null object, a missing member and a JSON null all give "", so the readers below can chain
// lookups without checks.
std::string TextOf(const Json* object, std::string_view name) {
  const Json* member = object ? object->Find(name) : nullptr;
  return member && !member->IsNull() ? member->ToText() : "";
}

// Only the request's name and the code belong in this line; the response's texts stay out.
void LogOutcome(const std::string& request, const ActionResponse& response) {
  kLog.Info(request + (response.error ? " failed. Code: " + std::to_string(response.responseCode) : " succeeded."));
}

void Post(const AccessTokenRequest& request, engine::Action<HttpResponse> onEnd) {
  engine::HttpRequest post{.url = ConnectionManager::MiddlewareApiBaseUrl() + "vuz/users/get-access-token",
                           .body = engine::ToPlainJson(request),
                           .contentType = "application/json"};
  // A refresh works once: who gave up on it would be logged out on a slow line.
  if (request.refresh_token.empty()) post.timeout = ConnectionManager::kPatience;
  engine::Http::Send(std::move(post), std::move(onEnd));
}

// A good status with a body that isn't JSON is also an error, and it keeps its status. A failure
// can therefore carry the code 200.
ActionResponse ReadTokenAnswer(const HttpResponse& answer) {
  if (answer.Succeeded() && engine::TryParseJson(answer.body))
    return {.response = answer.body, .responseCode = answer.status};
  return {.error = true, .response = "get access token error", .responseCode = answer.status};
}

// Without JSON the status is passed on as it came. With JSON, a status of 500 whose message
// contains "401" is reported as 401, which the Inquiry takes for a refused token.
ActionResponse ReadUserDataAnswer(const HttpResponse& answer) {
  const std::optional<Json> json = engine::TryParseJson(answer.body);
  if (!json) return {.error = true, .response = answer.error, .responseCode = answer.status};

  const std::string message = TextOf(&*json, "message");
  if (!answer.Succeeded()) {
    // The middleware passes VUZ's refusal on in words, under a status of its own.
    const std::int64_t code = engine::Contains(message, "401") ? InvalidCredentialsCode : answer.status;
    return {.error = true, .response = message, .responseCode = code};
  }
  // A good status can still carry a refusal: {"error":true} under a 200 becomes an error with the
  // code 200.
  if (const Json* error = json->Find("error"); error && *error == Json(true)) {
    return {.error = true, .response = message, .data = TextOf(&*json, "data"), .responseCode = answer.status};
  }
  return {.response = answer.body, .responseCode = answer.status};
}

}  // namespace

const std::string& OauthLogin::ClientId() { return VUZAuthSettings::Instance().Oauth().clientId; }
const std::string& OauthLogin::RedirectUrl() { return VUZAuthSettings::Instance().Oauth().redirectUrl; }

// The authorize page gets the challenge and the later exchange gets the verifier, which the server
// hashes and compares. 32 random bytes make 44 Base64 characters, or 43 without the "=", the
// shortest verifier RFC 7636 allows.
OauthLogin::ProofKey OauthLogin::GeneratePKCE() {
  const std::string verifier = URLEncode(engine::ToBase64(engine::SecureRandomBytes(kVerifierBytes)));
  // The hash is taken over the verifier's text as it will be sent, not over the raw bytes, because
  // the text is what the server hashes.
  return {.verifier = verifier, .challenge = URLEncode(Sha256(verifier))};
}

// For example, "ab+/cQ==" becomes "ab-_cQ".
std::string OauthLogin::URLEncode(std::string_view base64) {
  return engine::Replace(engine::Replace(engine::Replace(base64, "+", "-"), "/", "_"), "=", "");
}

std::string OauthLogin::Sha256(std::string_view text) { return engine::ToBase64(engine::Sha256Digest(text)); }

// Looks at each "=" and compares the letters before it. In "?state=7&code=ab" the search for
// "code" first meets "tate", goes on, and returns "ab". Starting at name.size() keeps sign -
// name.size() from going below zero. A missing name gives nullopt, an empty value "".
std::optional<std::string> OauthLogin::getParam(std::string_view url, std::string_view name) {
  for (std::size_t sign = url.find('=', name.size()); sign != std::string_view::npos; sign = url.find('=', sign + 1)) {
    if (!engine::EqualsIgnoringCase(url.substr(sign - name.size(), name.size()), name)) continue;
    const std::string_view rest = url.substr(sign + 1);
    return std::string(rest.substr(0, rest.find('&')));
  }
  return std::nullopt;
}

void OauthLogin::WhenCreated() {
  auto& links = engine::Platform::Get<engine::SystemLinks>();
  links.linkReceived += {this, &OauthLogin::OnDeepLinkActivated};
  // If the phone ended the game during the login, the link itself starts it again. That link came
  // before the listener was added, so it is fetched here.
  if (!links.StartLink().empty()) OnDeepLinkActivated(links.StartLink());
}

// A second call overwrites the stored verifier and state, so a link from an earlier page no longer
// matches. The flag and the old wait are reset first, or they would decide the new login.
void OauthLogin::StartLogin() {
  deepLinkWasActivated = false;
  cancelDetection.Stop();
  didLeaveAppForAuth = engine::Guarded("OauthLogin", [] {
    const ProofKey key = GeneratePKCE();
    const std::string state = engine::Guid::New().ToString();
    KeepSecret(kVerifierKey, key.verifier);
    KeepSecret(kStateKey, state);
    // The verifier isn't part of the address; it leaves the phone only with the code exchange.
    engine::Platform::Get<engine::SystemLinks>().OpenAddress(
        ConnectionManager::VuzApiBaseUrl() + "oauth2/authorize?redirect_uri=" + engine::PercentEncode(RedirectUrl()) +
        "&scope=user&client_id=" + ClientId() + "&response_type=code&code_challenge=" + key.challenge +
        "&code_challenge_method=S256&state=" + state +
        "&download_link=" + engine::PercentEncode(VUZImpressionUrlGenerator::GetImpressionUrl()));
  });
  // Without a browser nobody would ever come back.
  if (!didLeaveAppForAuth) return failedToGetUserInfoAction.Raise(0);
  cancelDetection = StartRoutine(DetectCancel(kSecondsForTheBrowser));
}

void OauthLogin::WhenFocusChanged(bool hasFocus) {
  // hasFocus is tested first so that gaining focus doesn't use up the flag. The exchange then
  // clears it, so only the first loss of focus in a login restarts the wait.
  if (hasFocus || !std::exchange(didLeaveAppForAuth, false) || deepLinkWasActivated) return;
  cancelDetection.Stop();
  cancelDetection = StartRoutine(DetectCancel(kSecondsForTheLink));
}

// Game time stands still in the background, so the wait begins when the player is back.
engine::Routine OauthLogin::DetectCancel(double seconds) {
  co_await engine::NextFrame{};  // That frame may be a long one, and the link hasn't had its chance yet.
  co_await engine::Seconds{seconds};
  // A cancel leaves the stored state in place, so a link that arrives later is still accepted and
  // its code exchanged.
  if (!deepLinkWasActivated) detectedUserCancelLogin.Raise();
}

// Anybody can send the game a link. Only the state shows that it answers a login of ours.
void OauthLogin::OnDeepLinkActivated(const std::string& url) {
  if (!engine::Contains(url, RedirectUrl())) return;
  const std::string state = KeptSecret(kStateKey);
  // An empty state means that no login is open. Without that test, a link with a bare "state="
  // would match it.
  if (state.empty() || getParam(url, "state") != state) return;

  deepLinkWasActivated = true;
  const std::string verifier = KeptSecret(kVerifierKey);
  // Comes after the verifier is read, and makes the state good for one link: the same link
  // delivered twice is ignored the second time.
  ForgetSecrets();
  // A link without a code goes on with an empty one, which leaves the verdict to the middleware.
  GetOauthAccessToken(getParam(url, "code").value_or(""), verifier);
}

void OauthLogin::GetOauthAccessToken(const std::string& code, const std::string& verifier) {
  const auto onAnswer = [this](const HttpResponse& answer) {
    const ActionResponse response = ReadTokenAnswer(answer);
    LogOutcome("Code exchange", response);
    if (response.error) return failedToGetUserInfoAction.Raise(response.responseCode);
    GetUserData(GetAccessTokenFromSuccessActionResponse(response), {this, &OauthLogin::OnUserData});
  };
  Post({.code = code, .code_verifier = verifier, .grant_type = "authorization_code"}, {this, onAnswer});
}

void OauthLogin::OnUserData(const ActionResponse& response) const {
  if (response.error) return failedToGetUserInfoAction.Raise(response.responseCode);
  gotUserInfoPayloadAction.Raise(response.response);
}

void OauthLogin::ContinueRefreshAccessToken(const AccessTokenInfo& accessTokenInfo, Callback callback) {
  const auto onAnswer = [this, callback = std::move(callback)](const HttpResponse& answer) {
    ActionResponse response = ReadTokenAnswer(answer);
    // The refusal may stand only in the body's text. With this code OnRefreshed opens the browser
    // instead of reporting a failure.
    if (!answer.Succeeded() && engine::Contains(answer.body, "401")) response.responseCode = InvalidCredentialsCode;
    LogOutcome("Token refresh", response);
    // Called for its announcement, which gets the new tokens saved. It has to come before the
    // callback, whose next step reads the saved token.
    if (!response.error) GetAccessTokenFromSuccessActionResponse(response);
    callback(response);
  };
  Post({.grant_type = "refresh_token", .refresh_token = accessTokenInfo.refreshToken}, {this, onAnswer});
}

void OauthLogin::GetUserData(const AccessTokenInfo& accessTokenInfo, Callback callback) {
  const auto onAnswer = [callback = std::move(callback)](const HttpResponse& answer) {
    const ActionResponse response = ReadUserDataAnswer(answer);
    LogOutcome("User data request", response);
    callback(response);
  };
  // The token travels as a query value, where a raw "&" would cut it short and a "+" could arrive
  // as a space.
  engine::Http::Send({.url = ConnectionManager::MiddlewareApiBaseUrl() +
                             "vuz/get-user-data?accessToken=" + engine::PercentEncode(accessTokenInfo.accessToken),
                      .timeout = ConnectionManager::kPatience},
                     {this, onAnswer});
}

// Expects the shape {"data":{"access_token":"a","refresh_token":"r"}}. Building the
// AccessTokenInfo also stamps it with the current time, so every refresh starts the token's age
// anew.
AccessTokenInfo OauthLogin::GetAccessTokenFromSuccessActionResponse(const ActionResponse& response) const {
  const Json answer = engine::TryParseJson(response.response).value_or(Json());
  const Json* data = answer.Find("data");
  AccessTokenInfo tokens(TextOf(data, "access_token"), TextOf(data, "refresh_token"));
  gotAccessTokenInfoAction.Raise(tokens);
  return tokens;
}

void OauthLogin::Describe(engine::TypeOf<OauthLogin>& type) { type.Base<engine::Component>(); }
static const engine::Registered<OauthLogin> registered;

}  // namespace VUZZorv

/*
 * Sends a GET whose path ends in the player's id and spreads the outcome. RegisterUserIp checks
 * the login and sends; OnAnswer logs the parsed answer, calls the listeners in the loaded scenes
 * and last raises one of the request's two events. It counts as a success only when the call went
 * through and the body's own flag agrees.
 */
#include "game/sats/requests/ip_register_request.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/web/requests/response_with_object.h"
#include "game/framework/web/requests/web_request.h"
#include "game/sats/log_categories.h"
#include "game/sats/requests/satoshi_system_error.h"
#include "game/sats/vuz/connection_manager.h"
#include "game/sats/withdraw/vuz_error_handler.h"

namespace Zorv::Security {
namespace {

using Authentication::AuthenticationController;

constexpr Debugging::CategoryLog<Debugging::ServerSatsLog> kLog;

constexpr float kTimeoutSeconds = 5;

void TellListeners(void (IIpRegisterResponseListener::*outcome)()) {
  for (auto* listener : Lifecycle::SceneHelper::GetComponentsInAllScenes<IIpRegisterResponseListener>()) {
    (listener->*outcome)();
  }
}

void OnAnswer(const IpRegisterRequest& request, const Web::ResponseWithObject<IpRequestInfo>& answer) {
  const IpRequestData& data = answer.ResponseData().data;
  if (answer.Success() && data.success) {
    kLog.Info("Ip request completed successfully!");
    TellListeners(&IIpRegisterResponseListener::OnRegistered);
    return request.IpRegisterSuccess.Raise();
  }

  if (answer.Success()) {
    kLog.Error("Ip request failed. Code: {0}, Error: {1}", data.code, data.error);
  } else {
    // A failed call that brings no error object is still logged, with the message of a default
    // one.
    kLog.Error("Ip request failed due to an error: " + answer.Error().value_or(Web::Error()).Message());
  }
  TellListeners(&IIpRegisterResponseListener::OnFailed);
  // Both kinds of failure reach OnFailed and IpRegisterFailed, but the popup is for a call that
  // failed. A refusal in the body, with `success` false, is left to listeners and event.
  if (!answer.Success()) {
    const SatoshiSystemError error(SatoshiSystemErrorCode::IpRegistrationError);
    Game::Vuz::VuzErrorPopup::Show(error.title, error.message);
  }
  request.IpRegisterFailed.Raise();
}

}  // namespace

IpRegisterRequest::IpRegisterRequest() : baseUrl(VUZZorv::ConnectionManager::MiddlewareApiBaseUrl()) {}

// The parts are joined as they are, and the middle one has no slash in front, so the base must end
// in one: "api/" and id "42" give "api/user/register-ip-address/42".
std::string IpRegisterRequest::FullUrl() const {
  return baseUrl + std::string(MidSectionUrl) + AuthenticationController::PlayerId();
}

void IpRegisterRequest::RegisterUserIp() const {
  if (!AuthenticationController::IsAuthenticated()) {
    return kLog.Error("Cannot make request when not authenticated with PlayFab.");
  }
  kLog.Info(FullUrl());
  Web::WebRequest::Get<IpRequestInfo>(
      {.url = FullUrl(), .timeout = kTimeoutSeconds, .alwaysRetryOnConnectionFailure = true},
      [request = *this](const Web::ResponseWithObject<IpRequestInfo>& answer) { OnAnswer(request, answer); });
}

void IpRequestData::Describe(engine::TypeOf<IpRequestData>& type) {
  type.Field("success", &IpRequestData::success)
      .Field("code", &IpRequestData::code)
      .Field("error", &IpRequestData::error);
}

void IpRequestInfo::Describe(engine::TypeOf<IpRequestInfo>& type) {
  type.Field("message", &IpRequestInfo::message).Field("data", &IpRequestInfo::data);
}

}  // namespace Zorv::Security

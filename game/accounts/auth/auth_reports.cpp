// The reports of each login, and of the stages and the errors of the flow at the start.
#include <set>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "game/accounts/auth/auth_component.h"
#include "game/accounts/auth/auth_flow_controller.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/analytics/analytics_manager.h"

namespace Zorv::Authentication {

using Analytics::AnalyticsEventCustom;

// Both parameters also count in IsNews: a start of the same process with the same component goes
// out once, and again only after a login has succeeded.
class AnalyticsEventAuthProcessStart : public AnalyticsEventCustom {
 public:
  explicit AnalyticsEventAuthProcessStart(const AuthStartInfo& info)
      : AnalyticsEventCustom("auth_process_start",
                             {{"auth_process", info.AuthProcess}, {"login_type", info.Component->FullName()}}) {}
};

class AnalyticsEventAuthProcessConcluded : public AnalyticsEventCustom {
 public:
  explicit AnalyticsEventAuthProcessConcluded(const AuthConcludedInfo& info)
      : AnalyticsEventCustom("auth_process_concluded", ParametersOf(info)) {}

 private:
  // A function builds the list because its length varies: a success has four parameters, and a
  // failure has three more that describe the error.
  static Analytics::EventParameters ParametersOf(const AuthConcludedInfo& info) {
    Analytics::EventParameters parameters{{"auth_process", info.AuthProcess},
                                          {"auth_component", info.Component->ClassName()},
                                          {"success", !info.AuthError},
                                          {"duration", info.Duration}};
    if (const auto& error = info.AuthError) {
      parameters.push_back({"error_type", error->MainErrorType});
      parameters.push_back({"error_platform_type", error->AuthPlatformErrorType});
      parameters.push_back({"error_message", error->ErrorMessage});
    }
    return parameters;
  }
};

// The key error_type holds the platform's own error name here, while in auth_process_concluded it
// holds the main type. It is empty for errors of the game itself.
class AnalyticsEventAuthFlowFail : public AnalyticsEventCustom {
 public:
  explicit AnalyticsEventAuthFlowFail(const AuthenticateError& error)
      : AnalyticsEventCustom("auth_flow_fail", {{"process", error.AuthenticateProcess},
                                                {"error_type", error.AuthPlatformErrorType},
                                                {"auth_component", error.AuthComponentType}}) {}
};

class AnalyticsEventAuthFlowStage : public AnalyticsEventCustom {
 public:
  explicit AnalyticsEventAuthFlowStage(AuthFlowStage stage)
      : AnalyticsEventCustom("auth_flow_stage", {{"stage", stage}}) {}
};

namespace {

// Since a login has last succeeded.
constinit engine::Static<std::set<std::string>> reportsSoFar;

// Without a network a login is tried every few seconds, for hours, and fails in the same way each time.
bool IsNews(const AnalyticsEventCustom& report) {
  std::string facts = report.EventName();
  for (const auto& [name, value] : report.CustomEventParameters()) {
    // The duration differs from try to try. With it in the key, a login that failed after 2.1
    // seconds and then after 3.4 would count as two different reports.
    if (name != "duration") facts += "|" + value.Text();
  }
  // The insertion is the test and the record in one: it yields false if the key was there already.
  // Asking twice about one report would therefore hold it back.
  return reportsSoFar->insert(facts).second;
}

// Info is what the event hands to its handlers, and Report must be constructible from it. With
// both named, an instance of the template can be added to an event directly.
template <class Report, class Info>
void Send(const Info& info) {
  const Report report(info);
  if (IsNews(report)) Analytics::AnalyticsManager::SendAnalyticEvent(report);
}

void AnalyticsTriggerAuthProcessEvent() {
  AuthenticationController::StartedAuthenticateProcessAction() += &Send<AnalyticsEventAuthProcessStart, AuthStartInfo>;
  AuthenticationController::ConcludedAuthenticateProcessAction() +=
      &Send<AnalyticsEventAuthProcessConcluded, AuthConcludedInfo>;
  // A success empties the whole set, with the stages and the flow's errors in it, so a failure
  // that comes after it is sent even if it equals an earlier one.
  AuthenticationController::ConcludedAuthenticateProcessAction() += [](const AuthConcludedInfo& info) {
    if (!info.AuthError) reportsSoFar->clear();
  };
}
const engine::StartupHook processes(&AnalyticsTriggerAuthProcessEvent);

// The flow raises this error again at each wait between tries, so the same one reaches Send many
// times over, and IsNews lets the first through.
void AnalyticsTriggerAuthFlowFail() {
  AuthFlowController::AuthErrorAction() += &Send<AnalyticsEventAuthFlowFail, AuthenticateError>;
}
const engine::StartupHook failures(&AnalyticsTriggerAuthFlowFail);

void AnalyticsTriggerAuthFlowStage() {
  AuthFlowController::AuthFlowStageReachedAction() += &Send<AnalyticsEventAuthFlowStage, AuthFlowStage>;
}
const engine::StartupHook stages(&AnalyticsTriggerAuthFlowStage);

}  // namespace
}  // namespace Zorv::Authentication

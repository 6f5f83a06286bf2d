// What the tests of logins share: the games service, and every way in which the backend can misbehave.
#pragma once

#include "game/accounts/auth/auth_flow_controller.h"
#include "game/accounts/cloudsave/cloud_fixture_test.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "services/backend/games_sign_in_stand_in.h"

namespace Zorv::Authentication {

// Pairs a readable name with the call that puts the backend into that state, so one test can run
// through the whole table.
struct BackendFault {
  const char* name;
  void (*begin)(services::BackendStandIn&);
};

// The lambdas capture nothing and so turn into plain function pointers. A new entry must do
// without captures too.
inline const BackendFault kBackendFaults[] = {
    {"Late", [](auto& backend) { backend.AnswerLate(4); }},
    {"TooLate", [](auto& backend) { backend.AnswerLate(11); }},
    {"Failing",
     [](auto& backend) { backend.FailWith(static_cast<int>(engine::BackendErrorCode::ServiceUnavailable)); }},
    {"Silent", [](auto& backend) { backend.StaySilent(); }},
    {"AnswerLost", [](auto& backend) { backend.LoseAnswers(); }},
    {"AnswerBrokenOff", [](auto& backend) { backend.BreakOffAnswers(); }},
};

class AuthFixture : public CloudSave::CloudFixture {
 protected:
  static services::GamesSignInStandIn& Games() { return services::Get<services::GamesSignInStandIn>(); }
  // Counts exact matches among the names the backend was told, which shows whether a step was
  // repeated: A, B, A gives 2 for A.
  static long Requests(const std::string& name) { return std::ranges::count(Backend().Told(), name); }
  static bool IsLoading() { return UI::LoadingScreenController::IsDisplaying(); }
};

}  // namespace Zorv::Authentication

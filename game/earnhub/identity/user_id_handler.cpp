/*
 * Holds one retrieval object for the whole hub and passes questions about the player's id on to
 * it. InitializeUserIdRetrieval has to run first; until it has made a retrieval, the queries
 * answer false or an empty string. The retrieval's own event is raised again as
 * UserIdStateChangeAction, so listeners need not know which class is in use.
 */
#include "game/earnhub/identity/user_id_handler.h"

#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/identity/user_id_retrieval.h"
#include "game/earnhub/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::EarningHub {
namespace {

constexpr Debugging::CategoryLog<EarningHubLogs> kLog(typeid(UserIdHandler));

struct State {
  std::shared_ptr<UserIdRetrieval> userIdRetrieval;
  bool isInitializing = false;
};
constinit engine::Static<State> state;

void OnUserIdStateChanged() {
  // Cleared before the event goes out, so a listener that starts a new retrieval from inside it is
  // not turned away.
  state->isInitializing = false;
  UserIdHandler::UserIdStateChangeAction().Raise();
}

}  // namespace

void UserIdHandler::InitializeUserIdRetrieval() {
  if (state->isInitializing) return;
  state->isInitializing = true;

  const std::string& preferred = EarningHubManager::Settings().PreferredUserIdRetrievalType();
  kLog.Info("Initializing user id retrieval with preferred type: " + preferred);
  const auto retrieval = Helper::AssemblyHelper::TryCreateInstance<UserIdRetrieval>(preferred);
  if (!retrieval) {
    kLog.Error("Could not instance preferred user id retrieval type from settings value: " + preferred);
    return;
  }

  // Stored and subscribed to before Initialize, since a retrieval that already knows the id
  // reports from within that call, and listeners may then ask for UserId().
  state->userIdRetrieval = retrieval;
  kLog.Info("Created user ID retrieval instance. Type " + UserGetMethodType());
  retrieval->UserIdStateChangedAction += &OnUserIdStateChanged;
  retrieval->Initialize();
}

bool UserIdHandler::HasRetrievalMethod() { return state->userIdRetrieval != nullptr; }
bool UserIdHandler::HasUserId() { return HasRetrievalMethod() && state->userIdRetrieval->HasUserId(); }
std::string UserIdHandler::UserId() { return HasRetrievalMethod() ? state->userIdRetrieval->UserId() : std::string(); }
std::string UserIdHandler::UserGetMethodType() {
  if (!HasRetrievalMethod()) return {};
  const UserIdRetrieval& retrieval = *state->userIdRetrieval;
  return engine::SimpleName(typeid(retrieval));
}
bool UserIdHandler::RequiresUserActions() {
  return HasRetrievalMethod() && state->userIdRetrieval->GameplayDependant();
}

void UserIdHandler::RunUserLinkLogic() {
  // False as well when there is no retrieval, which is what makes the pointer below usable.
  if (!RequiresUserActions()) return;
  UserIdLinkRequestAction().Raise();
  state->userIdRetrieval->OnUserLinkRequested([] { UserAcceptsLinkRequestAction().Raise(); },
                                              [] { UserRejectsLinkRequestAction().Raise(); });
}

}  // namespace Zorv::EarningHub

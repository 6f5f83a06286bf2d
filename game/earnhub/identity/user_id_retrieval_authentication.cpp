// Offerwalls know the player by the id at the cloud backend.
#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/earnhub/identity/user_id_retrieval.h"

namespace Zorv::EarningHub {

using Authentication::AuthenticationController;

class UserIdRetrievalAuthentication : public UserIdRetrieval {
 public:
  void Initialize() override {
    // An id that is already there is reported before Initialize returns, so the caller has to
    // subscribe first. Otherwise the report waits for the backend to assign one.
    if (HasUserId()) {
      OnUserIdStateChange();
    } else {
      AuthenticationController::AssignedPlayerIdAction() += {this, [this] { OnUserIdStateChange(); }};
    }
  }
  bool HasUserId() const override { return AuthenticationController::IsAuthenticated(); }
  std::string UserId() const override { return AuthenticationController::PlayerId(); }
  // This makes UserIdHandler::RunUserLinkLogic return before it raises a request, so the empty
  // OnUserLinkRequested of the base is not reached from there.
  bool GameplayDependant() const override { return false; }
};
static const engine::Registered<UserIdRetrievalAuthentication> registered;

}  // namespace Zorv::EarningHub

// The phone's games service.
#pragma once

#include "engine/platform/games_sign_in.h"
#include "services/stand_in.h"

namespace services {

// All phones of an outside folder are one person's, whose id stands in its "games_account.txt"; without that file it
// is "miner". Signing in by hand shows a dialog with "Sign in" and "Cancel". Offline, a phone that is signed in stays
// so, but gets no code.
class GamesSignInStandIn : public engine::GamesSignIn, public StandIn {
 public:
  using Interface = engine::GamesSignIn;

  void Activate() override { Note("Activate"); }
  void Authenticate(engine::Action<engine::SignInStatus> onAnswer) override;
  void ManuallyAuthenticate(engine::Action<engine::SignInStatus> onAnswer) override;
  bool IsAuthenticated() const override { return !userId.empty(); }
  std::string UserId() const override { return userId; }
  void RequestServerSideAccess(engine::Action<std::string> onCode) override;

  // For the sign-ins to come, on every phone: a test that wants two players gives each an id before the start.
  static void SetAccount(const std::string& id);

  bool signsInSilently = true;

 private:
  void Conclude(engine::SignInStatus status, const engine::Action<engine::SignInStatus>& onAnswer);

  std::string userId;
};

}  // namespace services

#include "services/backend/games_sign_in_stand_in.h"

#include "engine/platform/system_overlay.h"
#include "engine/storage/files.h"
#include "engine/storage/guid.h"
#include "engine/text/strings.h"
#include "services/backend/backend_stand_in.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {
namespace {

using engine::Action;
using engine::SignInStatus;

std::filesystem::path AccountFile() { return Outside::File("games_account.txt"); }

// Read afresh at each use, so a new id counts from the next sign-in; a player who is already
// signed in keeps the old one.
std::string Account() {
  return engine::Files::Exists(AccountFile()) ? engine::Trim(engine::Files::ReadText(AccountFile())) : "miner";
}

}  // namespace

void GamesSignInStandIn::SetAccount(const std::string& id) { engine::Files::WriteText(AccountFile(), id); }

void GamesSignInStandIn::Authenticate(Action<SignInStatus> onAnswer) {
  Note("Authenticate");
  // Being offline isn't looked at here, unlike in signing in by hand.
  if (Failure()) return Conclude(SignInStatus::InternalError, onAnswer);
  Conclude(signsInSilently ? SignInStatus::Success : SignInStatus::Canceled, onAnswer);
}

void GamesSignInStandIn::ManuallyAuthenticate(Action<SignInStatus> onAnswer) {
  Note("ManuallyAuthenticate");
  if (Failure() || !Outside::IsOnline()) return Conclude(SignInStatus::InternalError, onAnswer);
  engine::SystemOverlay::Show({.kind = engine::OverlayKind::Dialog,
                               .title = "Games",
                               .message = "Sign in as " + Account() + "?",
                               .buttons = {{"Sign in", [=, this] { Conclude(SignInStatus::Success, onAnswer); }},
                                           {"Cancel", [=, this] { Conclude(SignInStatus::Canceled, onAnswer); }}}});
}

void GamesSignInStandIn::Conclude(SignInStatus status, const Action<SignInStatus>& onAnswer) {
  Answer([=, this] {
    // Set before the callback, which may ask for the id or a code right away. A canceled or failed
    // attempt leaves an earlier sign-in as it was.
    if (status == SignInStatus::Success) userId = Account();
    onAnswer(status);
  });
}

void GamesSignInStandIn::RequestServerSideAccess(Action<std::string> onCode) {
  Note("RequestServerSideAccess");
  // An empty code is how the caller learns that there is none.
  if (Failure() || !Outside::IsOnline() || !IsAuthenticated()) return Answer([onCode] { onCode(""); });
  const std::string code = "server-auth-" + engine::Guid::New().ToString();
  // The backend must know the code before the client hears it and logs in with it. It stands for
  // the player who signed in, even if the account file has changed since.
  Get<BackendStandIn>().ExpectServerAuthCode(code, userId);
  Answer([onCode, code] { onCode(code); });
}

static const Installed<GamesSignInStandIn> installed;

}  // namespace services

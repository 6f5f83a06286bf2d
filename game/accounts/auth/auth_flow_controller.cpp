/*
 * Brings the player from the first scene to a logged-in account: first with the primary identity,
 * then, if that has no account, with the first-party one, and last by making a new account. Each
 * step is a free function that calls the next, often from a callback, so the flow lives in these
 * calls and not in a state variable. Timeouts repeat a step at once, and most other failures wait
 * some seconds. One flag keeps a second flow from starting, and OnEndAuthFlow clears it. A
 * first-party sign-in that comes late is linked after the flow has ended.
 */
#include "game/accounts/auth/auth_flow_controller.h"

#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "game/accounts/auth/auth_component.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/log_categories.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::Authentication {
namespace {

using Controller = AuthenticationController;
using Self = AuthFlowController;
using Timing::TimeCallbackHandler;
using enum AuthenticateErrorType;

constexpr Debugging::CategoryLog<Debugging::AuthenticationLogs> kLog;

constexpr float kSecondsBeforeFlow = 0.2f;
constexpr float RetryProcessDelay = 5;
constexpr int kRecoveryAttempts = 3;

// Set in BeginAuthFlow and cleared only in OnEndAuthFlow. It stays set while a step waits for its
// retry, so no second flow can start in between. TryLink also reads it to learn whether the flow
// is waiting for the link.
constinit engine::Static<bool> isRunningAuthFlow;

void FirstPassAuthenticatePrimary(bool tryRecoveryIfAccountDoesntExist);
void FollowLateSignIn();
void TryAutoAuthenticateFirstPartyRecoveryAccount();

void Report(AuthFlowStage stage) { Self::AuthFlowStageReachedAction().RaiseGuarded(stage); }
void RetryLater(const engine::Action<>& step) {
  TimeCallbackHandler::CallbackAfterUnscaledTime(RetryProcessDelay, step);
}

// The flag and the loading screen are put back before anyone is told, so a listener finds the flow
// ended and could begin a new one.
void OnEndAuthFlow() {
  *isRunningAuthFlow = false;
  Controller::EnableLoadingUi(true);
  // Asked of the controller and not passed in, since success here means being logged in. A link
  // that failed on the way still ends in Completed.
  const bool succeeded = Controller::IsAuthenticated();
  Report(succeeded ? AuthFlowStage::Completed : AuthFlowStage::Failed);
  (succeeded ? Self::AuthFlowSuccessAction() : Self::AuthFlowFailAction()).RaiseGuarded();
  if (succeeded) FollowLateSignIn();
}

// Calls onProcessConcluded in the end whether the link was made, refused or unnecessary, and
// doesn't say which, because the login stands without it.
void TryLink(AuthComponent& firstParty, const engine::Action<>& onProcessConcluded) {
  const auto leave = [&](const std::string& reason) {
    kLog.Info(reason);
    onProcessConcluded();
  };
  kLog.Info("Continue try to link first party account. First party account type: " + firstParty.FullName());
  if (!Controller::IsAuthenticated()) return leave("Exiting link. Is not authenticated at all");
  // Only a player who was asked before and isn't signed in is skipped. One who was never asked
  // goes on, and the link itself then brings up the sign-in.
  if (!firstParty.IsLoggedIntoPlatform() && firstParty.HasTriedLoginToPlatform()) {
    return leave("Exiting link. Is not logged into first party platform and has tried to login before");
  }

  // The account's details are read through a pointer, so the check for a login above has to come
  // first.
  const auto linkedId =
      firstParty.TryGetPlatformUserIdFromAccountInfo(Controller::PrimaryAccountPlayerCombinedInfo()->AccountInfo);
  if (linkedId) {
    kLog.Info("First party account is linked");
    // Reached only with a linked id, so two missing ids can't pass for a match. Linked to A and
    // signed in as A there is nothing to do; signed in as B, the link goes ahead.
    if (linkedId == firstParty.PlatformUserId()) return leave("Exiting link. Is already authenticated");
    kLog.Info("Linked first party user ID doesn't match current user ID");
  }

  kLog.Info("Making link first party auth component call");
  const auto linked = [onProcessConcluded] {
    kLog.Info("Conclude try link first party account. SUCCESS");
    onProcessConcluded();
  };
  const auto failed = [&firstParty, onProcessConcluded](const AuthenticateError& error) {
    kLog.Info("Conclude try link first party account. FAILED TO LINK");
    // Nobody waits for a link that follows later, and the next start tries again.
    if (error.MainErrorType != Timeout || !*isRunningAuthFlow) return onProcessConcluded();
    kLog.Info("Process timed out. Will try link first party account again");
    // Starts from the top and not just with the request, so a sign-in that changed in the meantime
    // is taken into account. There is no limit on the repeats while the flow runs.
    TryLink(firstParty, onProcessConcluded);
  };
  // It replaces the linked player all the same. Force would also cut the new one off from a mine of their own, unasked.
  Controller::LinkAccount(firstParty, /*forceLink=*/false, linked, failed);
}

void TryLinkFirstPartyAccount(const engine::Action<>& onProcessConcluded) {
  kLog.Info("Try link first party account process start");
  if (AuthComponent* firstParty = Controller::GetPlatformFirstPartyAuthComponent()) {
    // The link may start now or only when the platform's own sign-in has ended, so returning from
    // here doesn't mean that the process is over.
    return firstParty->AfterPlatformSignIn([=] { TryLink(*firstParty, onProcessConcluded); });
  }
  kLog.Info("Exiting link. No first party account found");
  onProcessConcluded();
}

// The flow doesn't wait for a sign-in that hangs. It may yet lead to the player's mine, and then they choose.
void FollowLateSignIn() {
  AuthComponent* firstParty = Controller::GetPlatformFirstPartyAuthComponent();
  // A player who is signed in already had their link tried during the flow.
  if (!firstParty || firstParty->IsLoggedIntoPlatform()) return;
  firstParty->AfterLatePlatformSignIn([firstParty] {
    // The sign-in may also end without the player being signed in, and then nothing is shown or
    // changed.
    if (!firstParty->IsLoggedIntoPlatform()) return;
    Controller::EnableLoadingUi(false);  // The player is in the mine by now.
    TryLink(*firstParty, [] { Controller::EnableLoadingUi(true); });
  });
}

// The last resort, which doesn't give up: a timeout tries again at once, another failure after the
// delay. The flow therefore leaves this step only through success.
void TryCreateNewAccount() {
  const auto created = [] {
    kLog.Info("Received success callback from creating new local account");
    OnEndAuthFlow();
  };
  const auto failed = [](const AuthenticateError& error) {
    if (error.MainErrorType == Timeout) {
      kLog.Info("Received FAILED callback from creating new local account. Process timed out. Will try again");
      return TryCreateNewAccount();
    }
    kLog.Info("Received FAILED callback from creating new local account. Will try again in {0} seconds",
              RetryProcessDelay);
    // Listeners can hear Failed several times before Completed, as the flow is still running and
    // only waits for its next try.
    Report(AuthFlowStage::Failed);
    Self::AuthErrorAction().RaiseGuarded(error);
    RetryLater(&TryCreateNewAccount);
    Self::AuthFlowFailAction().RaiseGuarded();
  };
  Report(AuthFlowStage::CreateNewAccount);
  Controller::CreateNewLocalAccount(created, failed);
}

void AttemptRecovery(AuthComponent& firstParty, int attempt);

void OnRecovered() {
  kLog.Info("First party recovery account authenticate success");
  // An earlier attempt has linked the device, and timed out before the account was read.
  if (!Controller::IsAuthenticated()) return FirstPassAuthenticatePrimary(true);
  // No link step is needed, since the first-party identity is the one that has just logged in.
  OnEndAuthFlow();
}

// The attempt number counts external failures in a row, starting at 1. Other errors either leave
// recovery or begin it anew.
void OnRecoveryFailed(AuthComponent& firstParty, int attempt, const AuthenticateError& error) {
  kLog.Info("First party recovery account authenticate fail. Error: " + error.TypeName());
  switch (error.MainErrorType) {
    case ExternalLoginFail:
      // Failures at attempts 1 and 2 start attempts 2 and 3; a failure at 3 moves on to a new
      // account, so there are three tries in all.
      if (attempt == kRecoveryAttempts) return TryCreateNewAccount();
      kLog.Info("External login fail, so will try authenticate again. Attempt {0}/{1}", attempt, kRecoveryAttempts);
      return AttemptRecovery(firstParty, attempt + 1);
    case Timeout:
      // Only the last read failed. Another games login would hold back server functions and uploads for the whole run.
      if (Controller::IsAuthenticated()) return OnEndAuthFlow();
      kLog.Info("Process timed out. Will try and authenticate first party recovery account again");
      // Goes back to the start of recovery, which also sets the attempt number back to 1.
      return TryAutoAuthenticateFirstPartyRecoveryAccount();
    case UserCancelled:
      Report(AuthFlowStage::UserCancelledRecovery);
      kLog.Info("User cancelled first party login. Now will call create account");
      return TryCreateNewAccount();
    default:
      Self::AuthErrorAction().RaiseGuarded(error);
      kLog.Info("Auth Flow will now wait {0} seconds and then will start whole process again", RetryProcessDelay);
      // The delayed start works only together with the line below: if the flag stayed set,
      // BeginAuthFlow would return without doing anything.
      RetryLater(&Self::BeginAuthFlow);
      return OnEndAuthFlow();
  }
}

void AttemptRecovery(AuthComponent& firstParty, int attempt) {
  kLog.Info("Call authenticate with first party recovery auth component");
  // Creating is allowed here, so a games account with no mine behind it gets a new one in this
  // same request.
  Controller::AuthenticateComponent(
      AuthProcessNames::AutoAuthFirstParty, firstParty, /*allowCreateAccount=*/true, &OnRecovered,
      [&firstParty, attempt](const AuthenticateError& error) { OnRecoveryFailed(firstParty, attempt, error); });
}

void TryAutoAuthenticateFirstPartyRecoveryAccount() {
  AuthComponent* firstParty = Controller::GetPlatformFirstPartyAuthComponent();
  if (!firstParty) {
    kLog.Info(
        "Trying to authenticate with first party recovery account but no first party recovery auth component found. "
        "Will now try and create new account");
    return TryCreateNewAccount();
  }
  Report(AuthFlowStage::AuthRecovery);
  // A new account, made while the sign-in takes its second, would leave the player without their mine.
  firstParty->AfterPlatformSignIn([firstParty] { AttemptRecovery(*firstParty, 1); });
}

// Only a missing account leads away from the primary identity. Trouble with the network or the
// backend must not, or a player who has a mine could end up in a new, empty one.
void OnPrimaryFailed(bool tryRecovery, const AuthenticateError& error) {
  kLog.Info("Received fail callback from auth primary. Auth failed reason: " + error.TypeName());
  if (error.MainErrorType == Timeout) {
    kLog.Info("Process timed out. Will try and authenticate primary account again");
    return FirstPassAuthenticatePrimary(tryRecovery);
  }
  if (error.MainErrorType == AccountDoesntExist) {
    Report(AuthFlowStage::NoPrimaryFound);
    kLog.Info(tryRecovery ? "Will now try to authenticate with first party recovery account"
                          : "Will now try to create a new account");
    return tryRecovery ? TryAutoAuthenticateFirstPartyRecoveryAccount() : TryCreateNewAccount();
  }
  kLog.Info("Auth Flow will now wait {0} seconds and then will try to authenticate primary again", RetryProcessDelay);
  Self::AuthErrorAction().RaiseGuarded(error);
  Report(AuthFlowStage::Failed);
  // The flow isn't ended for the wait, so this calls the step directly and not BeginAuthFlow,
  // which the flag would stop.
  RetryLater([] { FirstPassAuthenticatePrimary(true); });
  Self::AuthFlowFailAction().RaiseGuarded();
}

void FirstPassAuthenticatePrimary(bool tryRecoveryIfAccountDoesntExist) {
  // True when a flow begins again after an earlier login. Only the link is left to try then.
  if (Controller::IsAuthenticated()) {
    kLog.Info("Primary is already authenticated. Calling complete");
    return TryLinkFirstPartyAccount(&OnEndAuthFlow);
  }
  Report(AuthFlowStage::AuthPrimary);
  kLog.Info("Calling Authenticate Primary auth component");
  Controller::AuthenticatePrimary(
      [] {
        kLog.Info("Received success callback from auth primary");
        TryLinkFirstPartyAccount(&OnEndAuthFlow);
      },
      [=](const AuthenticateError& error) { OnPrimaryFailed(tryRecoveryIfAccountDoesntExist, error); });
}

void OnLoadedFirstValidScene() {
  TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsBeforeFlow, &Self::BeginAuthFlow);
}

const engine::StartupHook hook(&Self::Initialize);

}  // namespace

void AuthFlowController::Initialize() {
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &OnLoadedFirstValidScene;
}

void AuthFlowController::BeginAuthFlow() {
  // The components are checked first, so that the flag isn't set when there is nothing to run. The
  // exchange sets the flag and tells whether it was set before, in one step.
  if (!Controller::HasAuthComponents() || std::exchange(*isRunningAuthFlow, true)) return;
  kLog.Info("Begin Auth Flow");
  // May run through several steps, or even to the end, before it returns, so listeners can hear of
  // later stages ahead of Begun.
  FirstPassAuthenticatePrimary(true);
  AuthFlowStartAction().RaiseGuarded();
  Report(AuthFlowStage::Begun);
  // A flow that had nothing to do has ended, and handed the loading screen back already.
  if (IsRunningAuthFlow()) Controller::EnableLoadingUi(false);
}

bool AuthFlowController::IsRunningAuthFlow() { return *isRunningAuthFlow; }

}  // namespace Zorv::Authentication

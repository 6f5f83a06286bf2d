/*
 * Runs logins and links one at a time and keeps the account that comes of them. A login asks its
 * component; if the device has no account yet, or the component's account is missing while another
 * is signed in, it goes on as a link. Once the primary account is active, RefreshPlayerAccountInfo
 * reads the player's info, passes it to the components, stores it and lets held server functions
 * go. The processes and the static methods share one State, whose runningProcess decides whether a
 * new process may begin. Initialize has to fill the list of components before any of them is asked
 * for.
 */
#include "game/accounts/auth/authentication_controller.h"

#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "engine/storage/preferences.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "engine/time/time.h"
#include "game/accounts/auth/auth_component.h"
#include "game/accounts/log_categories.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::Authentication {
namespace {

using engine::Action;
using engine::Backend;
using Self = AuthenticationController;
using enum AuthenticateErrorType;

constexpr Debugging::CategoryLog<Debugging::AuthenticationLogs> kLog;

// With another key, the ids cached on devices would no longer be found: PlayerId would be empty
// before the login, and AssignedIdForFirstTimeOnDeviceAction would be raised once more.
constexpr const char* kCachedPlayerIdKey = "AuthenticationCachedPlayerId";
constexpr const char* kOneAtATime =
    "Can't run more than one authenticate process at a time. It'd be a bloody nightmare";

struct State {
  std::vector<std::shared_ptr<AuthComponent>> authComponents;  // The primary one first.
  bool loadingUiEnabled = false;
  // The address of the process that has the turn, or null if none has. It is compared and never
  // dereferenced, so it does not keep the process alive.
  const void* runningProcess = nullptr;
  // Whether the device's own login is known to lead to an account. A primary login or a link of
  // the primary component sets it, and a primary login that finds no account clears it.
  bool primaryAccountExists = false;
  // Whether the current session is that of the primary account. A successful login by another
  // component turns it off, and it decides whether server functions go out and whether account
  // info is stored.
  bool primaryAccountIsActive = false;
  std::optional<Self::CombinedInfo> primaryAccountPlayerCombinedInfo;
  engine::Event<> heldServerFunctions;
};
constinit engine::Static<State> state;

std::string CachedPlayerId() { return engine::Preferences::GetString(kCachedPlayerIdKey); }

void DisplayLoading(bool display) { UI::LoadingScreenController::Display(display, typeid(Self)); }

// What a login and a link share. It lives for as long as one of its callbacks is awaited.
class Process {
 public:
  Process(AuthComponent& component, Action<> onComplete, OnAuthFail onFail)
      : component(component), onComplete(std::move(onComplete)), onFail(std::move(onFail)) {}

 protected:
  // The turn is taken before the event is raised, so a handler that tries to begin another process
  // is refused.
  void Occupy(const std::string& name) const {
    SetRunning(this);
    Self::StartedAuthenticateProcessAction().RaiseGuarded({&component, name});
  }
  // A callback may have begun the next process, and that one goes on.
  void Release() const {
    if (state->runningProcess == this) SetRunning(nullptr);
  }

  AuthComponent& component;
  Action<> onComplete;
  OnAuthFail onFail;

 private:
  static void SetRunning(const Process* process) {
    // The loading screen follows the turn only while the loading UI is enabled; EnableLoadingUi
    // catches up when that changes halfway through a process.
    if (state->loadingUiEnabled) DisplayLoading(process != nullptr);
    state->runningProcess = process;
  }
};

class LoginProcess : public Process, public std::enable_shared_from_this<LoginProcess> {
 public:
  using Process::Process;

  void Run(const std::string& processName, bool allowCreateAccount) {
    name = processName;
    kLog.Info("Start authenticating component: " + component.ClassName() +
              ". Allow create account if non found: " + engine::ToText(allowCreateAccount));
    Occupy(name);
    // shared_from_this needs an object that a shared_ptr already owns, which is why processes are
    // made with make_shared. On a plain object it would throw.
    component.Authenticate(allowCreateAccount, {shared_from_this(), &LoginProcess::OnLoggedIn},
                           {shared_from_this(), &LoginProcess::OnLoginFailed});
  }

 private:
  void OnLoggedIn() {
    kLog.Info("AuthComponent " + component.ClassName() +
              " auth complete. Platform User ID: " + component.PlatformUserId().value_or(""));
    state->primaryAccountIsActive = component.IsPrimaryAuth();
    if (component.IsPrimaryAuth()) state->primaryAccountExists = true;
    // On a new device the primary login finds no account, so primaryAccountExists is false. If
    // another component then logs in, this line doesn't return, the device is linked by force, and
    // OnLinked sets both flags. With the flag already true, no link is made.
    if (state->primaryAccountExists) return Complete();
    kLog.Info(
        "Primary account isn't linked to any recoverable account. Now will try to link to the recoverable account that "
        "just authenticated");
    Link(Self::PrimaryAuthComponent());
  }

  void OnLoginFailed(AuthenticateError error) {
    // The component isn't told which process it was asked for, so the name is filled in here
    // before the error is logged or passed on.
    error.AuthenticateProcess = name;
    kLog.Info("Authentication error: " + error.ToString());
    if (error.MainErrorType != AccountDoesntExist) {
      kLog.Info("Authentication of component " + component.ClassName() + " has failed. Ending auth process");
      Fail(error);
      return Self::AuthenticateUnhandledErrorAction().RaiseGuarded();
    }
    // It is enough that one component is signed in, as the link goes to the account of the current
    // session. LinkProcess may still refuse: a component other than the primary needs the primary
    // account to be active, and without that the login ends in OnLinkFailed.
    if (std::ranges::any_of(state->authComponents, &AuthComponent::IsAuthenticated)) {
      kLog.Info("Account not found. Will try and link auth component to already authenticated component");
      return Link(component);
    }
    kLog.Info(
        "Account not found. No other authentication components are authenticated. Authentication of this auth "
        "component has failed");
    Fail(error);
    if (component.IsPrimaryAuth()) state->primaryAccountExists = false;
    Self::AccountNotFoundAction().RaiseGuarded(&component);
  }

  // The device can only be linked by force. It has no account here, so nothing is taken from one.
  void Link(AuthComponent& unlinked) {
    // LinkProcess refuses while a process has the turn, so this login has to give it up first; the
    // link then takes the turn for itself.
    Release();
    Self::LinkAccount(unlinked, unlinked.IsPrimaryAuth(), {shared_from_this(), &LoginProcess::Complete},
                      {shared_from_this(), &LoginProcess::OnLinkFailed});
  }

  void OnLinkFailed(const AuthenticateError& error) {
    kLog.Info("Failed to link auth component " + component.ClassName() +
              " Ending auth process. Error: " + error.ToString());
    Self::AuthenticateUnhandledErrorAction().RaiseGuarded();
    Fail(error);
  }

  void Complete() {
    Release();
    // Read after a possible link, which has turned the flag on by then. A login by another
    // component that needed no link finds it off, and completes without reading the account info.
    if (!state->primaryAccountIsActive) {
      kLog.Info("Has authenticated non primary account. Auth component process is complete");
      End(std::nullopt);
      return onComplete();
    }
    kLog.Info("Has authenticated primary account. Now we'll get the player account info");
    Self::RefreshPlayerAccountInfo({shared_from_this(), &LoginProcess::OnInfoRead},
                                   {shared_from_this(), &LoginProcess::OnInfoFailed});
  }

  // RefreshPlayerAccountInfo has stored the info before this runs, so the caller and the handlers
  // can read the new account. The primary event is raised whatever component logged in, since only
  // an active primary account leads here.
  void OnInfoRead() {
    End(std::nullopt);
    onComplete();
    Self::PrimaryAuthenticationCompleteAction().RaiseGuarded();
    Self::AuthenticationCompleteAction().RaiseGuarded(&component);
    kLog.Info("Has authenticated primary and also successfully got primary account info");
  }

  // The login itself has succeeded by now and is not undone: the flags stay as they are, although
  // the caller is told of a failure.
  void OnInfoFailed(const AuthenticateError& error) {
    kLog.Error("After authenticating, failed to get account info. This error is unhandled. Error type: " +
               error.TypeName() + ". AuthComponentType: " + error.AuthComponentType +
               ". AuthComponentError: " + error.AuthPlatformErrorType + ". Process: " + error.AuthenticateProcess);
    if (error.AuthPlatformErrorType == "RequestViewConstraintParamsNotAllowed") {
      kLog.Error(
          "Most likely reason for error is not having Locations enabled on Playfab dashboard under Client Profile "
          "Options");
    }
    Self::AuthenticateUnhandledErrorAction().RaiseGuarded();
    Fail(error);
  }

  // The turn is given up before onFail, so the caller can begin the next login inside its
  // callback. The start of that one is then announced before the conclusion of this one.
  void Fail(const AuthenticateError& error) {
    Release();
    kLog.Warning("Failed to authenticate auth component " + component.ClassName() + ". Error: " + error.ErrorMessage);
    onFail(error);
    End(error);
  }

  void End(std::optional<AuthenticateError> error) {
    // Counted from the creation of the process, so a link and the reading of the info are
    // included: 2 seconds for the login, 1 for the link and 0.5 for the info make 3.5.
    const double seconds = (engine::Time::UtcNow() - start).TotalSeconds();
    Self::ConcludedAuthenticateProcessAction().RaiseGuarded({&component, name, std::move(error), seconds});
  }

  std::string name;
  engine::DateTime start = engine::Time::UtcNow();
};

class LinkProcess : public Process, public std::enable_shared_from_this<LinkProcess> {
 public:
  using Process::Process;

  void Run(bool forceLink) {
    kLog.Info("Start linking auth component: " + component.ClassName());
    if (const std::optional<std::string> refusal = Refusal(forceLink)) {
      kLog.Warning(*refusal);
      // A refused link has never had the turn. Release compares the address, so the Fail called
      // here leaves the process that is running in its place.
      return Fail(AuthenticateError::Of(LogicError, AuthProcessNames::LinkAccount, &component, *refusal));
    }
    Occupy(AuthProcessNames::LinkAccount);
    component.LinkAccount(forceLink, {shared_from_this(), &LinkProcess::OnLinked},
                          {shared_from_this(), &LinkProcess::OnLinkError});
  }

 private:
  // Returns the reason, or nothing if the link may go ahead. LoginProcess passes force exactly
  // when the component is the primary one, so the second refusal can only meet other callers.
  std::optional<std::string> Refusal(bool forceLink) const {
    if (Self::IsAuthenticating()) return std::string(kOneAtATime) + ". Failed link process";
    if (component.IsPrimaryAuth() && !forceLink) {
      return "If you want to link Primary to current account, use forceLink. There shouldn't be a scenario where you "
             "would want to link primary but not force it";
    }
    if (!component.IsPrimaryAuth() && !state->primaryAccountIsActive) {
      return "Cannot link to Primary as the Primary AuthComponent isn't authenticated";
    }
    return std::nullopt;
  }

  void OnLinked() {
    // Set before the refresh, because that stores the info only if the primary account is active.
    // For another component nothing changes, as Refusal has already required an active primary
    // account.
    if (component.IsPrimaryAuth()) state->primaryAccountExists = state->primaryAccountIsActive = true;
    Release();
    kLog.Info("On link complete, refresh primary account player info");
    Self::RefreshPlayerAccountInfo({shared_from_this(), &LinkProcess::OnInfoRead},
                                   {shared_from_this(), &LinkProcess::OnInfoFailed});
  }

  void OnInfoRead() {
    Self::AuthenticationCompleteAction().RaiseGuarded(&component);
    onComplete();
    // If a login asked for this link, onComplete has just sent it to read the info again, and it
    // raises this event itself when that is done. Handlers can thus be called twice for one login.
    if (component.IsPrimaryAuth()) Self::PrimaryAuthenticationCompleteAction().RaiseGuarded();
    kLog.Info("Successfully linked auth component " + component.ClassName());
  }

  // The backend has accepted the link by this point, and nothing here takes it back; only the
  // reading of the info has failed.
  void OnInfoFailed(const AuthenticateError& error) {
    kLog.Error("Failed to link auth component " + component.ClassName() + ". Error: " + error.ToString());
    Self::AuthenticateUnhandledErrorAction().RaiseGuarded();
    Fail(error);
  }

  void OnLinkError(const AuthenticateError& error) {
    Fail(error);
    // The login belongs to another account, so there are two to choose from. The handlers get the
    // primary component and this one, and the error isn't raised as unhandled.
    if (error.MainErrorType == AccountResolveIssue) {
      kLog.Info("Failed to get player account info because multiple accounts are discovered. Error: " +
                error.ToString());
      return Self::MultipleAccountsDetectedAction().RaiseGuarded({&Self::PrimaryAuthComponent(), &component});
    }
    kLog.Error("Failed to get player account info. Error: " + error.TypeName() + " " + error.ErrorMessage);
    Self::AuthenticateUnhandledErrorAction().RaiseGuarded();
  }

  void Fail(AuthenticateError error) {
    error.AuthenticateProcess = AuthProcessNames::LinkAccount;
    Release();
    kLog.Warning("Failed to link auth component " + component.ClassName() + ". Error: " + error.ErrorMessage);
    onFail(error);
  }
};

void TakeAsPrimaryAccount(const Self::CombinedInfo& info, bool hadCachedPlayerId) {
  // Stored first, because PlayerId is read from it for the cache, for the held calls and for the
  // event below.
  state->primaryAccountPlayerCombinedInfo = info;
  engine::Preferences::SetString(kCachedPlayerIdKey, Self::PlayerId());
  engine::Preferences::FlushSoon();
  // The held calls are moved out before they run, so a call that is held meanwhile lands in a new
  // event and not in the one being raised.
  std::exchange(state->heldServerFunctions, {}).RaiseGuarded();
  Self::AssignedPlayerIdAction().RaiseGuarded(Self::PlayerId());
  if (!hadCachedPlayerId) Self::AssignedIdForFirstTimeOnDeviceAction().RaiseGuarded();
}

// Not if the account is linked to another player than the one who is signed in.
bool LeadsToPrimaryAccount(const AuthComponent& component) {
  const auto& primary = state->primaryAccountPlayerCombinedInfo;
  const auto linkedId = primary ? component.TryGetPlatformUserIdFromAccountInfo(primary->AccountInfo) : std::nullopt;
  // If the account is linked to "A1" and the component is signed in as "B2", this is false. A
  // component without a user id takes the linked id itself and passes. Without stored info, or
  // without a link, the result is false.
  return linkedId && linkedId == component.PlatformUserId().value_or(*linkedId);
}

const engine::StartupHook hook(&Self::Initialize);

}  // namespace

void AuthenticationController::Initialize() {
  engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("player", PlayerId()); };

  auto components = Helper::AssemblyHelper::CreateInstancesOf<AuthComponent>();
  // Dropped before the count, so a build may contain several primary components as long as exactly
  // one is valid on the platform it runs on.
  std::erase_if(components, [](const auto& component) { return !component->ValidOnCurrentPlatform(); });
  if (const auto primaries = std::ranges::count_if(components, &AuthComponent::IsPrimaryAuth); primaries != 1) {
    throw engine::Error("Authentication only allows one primary authentication component. Found " +
                        std::to_string(primaries) + " valid primary auth components");
  }
  // The stable version keeps the other components in the order they were created in, and the
  // first-party search takes the first match.
  std::ranges::stable_partition(components, &AuthComponent::IsPrimaryAuth);
  state->authComponents = components;

  std::vector<std::string> names;
  for (const auto& component : components) names.push_back(component->ClassName());
  kLog.Info("Auth Controller Initialize. Auth Components created: " + engine::Join(names, ","));
  for (int id = 0; const auto& component : components) {
    // The id is the index in the list, and GetAuthComponent looks the component up by it. The list
    // must not be reordered or shortened after this.
    component->Meta().Id = id++;
    component->Initialize();
  }
  PrimaryAuthenticationCompleteAction() +=
      [] { kLog.Info("Primary AuthComponent Authenticated. Player ID: " + PlayerId()); };
}

std::string AuthenticationController::PlayerId() {
  // Before a login this is the id that an earlier run cached, and it is empty if there is none.
  return IsAuthenticated() ? PrimaryAccountPlayerCombinedInfo()->AccountInfo.PlayFabId : CachedPlayerId();
}

const std::optional<Self::CombinedInfo>& AuthenticationController::PrimaryAccountPlayerCombinedInfo() {
  return state->primaryAccountPlayerCombinedInfo;
}

bool AuthenticationController::PrimaryAccountIsActive() { return state->primaryAccountIsActive; }

void AuthenticationController::ExecuteServerFunction(const Backend::FunctionCall& call,
                                                     Action<Backend::FunctionAnswer> onResult,
                                                     Backend::OnError onError) {
  const auto send = [=] { engine::Platform::Get<Backend>().ExecuteFunction(call, onResult, onError); };
  if (PrimaryAccountIsActive()) return send();
  // The call remembers who made it. Held for "P1" and let go after a login as "P2", it ends in an
  // error and does not act on the wrong account. If nobody was signed in, it runs for whoever logs
  // in.
  state->heldServerFunctions += [=, caller = IsAuthenticated() ? PlayerId() : ""] {
    if (caller.empty() || caller == PlayerId()) return send();
    onError({engine::BackendErrorCode::NotAuthenticated, "The player has moved to another account."});
  };
}

bool AuthenticationController::HasAuthComponents() { return !state->authComponents.empty(); }
AuthComponent& AuthenticationController::GetAuthComponent(int id) { return *state->authComponents.at(id); }

AuthComponent* AuthenticationController::GetPlatformFirstPartyAuthComponent() {
  const auto found = std::ranges::find_if(state->authComponents, &AuthComponent::IsFirstPartyLogin);
  return found == state->authComponents.end() ? nullptr : found->get();
}

void AuthenticationController::AuthenticatePrimary(const Action<>& onComplete, const OnAuthFail& onFail) {
  AuthenticateComponent(AuthProcessNames::AuthenticatePrimary, PrimaryAuthComponent(), false, onComplete, onFail);
}

// Differs from AuthenticatePrimary in the name and in the permission to create an account. Without
// that permission, a missing account comes back as an error.
void AuthenticationController::CreateNewLocalAccount(const Action<>& onComplete, const OnAuthFail& onFail) {
  AuthenticateComponent(AuthProcessNames::CreateNewAccount, PrimaryAuthComponent(), true, onComplete, onFail);
}

void AuthenticationController::AuthenticateComponent(const std::string& authProcess, AuthComponent& authComponent,
                                                     bool allowCreateAccount, const Action<>& onComplete,
                                                     const OnAuthFail& onFail) {
  // A second login isn't queued. It fails at once through onFail, with no start or conclusion
  // announced, so analytics sees nothing of it.
  if (IsAuthenticating()) {
    kLog.Warning(kOneAtATime);
    return onFail(AuthenticateError::Of(LogicError, AuthProcessNames::Authenticate, &authComponent, kOneAtATime));
  }
  std::make_shared<LoginProcess>(authComponent, onComplete, onFail)->Run(authProcess, allowCreateAccount);
}

void AuthenticationController::LinkAccount(AuthComponent& authComponent, bool forceLink, const Action<>& onComplete,
                                           const OnAuthFail& onFail) {
  std::make_shared<LinkProcess>(authComponent, onComplete, onFail)->Run(forceLink);
}

void AuthenticationController::RefreshPlayerAccountInfo(const Action<CombinedInfo>& onComplete,
                                                        const OnAuthFail& onFail) {
  // Whether an id was cached is noted when the request begins, since TakeAsPrimaryAccount
  // overwrites the cache before it needs the answer.
  const auto onRead = [onComplete, hadCachedPlayerId = !CachedPlayerId().empty()](const CombinedInfo& info) {
    // The components come first, so that handlers of the events raised further down find their
    // state up to date.
    for (const auto& component : state->authComponents) component->RefreshState(info.AccountInfo);
    if (PrimaryAccountIsActive()) TakeAsPrimaryAccount(info, hadCachedPlayerId);
    AccountStateUpdatedAction().RaiseGuarded();
    onComplete(info);
  };
  kLog.Info("Refresh get player account info");
  // Without a component the request goes out for the current session and never begins a login.
  // Login and link processes can therefore call this without starting another process.
  GetPlayerAccountInfo(nullptr, DefaultGetAccountInfoRequestParams(), onRead, onFail);
}

void AuthenticationController::GetPlayerAccountInfo(AuthComponent* forSpecificAuthComponent,
                                                    const std::optional<InfoRequestParameters>& infoRequestParams,
                                                    const Action<CombinedInfo>& onComplete, const OnAuthFail& onFail) {
  AuthComponent* component = forSpecificAuthComponent;
  const auto fail = [onFail](const AuthenticateError& error) {
    kLog.Error("Failed to get player account info. GetPlayerAccountInfo process failed");
    onFail(error);
  };
  const Action<CombinedInfo> succeed = [onComplete](const CombinedInfo& info) {
    kLog.Info("Successfully got player account info. GetPlayerAccountInfo process complete");
    onComplete(info);
  };
  // Wrapped in a function because it either runs at once or serves as the onComplete of a login.
  // It copies what it needs, as this method may have returned by then.
  const auto request = [=, wanted = infoRequestParams.value_or(DefaultGetAccountInfoRequestParams())] {
    kLog.Info("Making request to get player account info");
    const GuardedRequest guard{component, AuthProcessNames::GetPlayerAccountInfo, kUsualTimeoutSeconds, fail};
    guard.Send(succeed, [&](Backend& backend, const auto&... callbacks) {
      return backend.GetPlayerCombinedInfo(wanted, callbacks...);
    });
  };

  if (!component || LeadsToPrimaryAccount(*component)) return request();
  const std::string name = component->ClassName();
  kLog.Info("Request to get player account info but auth component " + name +
            " is not authenticated yet. Calling authentication for component");
  // This is a full login with all its effects: it takes the turn, raises the events and, if the
  // component isn't the primary one, can leave the primary account inactive.
  AuthenticateComponent(
      AuthProcessNames::GetPlayerAccountInfo, *component, false, request, [=](const AuthenticateError& error) {
        kLog.Info("Failed to get player account info due to failed authentication on auth component " + name);
        fail(error);
      });
}

bool AuthenticationController::IsAuthenticating() { return state->runningProcess != nullptr; }
bool AuthenticationController::LoadingUiEnabled() { return state->loadingUiEnabled; }

void AuthenticationController::EnableLoadingUi(bool enable) {
  state->loadingUiEnabled = enable;
  // Enabling shows the screen only if a process is running, while disabling takes it away in any
  // case.
  if (!enable || IsAuthenticating()) DisplayLoading(enable);
}

}  // namespace Zorv::Authentication

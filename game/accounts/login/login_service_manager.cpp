/*
 * Makes the login platforms that are enabled on this system once the first valid scene has loaded,
 * keeps them by class, and routes logins and questions to them. Each platform reports when it is
 * ready, and may then be logged in at once with the origin "auto". Both Login overloads end in the
 * one that takes a platform reference, which wraps the platform's own login in a start and an end
 * event. The lookup and the subscriptions live in one static state.
 */
#include "game/accounts/login/login_service_manager.h"

#include <map>

#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "game/accounts/log_categories.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::LoginService {
namespace {

using engine::Action;
using Self = LoginServiceManager;

// The two maps are independent. The platform lookup stays empty until InitializePlatforms runs,
// while subscriptions can be made before that and wait for their platform.
struct State {
  bool isInitialized = false;
  std::map<Self::Platform, std::shared_ptr<LoginServicePlatform>> loginServicePlatformsLookup;
  // An event goes over its list as it was when the raise began, so no pass sees its own changes.
  std::map<Self::Platform, engine::Event<>> platformTypeToLoggedInCallbacksLookup;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<LoginServiceLogs> kLog(typeid(Self));
std::string NameOf(const LoginServicePlatform& platform) { return engine::SimpleName(typeid(platform)); }

// Gives null for a platform that was not made or was filtered out. The lookup keeps the ownership,
// so callers must not store or delete the pointer.
LoginServicePlatform* Find(Self::Platform platform) {
  const auto found = state->loginServicePlatformsLookup.find(platform);
  return found == state->loginServicePlatformsLookup.end() ? nullptr : found->second.get();
}

// A missing platform answers false to every question, which spares the public queries a null
// check.
bool Ask(Self::Platform platform, bool (LoginServicePlatform::*question)() const) {
  const LoginServicePlatform* found = Find(platform);
  return found && (found->*question)();
}

// The platform marks itself initialised before it calls this, so listeners of a login started here
// already see it as ready.
void OnPlatformInitialized(LoginServicePlatform& platform) {
  kLog.Info("Received platform " + NameOf(platform) + " has initialized");
  if (!platform.TryLoginOnInitialize()) return;
  kLog.Info("Platform " + NameOf(platform) + " returns that it should login on initialize. Calling login");
  Self::Login("auto", platform);
}

void InitializePlatforms() {
  kLog.Info("Initializing LoginServicePlatforms");
  auto platforms = Helper::AssemblyHelper::CreateInstancesOf<LoginServicePlatform>();
  std::erase_if(platforms, [](const auto& platform) { return !platform->EnabledOnCurrentPlatform(); });
  // All platforms enter the lookup before the first is initialised. Initialize may complete at
  // once and start a login, and its listeners may ask about any platform.
  for (const auto& platform : platforms) {
    const LoginServicePlatform& made = *platform;
    kLog.Info("Created platform instance: " + NameOf(made));
    // typeid on a reference to a polymorphic object yields the concrete class, which is the key
    // that callers pass in.
    state->loginServicePlatformsLookup[typeid(made)] = platform;
  }
  for (const auto& platform : platforms) {
    kLog.Info("Calling Initialize on platform " + NameOf(*platform));
    // The callback may come long after this function has returned. It holds a plain reference, and
    // the shared pointer in the lookup keeps the object alive for it.
    platform->Initialize([&ready = *platform] {
      kLog.Info("Received callback for initialization complete on platform " + NameOf(ready));
      OnPlatformInitialized(ready);
    });
  }
  // A platform that was ready at once may have started its login by now, so a
  // PlatformLoginStartAction can precede InitializedAction.
  state->isInitialized = true;
  Self::InitializedAction().RaiseGuarded();
}

const engine::StartupHook hook(&Self::OnRuntimeInitialize);

}  // namespace

void LoginServiceManager::OnRuntimeInitialize() {
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &InitializePlatforms;
}

bool LoginServiceManager::IsInitialized() { return state->isInitialized; }

void LoginServiceManager::Login(Platform platform, const std::string& requestOrigin, const Action<>& onComplete,
                                const OnLoginFail& onFail) {
  // The check also covers a platform that is missing, so Find can't return null here. A refusal on
  // this path reaches only onFail: it raises no start or end event.
  if (IsPlatformInitialized(platform)) return Login(requestOrigin, *Find(platform), onComplete, onFail);
  onFail({"", "Platform not initialized", LoginErrorType::PlatformNotInitialized});
}

void LoginServiceManager::Login(const std::string& requestOrigin, LoginServicePlatform& platform,
                                const Action<>& onComplete, const OnLoginFail& onFail) {
  const Platform type = typeid(platform);
  // The start time is captured now, and the duration is taken when the lambda is called. That is
  // after the caller's own callback, whose running time is therefore included.
  const auto announceEnd = [=, start = engine::Time::UtcNow()](std::optional<LoginError> error) {
    const double seconds = (engine::Time::UtcNow() - start).TotalSeconds();
    PlatformLoginEndAction().RaiseGuarded({type, requestOrigin, std::move(error), seconds});
  };
  kLog.Info("Login called. Origin {0}, Platform {1}", requestOrigin, NameOf(platform));
  PlatformLoginStartAction().RaiseGuarded({type, requestOrigin});

  // After a success the caller hears first, then the listeners of the end event, then the
  // platform's subscribers, and last those who wait until the subscribers have been told. Actions
  // held by AfterFirstLogin and AfterActiveLogin run after all of these, since the platform
  // releases them once this callback returns.
  platform.Login(
      [=, &platform] {
        kLog.Info("Login complete. Platform: {0}. Platform User ID: {1}", NameOf(platform),
                  platform.UserId().value_or(""));
        onComplete();
        announceEnd(std::nullopt);
        // Without subscribers the lookup adds an empty event here, and raising it calls nobody.
        state->platformTypeToLoggedInCallbacksLookup[type].RaiseGuarded();
        IterationThroughLoginCallbacksCompleteAction().RaiseGuarded();
      },
      [=, &platform](const LoginError& error) {
        kLog.Error("Login to platform {0} fail. Error code: {1}. Error message: {2}", NameOf(platform), error.ErrorCode,
                   error.ErrorMessage);
        // A login refused because another is active also arrives here, so it has a start and an
        // end event of its own. Subscribers of the platform aren't told of failures.
        onFail(error);
        announceEnd(error);
      });
}

void LoginServiceManager::AfterFirstLogin(Platform platform, const Action<>& action) {
  LoginServicePlatform* found = Find(platform);
  // A platform that doesn't exist here has no login to wait for, so the action runs at once
  // instead of being lost.
  found ? found->AfterFirstLogin(action) : action();
}

void LoginServiceManager::AfterActiveLogin(Platform platform, const Action<>& action) {
  LoginServicePlatform* found = Find(platform);
  found ? found->AfterActiveLogin(action) : action();
}

void LoginServiceManager::EnableForceLoginOnInitialize(Platform platform, const std::string& requestOrigin) {
  LoginServicePlatform* found = Find(platform);
  if (!found) return;
  found->EnableForceLoginOnInitialize();
  // Before initialisation only the flag is set, and it is up to the platform's
  // TryLoginOnInitialize whether it counts. Afterwards that question is no longer asked, so the
  // login has to be started here.
  if (found->IsInitialized() && !found->HasTriedLoginThisSession()) Login(platform, requestOrigin);
}

bool LoginServiceManager::IsPlatformInitialized(Platform platform) {
  return Ask(platform, &LoginServicePlatform::IsInitialized);
}

bool LoginServiceManager::IsPlatformLoginActive(Platform platform) {
  return Ask(platform, &LoginServicePlatform::IsLoginActive);
}

bool LoginServiceManager::IsPlatformLoggedIn(Platform platform) {
  return Ask(platform, &LoginServicePlatform::IsLoggedIn);
}

bool LoginServiceManager::HasPlatformConcludedLoginAttemptThisSession(Platform platform) {
  return Ask(platform, &LoginServicePlatform::HasConcludedLoginProcessThisSession);
}

bool LoginServiceManager::HasPlatformTriedLogin(Platform platform) {
  return Ask(platform, &LoginServicePlatform::HasTriedLogin);
}

bool LoginServiceManager::WillPlatformTryLoginOnInitialize(Platform platform) {
  return Ask(platform, &LoginServicePlatform::TryLoginOnInitialize);
}

std::optional<std::string> LoginServiceManager::TryGetPlatformUserId(Platform platform) {
  const LoginServicePlatform* found = Find(platform);
  std::optional<std::string> userId = found ? found->UserId() : std::nullopt;
  // An empty id is turned into no id, so a caller that gets a value can rely on it having text.
  return userId == "" ? std::nullopt : userId;
}

void LoginServiceManager::SubscribeToPlatformLogin(Platform platform, const Action<>& action) {
  state->platformTypeToLoggedInCallbacksLookup[platform] += action;
}

void LoginServiceManager::UnsubscribeFromPlatformLogin(Platform platform, const Action<>& action) {
  state->platformTypeToLoggedInCallbacksLookup[platform] -= action;
}

}  // namespace Zorv::LoginService

#include "game/accounts/auth/authentication_controller.h"

#include "engine/loop/hooks.h"
#include "engine/platform/app_facts.h"
#include "engine/storage/preferences.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Zorv::Authentication {
namespace {

using KnownInfo = std::optional<engine::Backend::PlayerCombinedInfo>;

constexpr const char* kCachedPlayerIdKey = "AuthenticationCachedPlayerId";

constinit engine::Static<KnownInfo> primaryAccount;
constinit engine::Static<engine::Event<>> heldCalls;

void OnAnswer(const KnownInfo& info) {
  if (!info) return;
  const bool isFirstOnDevice = AuthenticationController::PlayerId().empty();
  *primaryAccount = info;
  engine::Preferences::SetString(kCachedPlayerIdKey, info->AccountInfo.PlayFabId);
  engine::Preferences::FlushSoon();

  AuthenticationController::AssignedPlayerIdAction().RaiseGuarded(info->AccountInfo.PlayFabId);
  if (isFirstOnDevice) AuthenticationController::AssignedIdForFirstTimeOnDeviceAction().RaiseGuarded();
  std::exchange(*heldCalls, {}).Raise();
  AuthenticationController::AccountStateUpdatedAction().RaiseGuarded();
  AuthenticationController::PrimaryAuthenticationCompleteAction().RaiseGuarded();
}

void Initialize() {
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += [] {
    auto& backend = engine::Platform::Get<engine::Backend>();
    const auto& facts = engine::Platform::Get<engine::AppFacts>();
    backend.LoginWithAndroidDeviceID(
        facts.deviceId, facts.deviceModel, true,
        [&backend] { backend.GetPlayerCombinedInfo({true, true, true, true}, &OnAnswer, {}); }, {});
  };
}
const engine::StartupHook hook(&Initialize);

}  // namespace

std::string AuthenticationController::PlayerId() {
  return IsAuthenticated() ? (*primaryAccount)->AccountInfo.PlayFabId
                           : engine::Preferences::GetString(kCachedPlayerIdKey);
}

const KnownInfo& AuthenticationController::PrimaryAccountPlayerCombinedInfo() { return *primaryAccount; }

bool AuthenticationController::PrimaryAccountIsActive() { return IsAuthenticated(); }

void AuthenticationController::ExecuteServerFunction(const engine::Backend::FunctionCall& call,
                                                     engine::Action<engine::Backend::FunctionAnswer> onResult,
                                                     engine::Backend::OnError onError) {
  const auto send = [=] { engine::Platform::Get<engine::Backend>().ExecuteFunction(call, onResult, onError); };
  if (PrimaryAccountIsActive()) return send();
  *heldCalls += send;
}

}  // namespace Zorv::Authentication

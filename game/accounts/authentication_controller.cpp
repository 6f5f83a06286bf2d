/*
 * Once the first valid scene has loaded, asks the backend for the player's profile. The answer is
 * kept for the rest of the run and its id goes into the preferences, from which PlayerId() serves
 * a later run until that run has an answer of its own.
 */
#include "game/accounts/authentication_controller.h"

#include "engine/loop/hooks.h"
#include "engine/storage/preferences.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Zorv::Authentication {
namespace {

using CombinedInfo = std::optional<engine::Backend::PlayerCombinedInfo>;

constexpr const char* kCachedPlayerIdKey = "AuthenticationCachedPlayerId";

constinit engine::Static<CombinedInfo> primaryAccount;

void OnAnswer(const CombinedInfo& info) {
  if (!info) return;
  // Has to be read before the answer is stored: from then on PlayerId() returns the new id, and a
  // first time on the device would go unnoticed.
  const bool isFirstOnDevice = AuthenticationController::PlayerId().empty();
  *primaryAccount = info;
  engine::Preferences::SetString(kCachedPlayerIdKey, info->playerId);
  engine::Preferences::FlushSoon();

  AuthenticationController::AssignedPlayerIdAction().RaiseGuarded(info->playerId);
  if (isFirstOnDevice) AuthenticationController::AssignedIdForFirstTimeOnDeviceAction().RaiseGuarded();
  AuthenticationController::PrimaryAuthenticationCompleteAction().RaiseGuarded();
}

void Initialize() {
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() +=
      [] { engine::Platform::Get<engine::Backend>().GetPlayerCombinedInfo(&OnAnswer); };
}
const engine::StartupHook hook(&Initialize);

}  // namespace

std::string AuthenticationController::PlayerId() {
  return IsAuthenticated() ? (*primaryAccount)->playerId : engine::Preferences::GetString(kCachedPlayerIdKey);
}

const CombinedInfo& AuthenticationController::PrimaryAccountPlayerCombinedInfo() { return *primaryAccount; }

}  // namespace Zorv::Authentication

#include "game/device/privacy/privacy_manager.h"

#include <utility>

#include "engine/loop/hooks.h"
#include "engine/platform/system_links.h"
#include "game/device/privacy/privacy_consent_manager.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Zorv::Privacy {

using PrivacyConsent::PrivacyConsentManager;

constexpr std::string_view DefaultPrivacyUrl = "https://www.mine.example/privacy";

void PrivacyManager::Initialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &StartPrivacyFlow; }
static const engine::StartupHook hook(&PrivacyManager::Initialize);

bool PrivacyManager::HasCompletedAllPrivacyRequests() { return HasCompletedPrivacyConsentRequest(); }

bool PrivacyManager::HasCompletedPrivacyConsentRequest() {
  return PrivacyConsentManager::HasObtainedAllRequiredConsent();
}

void PrivacyManager::EnsureRequestsComplete(const engine::Action<>& action) {
  if (HasCompletedAllPrivacyRequests()) return action();
  PrivacyRequestsCompleteAction() +=
      [waiting = std::make_shared<engine::Action<>>(action)] { std::exchange(*waiting, {})(); };
}

void PrivacyManager::StartPrivacyFlow() {
  PrivacyConsentManager::RequestConsent([] {
    PrivacyStateUpdatedAction().RaiseGuarded();
    PrivacyRequestsCompleteAction().RaiseGuarded();
  });
}

void PrivacyManager::GoToZorvPrivacyWebpage() {
  engine::Platform::Get<engine::SystemLinks>().OpenAddress(DefaultPrivacyUrl);
}

}  // namespace Zorv::Privacy

// Helps a player whose save can't be repaired to write to the support.
#include <utility>

#include "engine/assets/resources.h"
#include "engine/loop/hooks.h"
#include "engine/text/strings.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/accounts/support/support_email_manager.h"

namespace Game::Support::BrokenSaveDetectionManager {
namespace {

constinit engine::Static<bool> hasOpenedEmail;

// Once a run: a download that is retried finds the same again every few seconds.
void OnBrokenSave() {
  if (std::exchange(*hasOpenedEmail, true)) return;
  const auto message = engine::Resources::Load<engine::TextAsset>("BrokenSaveEmailMessage");
  SupportEmailManager::OpenEmail("Marrowfen_SAVE_RECOVER " + Zorv::Authentication::AuthenticationController::PlayerId(),
                                 /*showLoading=*/true, message ? engine::TrimEnd(message->text) : "");
}

void Initialize() {
  Zorv::CloudSave::CloudSaveManager::DetectedBrokenSaveStateThatCannotBeFixedAction() += &OnBrokenSave;
}
const engine::StartupHook hook(&Initialize);

}  // namespace
}  // namespace Game::Support::BrokenSaveDetectionManager

/*
 * Ties a scene button to the hub: it shows the button while the hub has something to offer and
 * opens the hub on a press. The first enabling subscribes to platform changes and clicks, then
 * calls the hook for derived classes. From then on platform changes refresh the visibility, and a
 * press that opens the hub leads to the click sound and another hook.
 */
#include "game/earnhub/button/earnings_hub_button_handler.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/earnhub/earn_hub_audio_manager.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"

namespace Zorv::EarningHub::Link {

void EarningsHubButtonHandler::Initialize() {
  // WhenEnabled can come again after a disabling, and a second pass would subscribe twice.
  if (isInitialized) return;
  EarningHubPlatformManager::PlatformStateChanged() += {this, &EarningsHubButtonHandler::RefreshButtonStatus};
  button->OnClick() += {this, &EarningsHubButtonHandler::OnButtonPressed};
  OnInitialize();
  isInitialized = true;
}

void EarningsHubButtonHandler::WhenDestroyed() {
  if (isInitialized) OnDisposedOf();
}

void EarningsHubButtonHandler::RefreshButtonStatus() {
  // With V3 enabled the button shows even when the list of available platforms is empty.
  containerObject->SetActive(EarningHubManager::Settings().V3Settings()->enabled ||
                             !EarningHubPlatformManager::AvailablePlatforms().empty());
}

void EarningsHubButtonHandler::OnButtonPressed() {
  // A refused opening ends here, without sound or hook.
  if (!EarningHubManager::TryOpenEarningHub(/*showIdLinkIfNoUserId=*/true)) return;
  EarnHubAudioManager::PlayButtonClick();
  OnEarningHubButtonPressed();
}

void EarningsHubButtonHandler::Describe(engine::TypeOf<EarningsHubButtonHandler>& type) {
  type.Base<engine::Component>()
      .Field("containerObject", &EarningsHubButtonHandler::containerObject)
      .Field("button", &EarningsHubButtonHandler::button);
}
static const engine::Registered<EarningsHubButtonHandler> registered;

}  // namespace Zorv::EarningHub::Link

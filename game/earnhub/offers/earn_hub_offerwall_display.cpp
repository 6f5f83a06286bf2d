/*
 * Fills the offerwall row from remote configuration and opens the configured platform when its
 * button is pressed. Setup prepares the way to get a user id, sets the words and asks for the
 * picture, which OnIcon puts in place when it arrives. The press handler reads the configuration
 * itself, so it doesn't depend on anything Setup stored.
 */
#include "game/earnhub/offers/earn_hub_offerwall_display.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/raw_image.h"
#include "game/analytics/analytics_manager.h"
#include "game/earnhub/analytics/earn_hub_events.h"
#include "game/earnhub/earn_hub_audio_manager.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/identity/user_id_handler.h"
#include "game/earnhub/offers/earn_hub_offer_display.h"
#include "game/earnhub/offers/earn_hub_remote_texture_handler.h"
#include "game/earnhub/platforms/earning_hub_platform.h"
#include "game/localisation/labels/localization_handler_text.h"

namespace Zorv::EarningHub::UI {

constexpr char kGraphicId[] = "offerwall_platform_graphic";

void EarnHubOfferwallDisplay::WhenCreated() {
  offerButton->OnClick() += {this, &EarnHubOfferwallDisplay::OnOfferwallButtonPressed};
}

void EarnHubOfferwallDisplay::Setup() {
  // Chooses a way to get the user id before the button needs it, and leaves one that is already
  // there alone.
  if (!UserIdHandler::HasRetrievalMethod()) UserIdHandler::InitializeUserIdRetrieval();
  const auto entry = EarningHubManager::Settings().V3OfferWallSettings();
  ShowCopy(*bodyLabel, entry->bodyCopy);
  ShowCopy(*buttonLabel, entry->ctaCopy);
  // The wall has no uid as offers do, so its picture is requested under a fixed id.
  V3::EarnHubRemoteTextureHandler::GetTextureFromUrl(kGraphicId, entry->iconUrl,
                                                     {this, &EarnHubOfferwallDisplay::OnIcon});
}

void EarnHubOfferwallDisplay::OnIcon(const V3::EarnHubTextureDownloadResult& result) {
  graphic->SetTexture(result.Data);
  // Picture and fallback are never on together: a failed download brings the fallback back.
  graphic->Owner().SetActive(result.WasSuccessful());
  fallbackGraphic->SetActive(!result.WasSuccessful());
}

void EarnHubOfferwallDisplay::OnOfferwallButtonPressed() {
  // When an id is lacking and the player has to act to get one, this press goes to linking and
  // nothing below runs.
  if (!UserIdHandler::HasUserId() && UserIdHandler::RequiresUserActions()) return UserIdHandler::RunUserLinkLogic();
  const auto platform = EarningHubManager::Settings().V3OfferWallSettings()->targetOfferwall.GetPlatformType();
  // A configured name that matches no platform makes the press do nothing: no wall, no sound and
  // no event.
  if (!platform) return;
  platform->Display("earnhub");
  EarnHubAudioManager::PlayButtonClick();
  Analytics::AnalyticsManager::SendAnalyticEvent(
      AnalyticsEventEarnHubInteraction::Platform(*platform, "opened_offer_wall"));
}

void EarnHubOfferwallDisplay::Describe(engine::TypeOf<EarnHubOfferwallDisplay>& type) {
  using Self = EarnHubOfferwallDisplay;
  type.Base<EarnHubDisplayRow>()
      .Field("graphic", &Self::graphic)
      .Field("fallbackGraphic", &Self::fallbackGraphic)
      .Field("bodyLabel", &Self::bodyLabel)
      .Field("buttonLabel", &Self::buttonLabel)
      .Field("offerButton", &Self::offerButton);
}
static const engine::Registered<EarnHubOfferwallDisplay> registered;

}  // namespace Zorv::EarningHub::UI

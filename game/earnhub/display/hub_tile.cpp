/*
 * Fills a tile from the platform or game it is set up for, and leads the player out when its
 * button is pressed. Setup stores the shared object and refreshes the tile; the refresh hands
 * availability, text and logo to Show, which switches the tile's object. Refreshing and pressing
 * both use the stored object without a null check, so setup has to come first.
 */
#include "game/earnhub/display/hub_tile.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/analytics/analytics_manager.h"
#include "game/earnhub/analytics/earn_hub_events.h"
#include "game/earnhub/display/earn_hub_games.h"
#include "game/earnhub/earn_hub_audio_manager.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/platforms/earning_hub_platform.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/platform/dialog.h"
#include "game/localisation/labels/base_localization_handler.h"

namespace Zorv::EarningHub::UI {

using Analytics::AnalyticsManager;
using Debugging::DebugLogger;
using Interaction = AnalyticsEventEarnHubInteraction;

void HubTile::WhenCreated() {
  // Without a button the tile can still be filled and shown, but no press reaches it. As HubTile
  // is polymorphic, typeid(*this) gives the log the concrete class of the tile.
  if (callToActionButton) {
    callToActionButton->OnClick() += {this, &HubTile::OnCallToActionPressed};
  } else {
    DebugLogger::LogError<EarningHubLogs>("Ref null: callToActionButton. Cannot initialize!", typeid(*this));
  }
}

bool HubTile::IsActive() const { return Owner().IsActiveSelf(); }

void HubTile::Show(bool isAvailable, const std::string& textLocId, const std::shared_ptr<engine::Sprite>& logo) {
  Owner().SetActive(isAvailable);
  // A tile that isn't available keeps its former text and logo out of sight; both are set anew
  // when it is next shown.
  if (!isAvailable) return;
  descriptionText->AssignText(textLocId);
  logoGraphic->SetSprite(logo);
}

void EarningPartnerDisplay::SetupForPlatform(std::shared_ptr<EarningHubPlatform> newPlatform) {
  platform = std::move(newPlatform);
  // The move has left newPlatform empty, so from here on only the member can be read.
  DebugLogger::Log<EarningHubLogs>("Set up for: " + platform->AnalyticsName());
  RefreshDisplay();
}

void EarningPartnerDisplay::RefreshDisplay() {
  Show(platform->IsAvailable(), platform->TextLocId(), platform->PlatformLogoGraphic());
}

void EarningPartnerDisplay::OnCallToActionPressed() {
  // In the editor a dialog takes the place of the offerwall, and the early return also skips the
  // click sound and the analytics event.
  if (engine::Platform::Get<engine::AppFacts>().isEditor) {
    NativeDialog::Dialog::OpenDialog(
        "Editor OfferWall", "Doesn't work in Editor. But on device you would've gone to the OfferWall.", "Return");
    return;
  }
  // No result is looked at here, so the event below counts requests to show the wall, not walls
  // that appeared.
  platform->Display("earnhub");
  EarnHubAudioManager::PlayButtonClick();
  AnalyticsManager::SendAnalyticEvent(Interaction::Platform(*platform, "opened_offer_wall"));
  DebugLogger::Log<EarningHubLogs>("Requesting to show - " + platform->AnalyticsName());
}

void EarningHubGameDisplay::SetupForGame(std::shared_ptr<Games::EarningHubGame> newGame) {
  game = std::move(newGame);
  DebugLogger::Log<EarningHubLogs>("Set up for: " + game->AnalyticsName());
  RefreshDisplay();
}

void EarningHubGameDisplay::RefreshDisplay() {
  // Asks only for the game's own remote switch. Whether the whole Games section is on is settled
  // by the section, through IsRemoteEnabled.
  Show(game->IsAvailable(), game->GameTextLocId(), game->GameLogoGraphic());
}

// Has no branch for the editor, unlike the platform's tile, so a press there takes the same steps
// as on a device.
void EarningHubGameDisplay::OnCallToActionPressed() {
  game->OpenGameStorePage();
  EarnHubAudioManager::PlayButtonClick();
  AnalyticsManager::SendAnalyticEvent(Interaction::Game(*game, "open_game_store_url"));
  DebugLogger::Log<EarningHubLogs>("Requesting open to store for: " + game->AnalyticsName());
}

void HubTile::Describe(engine::TypeOf<HubTile>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("logoGraphic", &HubTile::logoGraphic)
      .Field("descriptionText", &HubTile::descriptionText)
      .Field("callToActionButton", &HubTile::callToActionButton);
}
static const engine::Registered<HubTile> tile;

void EarningPartnerDisplay::Describe(engine::TypeOf<EarningPartnerDisplay>& type) { type.Base<HubTile>(); }
static const engine::Registered<EarningPartnerDisplay> partner;

void EarningHubGameDisplay::Describe(engine::TypeOf<EarningHubGameDisplay>& type) { type.Base<HubTile>(); }
static const engine::Registered<EarningHubGameDisplay> game;

}  // namespace Zorv::EarningHub::UI

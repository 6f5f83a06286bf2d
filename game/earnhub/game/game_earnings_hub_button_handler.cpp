/*
 * Shows one of the button's looks and hides the rest, first by the style id of the remote settings
 * when the button initialises, later by whatever id a caller passes to SetButtonStyle.
 */
#include "game/earnhub/game/game_earnings_hub_button_handler.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/earnhub/game/remote_game_earnings_hub.h"
#include "game/earnhub/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Game::EarningsHub {

constexpr Zorv::Debugging::CategoryLog<Zorv::EarningHub::EarningHubLogs> kLog(typeid(GameEarningsHubButtonHandler));

void GameEarningsHubButtonHandler::OnInitialize() { SetButtonStyle(RemoteGameEarningsHub::Data()->StyleId()); }

void GameEarningsHubButtonHandler::SetButtonStyle(int styleId) {
  // The ids are taken to run from 1 without gaps, as the bound is the number of looks: with three,
  // 1 to 3 pass, while 0 or 4 leave the present look on.
  if (styleId < 1 || styleId > static_cast<int>(buttonStyles.size())) {
    kLog.Warning("Invalid style id, cannot update button style.");
    return;
  }
  for (const auto& [id, look] : buttonStyles) look->SetActive(id == styleId);
  lastStyleSet = styleId;
}

void GameEarningsHubButtonHandler::Describe(engine::TypeOf<GameEarningsHubButtonHandler>& type) {
  type.Base<EarningsHubButtonHandler>().Field("buttonStyles", &GameEarningsHubButtonHandler::buttonStyles);
}
static const engine::Registered<GameEarningsHubButtonHandler> registered;

}  // namespace Game::EarningsHub

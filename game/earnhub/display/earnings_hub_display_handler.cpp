/*
 * Picks the display that the hub uses and starts it: the current theme's offer list if the V3
 * settings are enabled, otherwise the platforms screen. The choice is kept for ActiveDisplay, and
 * the caller hears of it through onCompleted.
 */
#include "game/earnhub/display/earnings_hub_display_handler.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::EarningHub::UI {

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

void EarningsHubDisplayHandler::OnEarnHubInitialized(engine::Action<> onCompleted) {
  // Off before the choice is made, so it stays off when the offer list is chosen; otherwise it is
  // switched on again below.
  platformsDisplay->Owner().SetActive(false);
  const bool listsOffers = EarningHubManager::Settings().V3Settings()->enabled;
  activeDisplay = listsOffers ? offerListDisplay->CurrentThemeDisplay() : platformsDisplay.Get();
  activeDisplay->Owner().SetActive(true);
  activeDisplay->InitializeDisplay();
  kLog.Info("Active earn hub display is: " + activeDisplay->Owner().Name());
  // Comes last, so that whatever goes on from here finds activeDisplay set and initialized.
  onCompleted();
}

void EarningsHubDisplayHandler::Describe(engine::TypeOf<EarningsHubDisplayHandler>& type) {
  type.Base<engine::Component>()
      .Implements<IEarnHubInitializer>()
      .Field("platformsDisplay", &EarningsHubDisplayHandler::platformsDisplay)
      .Field("offerListDisplay", &EarningsHubDisplayHandler::offerListDisplay);
}
static const engine::Registered<EarningsHubDisplayHandler> registered;

}  // namespace Zorv::EarningHub::UI

/*
 * Copies every configured theme template below themeParent when the component is created, leaves
 * the copies switched off, and keeps the offer list found in each. CurrentThemeDisplay later picks
 * one of them by the theme option in the V3 settings. The copies are stored in the dictionary's
 * iteration order, which is what ties a theme to its index.
 */
#include "game/earnhub/offers/earn_hub_v3_theme_handler.h"

#include "engine/types/describe.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/offers/earn_hub_display_offer_list_version.h"

namespace Zorv::EarningHub::UI {

void EarnHubV3ThemeHandler::WhenCreated() {
  for (const auto& [number, list] : EarningHubManager::Settings().V3ThemeSettings().themeOptions) {
    engine::Object& copy = list->Copy(&*themeParent);
    copy.SetActive(false);
    // The copy has just been switched off, so the search has to include inactive objects.
    themes.emplace_back(copy.GetBelow<EarnHubDisplayOfferListVersion>(engine::Include::Inactive));
  }
}

EarnHubDisplay* EarnHubV3ThemeHandler::CurrentThemeDisplay() const {
  const bool isSecond = EarningHubManager::Settings().V3Settings()->themeOption == 1;
  // at() throws when no theme stands at that index, for instance before WhenCreated has filled the
  // list.
  return themes.at(isSecond ? 1 : 0).Get();
}

void EarnHubThemeSettings::Describe(engine::TypeOf<EarnHubThemeSettings>& type) {
  type.Field("themeOptions", &EarnHubThemeSettings::themeOptions);
}

void EarnHubV3ThemeHandler::Describe(engine::TypeOf<EarnHubV3ThemeHandler>& type) {
  type.Base<engine::Component>().Field("themeParent", &EarnHubV3ThemeHandler::themeParent);
}
static const engine::Registered<EarnHubV3ThemeHandler> registered;

}  // namespace Zorv::EarningHub::UI

/*
 * Turns the section names of the remote record into enum values, and binds the record's field
 * names to its members. The record keeps the names as text and parses them at each request for the
 * order, so a bad name is logged again each time.
 */
#include "game/earnhub/hub_display_settings.h"

#include "engine/types/enums.h"
#include "game/earnhub/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::EarningHub {

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

std::vector<EarningHubSectionType> ParseSectionOrder(const std::vector<std::string>& names) {
  std::vector<EarningHubSectionType> order;
  for (const std::string& name : names) {
    // A name given twice yields its section twice. ShouldOverrideSectionOrder looks at the raw
    // names, so it can be true while this list comes out empty.
    if (const auto section = engine::ParseEnum<EarningHubSectionType>(name)) {
      order.push_back(*section);
    } else {
      kLog.Error("The hub has no section named " + name + ".");
    }
  }
  return order;
}

void HubDisplaySettings::Describe(engine::TypeOf<HubDisplaySettings>& type) {
  type.Field("showOfferwallSection", &HubDisplaySettings::showOfferwallSection)
      .Field("showGiftcardSection", &HubDisplaySettings::showGiftcardSection)
      .Field("showGamesSection", &HubDisplaySettings::showGamesSection)
      .Field("overrideSectionDisplayOrder", &HubDisplaySettings::overrideSectionDisplayOrder)
      .Field("overrideOfferwallDisplayOrder", &HubDisplaySettings::overrideOfferwallDisplayOrder)
      .Field("overrideGiftcardDisplayOrder", &HubDisplaySettings::overrideGiftcardDisplayOrder)
      .Field("overrideGamesDisplayOrder", &HubDisplaySettings::overrideGamesDisplayOrder);
}

}  // namespace Zorv::EarningHub

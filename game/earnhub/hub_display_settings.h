// Which sections the platforms screen shows, and in which order.
#pragma once

#include <string>
#include <vector>

#include "engine/types/type_of.h"
#include "game/earnhub/section_type.h"

namespace Zorv::EarningHub {

// The sections of these names, in that order. A name that no section has is logged and left out.
std::vector<EarningHubSectionType> ParseSectionOrder(const std::vector<std::string>& names);

// The remote record "earnings_hub_display_settings". An empty order leaves the usual one.
struct HubDisplaySettings {
  bool showOfferwallSection = true;
  bool showGiftcardSection = true;
  bool showGamesSection = true;
  std::vector<std::string> overrideSectionDisplayOrder;
  std::vector<std::string> overrideOfferwallDisplayOrder;
  std::vector<std::string> overrideGiftcardDisplayOrder;
  std::vector<std::string> overrideGamesDisplayOrder;

  bool ShouldOverrideSectionOrder() const { return !overrideSectionDisplayOrder.empty(); }
  std::vector<EarningHubSectionType> OverrideSectionDisplayOrder() const {
    return ParseSectionOrder(overrideSectionDisplayOrder);
  }

  static void Describe(engine::TypeOf<HubDisplaySettings>& type);
};

}  // namespace Zorv::EarningHub

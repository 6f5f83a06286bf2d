// Our ad-revenue service: it names the ad units for Ovaro to load, and keeps the events that it is sent.
#pragma once

#include <vector>

#include "engine/json/json.h"
#include "services/settings_file.h"
#include "services/web/web_stand_in.h"

namespace services {

inline constexpr const char* kAdRevenueConfigAddress = "https://adrevenue.mine.example/config";
inline constexpr const char* kAdRevenueEventAddress = "https://adrevenue.mine.example/event";

// Both addresses answer with the whole configuration, in which the types that the config id doesn't name are disabled.
class AdRevenueStandIn : public WebStandIn {
 public:
  using Interface = AdRevenueStandIn;

  // The ad units: assets/outside/ad_revenue.txt tells how they are written.
  static constexpr SettingsFile kSettings{"ad_revenue"};

  AdRevenueStandIn();

  // The events of that name in "ad_revenue.jsonl" of the outside folder, oldest first.
  static std::vector<engine::Json> Events(std::string_view name);
};

}  // namespace services

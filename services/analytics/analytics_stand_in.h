// Analytics, written to files that a person or jq can read.
#pragma once

#include <filesystem>
#include <vector>

#include "engine/json/json.h"
#include "engine/platform/analytics_service.h"
#include "services/stand_in.h"

namespace services {

// Failing, it loses what it is told. Late and silent matter only for the instance id, and being offline not at all: the
// real kit keeps events until it can send them.
class AnalyticsStandIn : public engine::AnalyticsService, public StandIn {
 public:
  using Interface = engine::AnalyticsService;

  // A line an event: {"time": ..., "user": ..., "event": "pack_open", "parameters": {"pack_id": ...}}
  static std::filesystem::path EventsFile();
  // A line a change: {"time": ..., "user": ..., "property": "user_age", "value": "3"}
  static std::filesystem::path PropertiesFile();

  // For tests; both read the files, so they cover earlier runs too. The parameters of each event of that name.
  static std::vector<engine::Json> Events(std::string_view name);
  // Each value that the property was given.
  static std::vector<std::string> PropertyValues(std::string_view name);

  void SetUserId(std::string_view id) override;
  void SetUserProperty(std::string_view name, std::string_view value) override;
  void LogEvent(std::string_view name, std::span<const Parameter> parameters) override;
  void GetInstanceId(engine::Action<InstanceIdAnswer> onAnswer) override;

 private:
  void Append(const std::filesystem::path& file, engine::Json::Member what, engine::Json::Member content) const;

  std::optional<std::string> userId;
};

}  // namespace services

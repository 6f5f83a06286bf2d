// Crash reports, written to a file that a person can read.
#pragma once

#include <filesystem>
#include <map>

#include "engine/platform/crash_reports.h"
#include "services/stand_in.h"

namespace services {

// Failing, it loses the report, as a service that can't be reached would.
class CrashReportsStandIn : public engine::CrashReports, public StandIn {
 public:
  using Interface = engine::CrashReports;

  static std::filesystem::path File();

  void Log(std::string_view line) override;
  void SetKey(std::string_view key, std::string_view value) override;
  void LogException(const std::exception& error) override;

  const std::map<std::string, std::string>& Keys() const { return keys; }

 private:
  std::map<std::string, std::string> keys;
  std::vector<std::string> linesSinceReport;
};

}  // namespace services

/*
 * Keeps the latest value of each key and a trail of log lines in memory, and appends both to a
 * text file when an exception is logged. A written report empties the trail, while the keys stay
 * for the next one.
 */
#include "services/crash_reports/crash_reports_stand_in.h"

#include <fstream>

#include "engine/storage/folders.h"
#include "engine/time/time.h"
#include "services/stand_ins.h"

namespace services {

namespace {
constexpr size_t kLinesInAReport = 64;
}

std::filesystem::path CrashReportsStandIn::File() { return engine::Folders::Root() / "crash_reports.txt"; }

void CrashReportsStandIn::Log(std::string_view line) {
  Note("Log " + std::string(line));
  // The oldest line makes room for the new one: the 65th pushes out the 1st, so a report has 64
  // lines at most.
  if (linesSinceReport.size() == kLinesInAReport) linesSinceReport.erase(linesSinceReport.begin());
  linesSinceReport.emplace_back(line);
}

void CrashReportsStandIn::SetKey(std::string_view key, std::string_view value) {
  Note("SetKey " + std::string(key) + " " + std::string(value));
  keys[std::string(key)] = value;
}

void CrashReportsStandIn::LogException(const std::exception& error) {
  Note(std::string("LogException ") + error.what());
  // Returns before the trail is cleared, so its lines still go into the next report that is
  // written.
  if (Failure()) return;

  // Callers are in the middle of handling an error, so a file that can't be written must not raise another.
  std::ofstream file(File(), std::ios::app);
  file << engine::Time::UtcNow().ToString("yyyy-MM-dd HH:mm:ss") << "  " << error.what() << '\n';
  for (const auto& [key, value] : keys) file << "  " << key << " = " << value << '\n';
  for (const std::string& line : linesSinceReport) file << "  > " << line << '\n';
  file << '\n';
  linesSinceReport.clear();
}

static const Installed<CrashReportsStandIn> installed;

}  // namespace services

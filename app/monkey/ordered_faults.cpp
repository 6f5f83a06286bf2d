#include "app/monkey/ordered_faults.h"

#include <algorithm>
#include <string_view>
#include <vector>

namespace app {
namespace {

struct Report {
  std::string_view words;
  std::vector<std::string_view> causes;
};

const Report kReports[] = {
    {"Fetch failed.", {"RemoteConfig", "offline"}},
    {"Showing a dialog failed", {"AlertDialog"}},
    {"Opening an address failed", {"SystemLinks"}},
};

}  // namespace

bool OrderedFaults::Explain(const engine::LogEntry& entry) const {
  return std::ranges::any_of(kReports, [&](const Report& report) {
    return entry.text.find(report.words) != std::string::npos &&
           std::ranges::any_of(report.causes, [&](std::string_view cause) { return ordered.contains(cause); });
  });
}

}  // namespace app

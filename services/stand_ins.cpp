#include "services/stand_ins.h"

#include <map>
#include <string_view>
#include <utility>

namespace services {
namespace {

// By rank and source path. Filled before main().
auto& Installers() {
  static std::multimap<std::pair<InstallRank, std::string_view>, void (*)()> installers;
  return installers;
}

}  // namespace

void detail::ListStandIn(void (*install)(), InstallRank rank, const char* file) {
  Installers().insert({{rank, file}, install});
}

void InstallStandIns() {
  for (const auto& [place, install] : Installers()) install();
}

}  // namespace services

// Puts a stand-in behind every interface of engine/platform, and the local server in place of the web.
#pragma once

#include "engine/platform/platform.h"

namespace services {

// Once in a run, before the game starts.
void InstallStandIns();

// A stand-in of the first rank is there when the others are made, so that they can add routes to the local server.
enum class InstallRank { First, Rest };

namespace detail {
void ListStandIn(void (*install)(), InstallRank rank, const char* file);
}

// At the end of a stand-in's .cpp file:  static const Installed<BillingStandIn> installed;
template <class T>
struct Installed {
  explicit Installed(InstallRank rank = InstallRank::Rest, const char* file = __builtin_FILE()) {
    detail::ListStandIn([] { engine::Platform::Install<typename T::Interface>(std::make_unique<T>()); }, rank, file);
  }
};

}  // namespace services

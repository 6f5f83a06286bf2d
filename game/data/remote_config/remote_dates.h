// The remote table names weeks, and the next one stands only in the next table. Who plays on while one ends is sent for
// it.
#pragma once

#include <string_view>

#include "engine/time/date_time.h"

namespace Zorv::RemoteConfig {

class RemoteDates {
 public:
  // `what`, by the table, begins and ends then. At whichever date comes next the table is fetched, and from then on every
  // few minutes until it names a later one.
  static void Await(std::string_view what, engine::DateTime start, engine::DateTime end);
};

}  // namespace Zorv::RemoteConfig

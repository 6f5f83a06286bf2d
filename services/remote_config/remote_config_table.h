// The values that the remote-configuration service holds: a text file in the outside folder, which anybody may edit.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/ordered_map.h"

namespace services {

// "remote_config.txt" has a line "key = value" for each; other lines, and those that begin with #, are passed over.
// Until that file exists, the asset "outside/remote_config.txt" stands for it. A date may be relative to the day of the
// fetch: see relative_dates.h.
class RemoteConfigTable {
 public:
  static engine::OrderedMap<std::string, std::string> Read();
  // From the asset, so that there is a file to edit. One that exists gets the asset's keys that are new to it.
  static void MakeFile();

  // Both leave every other line as it is. A key or value that a line can't hold is an error.
  static void Set(std::string_view key, std::string_view value);
  static void Remove(std::string_view key);
};

}  // namespace services

// A text file in the outside folder that says how a party behaves, and which anybody may edit at any time.
#pragma once

#include <string>

#include "engine/base/ordered_map.h"

namespace services {

// "NAME.txt" has a line "key = value" for each setting; other lines, and those that begin with #, are passed over.
// Until that file exists, the asset "outside/NAME.txt" stands for it.
class SettingsFile {
 public:
  explicit constexpr SettingsFile(std::string_view name) : name(name) {}

  engine::OrderedMap<std::string, std::string> Read() const;
  // From the asset, so that there is a file to edit. One that exists gets the asset's keys that it doesn't mention; to
  // switch one off, put a # before its line.
  void MakeFile() const;

  // Both leave every other line as it is. A key or value that a line can't hold is an error. What the asset would bring
  // back is switched off rather than removed.
  void Set(std::string_view key, std::string_view value) const;
  void Remove(std::string_view key) const;

 private:
  std::string_view name;
};

}  // namespace services

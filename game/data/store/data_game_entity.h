// Base of the rows that belong to an item.
#pragma once

#include <string>

namespace Zorv::Data {

// An item may have several rows, such as one for each level. A row's Describe needn't name this base.
struct DataGameEntity {
  virtual ~DataGameEntity() = default;
  virtual std::string GetItemId() const = 0;
};

// The order of item ids: alphabetical whatever their case, and the same on every device.
bool ItemIdPrecedes(const std::string& first, const std::string& second);

}  // namespace Zorv::Data

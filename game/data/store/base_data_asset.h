// Base of the game's tables.
#pragma once

#include <string>

#include "engine/assets/asset.h"

namespace Zorv::Data {

// The game finds a table through the DataAccessor once "Zorv/DataStore" lists it.
class BaseDataAsset : public engine::Asset {
 public:
  // Tells apart the assets of one class.
  virtual std::string Variant() const { return ""; }
  // Called once, when every table can be found.
  virtual void OnInitialize() {}

  static void Describe(engine::TypeOf<BaseDataAsset>& type);
};

}  // namespace Zorv::Data

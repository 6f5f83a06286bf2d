// A snapshot of everything that the game has saved.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/ordered_map.h"
#include "engine/types/any.h"
#include "engine/types/type_of.h"

namespace Zorv::Save {

struct SaveState {
  // Whether a key is that of a protected value, or of a variant of one.
  static bool IsProtectedKey(std::string_view saveKey);

  // One "[key, value]" a line; of a protected value the key alone.
  std::string ToString() const;

  static void Describe(engine::TypeOf<SaveState>& type);

  engine::OrderedMap<std::string, engine::Any> saveStateEntries;
};

}  // namespace Zorv::Save

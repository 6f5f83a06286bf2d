// The packs of cosmetics that wait to be opened.
#pragma once

#include <string>

#include "engine/base/event.h"

namespace Gameplay::Cosmetics {

// TODO(cosmetics): it holds none.
class CosmeticPackHandler {
 public:
  // With the pack's id.
  static inline engine::StaticEvent<std::string> OnPackOpened;
};

}  // namespace Gameplay::Cosmetics

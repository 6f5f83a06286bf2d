// What the hired helper wears. Whoever hires helpers provides it; until then nobody is hired.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/event.h"

namespace Gameplay::Cosmetics {

class HelperOutfit {
 public:
  struct Item {
    std::string itemId;
    int level = 0;
  };
  using Source = std::function<std::optional<Item>(std::string_view slotId)>;

  // None while no helper is hired, and for an empty slot.
  static std::optional<Item> ItemIn(std::string_view slotId);
  // For the run, from a start-up hook.
  static void SetSource(Source source);
  // To be raised by whoever provides it, when another helper comes or the outfit changes.
  static inline engine::StaticEvent<> OnHelperUpdated;
};

}  // namespace Gameplay::Cosmetics

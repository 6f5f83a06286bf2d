// What calls the player to the wardrobe: items that nobody has looked at, and an egg that is ready or could begin.
#pragma once

#include <string>
#include <string_view>

#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/conditions/condition_manager.h"

namespace Gameplay::Cosmetics {

struct WardrobeCalls {
  // In one category of items.
  static bool From(std::string_view category);
  // The first category that has any; empty for none.
  static std::string FirstCategory();
  // Calls it after each change.
  template <class Component>
  static void Follow(Component* component, void (Component::*refresh)()) {
    CosmeticManager::OnNewItemsChanged() += {component, refresh};
    CosmeticManager::OnInventoryUpdated() += {component, refresh};
    Zorv::Conditions::ConditionManager::SubscribeToConditionEnableStateChange(kNest, {component, refresh});
  }

 private:
  static constexpr std::string_view kNest = "PromptOpenPetScreen";
};

}  // namespace Gameplay::Cosmetics

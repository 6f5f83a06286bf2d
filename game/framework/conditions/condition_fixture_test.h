// The fixture of tests that author a few conditions of their own.
#pragma once

#include <string>
#include <string_view>

#include "game/framework/conditions/condition_manager.h"
#include "testing/game_fixture.h"

namespace Zorv::Conditions {

// Besides the game's criteria there is { CriterionLever: "name" }, which the test pulls. Every run starts with all off.
class ConditionFixture : public GameFixture {
 protected:
  // They take the place of the game's. Code that subscribes to one of those would fail, so the ids stay, all off.
  void WriteConditions(std::string_view conditions) const;

  static void Pull(const std::string& lever, bool isOn);
  static bool IsOn(std::string_view id) { return ConditionManager::IsConditionEnabled(id); }
};

}  // namespace Zorv::Conditions

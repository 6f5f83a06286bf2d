// The fixture of tests that author a few conditions of their own.
#pragma once

#include <string>
#include <string_view>

#include "game/framework/conditions/condition_manager.h"
#include "testing/game_fixture.h"

namespace Zorv::Conditions {

class ConditionFixture : public GameFixture {
 protected:
  // They take the place of the game's. Code that subscribes to one of those would fail, so the ids stay, all off.
  void WriteConditions(std::string_view conditions) const;

  static bool IsOn(std::string_view id) { return ConditionManager::IsConditionEnabled(id); }
};

}  // namespace Zorv::Conditions

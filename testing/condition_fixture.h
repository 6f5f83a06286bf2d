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

  // Both leave the game in its boot scene, with the reset complete.
  static void LoadSaveState(std::string_view json);
  static void StartOver() { LoadSaveState(R"({"saveStateEntries":{"Unused":{"$type":"System.Int32","$content":0}}})"); }

  static void Pull(const std::string& lever, bool isOn);
  static bool IsOn(std::string_view id) { return ConditionManager::IsConditionEnabled(id); }
};

}  // namespace Zorv::Conditions

// The fixture of tests that watch one criterion in a started game.
#pragma once

#include <string>
#include <utility>

#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/framework/conditions/condition_fixture_test.h"

namespace Zorv::Conditions {

class CriterionFixture : public ConditionFixture {
 protected:
  // Starts the game with a condition of that one term, and runs the first frame.
  void StartWith(const std::string& term, std::string_view roots = "[]") {
    WriteConditions(R"(["Watched", "ALL", )" + term + "]");
    Start(roots);
    Step();
    reports = 0;
    ConditionManager::SubscribeToConditionRefreshState("Watched", [this] { ++reports; });
  }

  // The condition's state, which follows the criterion only when that reports.
  static bool Holds() { return IsOn("Watched"); }
  // How often it reported since the first frame, or since this was last asked.
  int TakeReports() { return std::exchange(reports, 0); }

  void LoadScene(std::string_view roots) const {
    WriteAsset("scenes/Other.scene", roots);
    engine::Scenes::Load("Other");
    Step(2);
  }

 private:
  int reports = 0;
};

}  // namespace Zorv::Conditions

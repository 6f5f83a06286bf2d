// The fixture of tests that watch one criterion in a started game.
#pragma once

#include <span>
#include <string>
#include <utility>

#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "testing/condition_fixture.h"

namespace Zorv::Conditions {

class CriterionFixture : public ConditionFixture {
 protected:
  // An event of the game, and the letter that stands for it in `reportsAt`.
  using LetteredEvent = std::pair<char, void (*)()>;
  struct Reporting {
    std::string term;
    bool reportsAtOnce;
    std::string reportsAt;
  };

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

  // In a run of its own for each term: raises every event, and expects a report at just its own and the condition off.
  void ExpectReportsAndOff(std::span<const LetteredEvent> events, std::span<const Reporting> cases) {
    for (const auto& [term, reportsAtOnce, reportsAt] : cases) {
      SCOPED_TRACE(term);
      StartWith(term);
      EXPECT_EQ(ConditionManager::HaveAllCriteriaRefreshedState("Watched"), reportsAtOnce);
      std::string seen;
      for (const auto& [letter, raise] : events) {
        raise();
        seen.append(TakeReports(), letter);
      }
      EXPECT_EQ(seen, reportsAt);
      EXPECT_FALSE(Holds());
      KillAndReopen();
    }
  }

  void LoadScene(std::string_view roots) const {
    WriteAsset("scenes/Other.scene", roots);
    engine::Scenes::Load("Other");
    Step(2);
  }

 private:
  int reports = 0;
};

}  // namespace Zorv::Conditions

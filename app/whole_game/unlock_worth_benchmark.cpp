// What the last unlock of each kind adds to a stage's income, in per cent: none should earn less than three.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "app/newcomer.h"
#include "app/session.h"
#include "app/whole_game/full_stage_test.h"
#include "game/floor/jobs/job.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace app {
namespace {

using namespace Gameplay::Economy;

// The last one has to earn something too, when all others are at work. -1 for a kind that the stage lacks.
int LastOfKind(std::string_view kind) {
  for (int unlock = CurrentLevelPropertiesAccessor::GetUnlockCount() - 1; unlock >= 0; --unlock) {
    if (CurrentLevelPropertiesAccessor::GetUnlockGlobalId(unlock) == kind) return unlock;
  }
  return -1;
}

constexpr std::string_view kNothing;

double AveragePrice() {
  const int products = CurrentLevelPropertiesAccessor::GetCurrentStageProductCount();
  double sum = 0;
  for (int product = 0; product < products; ++product) {
    sum += CurrentLevelPropertiesAccessor::GetProductValue(product, UpgradeManager::GetProductUpgradeLevel(product));
  }
  return sum / products;
}

// The dearest product brings nearly all coins, so the wallet would mostly tell how often it was asked for. Hence the
// sales at an average price. 0 for a kind that the stage lacks.
double IncomeWithoutTheLast(std::string_view kind, int stage) {
  constexpr unsigned kSeeds = 4;
  const auto folder = std::filesystem::temp_directory_path() / ("mine-unlocks-" + std::to_string(getpid()));
  double income = 0;
  for (unsigned seed = 1; seed <= kSeeds; ++seed) {
    {
      Session session({.data = folder, .seed = seed});
      SettleOnStage(stage);
      session.Start();
      SendInNewcomer();
      Play({}, 5);
      const int leftOut = LastOfKind(kind);
      if (leftOut >= 0 || kind == kNothing) {
        Gameplay::Tutorial::TutorialManager::Instance()->ForceFullTutorialComplete();
        FillTheStage(engine::Scenes::Loaded().back(), leftOut);
        Play({}, 60);
        int sales = 0;
        Gameplay::Job::OnJobComplete() +=
            [&sales](Gameplay::JobType type) { sales += type == Gameplay::JobType::DeliverOrder ? 1 : 0; };
        Play({}, 1800);
        income += sales * AveragePrice();
      }
    }
    std::filesystem::remove_all(folder);
  }
  return income;
}

void WhatTheLastUnlockAdds(benchmark::State& state) {
  const int stage = static_cast<int>(state.range(0));
  for ([[maybe_unused]] auto turn : state) {
    const double whole = IncomeWithoutTheLast(kNothing, stage);
    for (const std::string_view kind : ::Data::DataIdsGlobalUpgradeID::AllValues) {
      if (const double rest = IncomeWithoutTheLast(kind, stage); rest > 0)
        state.counters[std::string(kind)] = (whole / rest - 1) * 100;
    }
  }
}
BENCHMARK(WhatTheLastUnlockAdds)->Arg(0)->Arg(4)->Arg(9)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace app

/*
 * Creates an instance of each registered IPlayerStat at startup, initialises them in turn and
 * keeps them for lookup by type. A lookup that comes before the startup hook does the same work
 * first.
 */
#include "game/analytics/stats/player_stats_manager.h"

#include "engine/loop/hooks.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::PlayerStats {
namespace {

struct State {
  bool isInitialized = false;
  std::vector<std::shared_ptr<IPlayerStat>> playerStats;
};
constinit engine::Static<State> state;

const engine::StartupHook hook(&PlayerStatsManager::Initialize);

}  // namespace

void PlayerStatsManager::Initialize() {
  if (IsInitialized()) return;
  state->playerStats = Helper::AssemblyHelper::CreateInstancesOf<IPlayerStat>();
  for (const auto& stat : state->playerStats) stat->InitializePlayerStat();
  state->isInitialized = true;
}

bool PlayerStatsManager::IsInitialized() { return state->isInitialized; }

IPlayerStat& PlayerStatsManager::GetPlayerStat(const std::type_info& statClass) {
  Initialize();
  for (const auto& made : state->playerStats) {
    IPlayerStat& stat = *made;
    // Compares the exact dynamic type: a stat derived from the class asked for is no match. This
    // equality is what makes the static_cast in the template valid.
    if (typeid(stat) == statClass) return stat;
  }
  throw engine::Error(engine::SimpleName(statClass) + " is no registered player stat.");
}

}  // namespace Zorv::PlayerStats

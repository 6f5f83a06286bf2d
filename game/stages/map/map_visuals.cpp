/*
 * Turns the indices in the map's data into the theme's ground, mine top and deposit layout, and
 * announces each with an event. It also keeps them, so a component that starts after the events
 * can ask HasCachedVisuals and then read the same parts. The data itself comes from the map
 * manager's OnSetMapData.
 */
#include "game/stages/map/map_visuals.h"

#include "engine/loop/hooks.h"
#include "game/stages/map/mine_progression_map_data_accessor.h"
#include "game/stages/map/mine_progression_map_manager.h"

namespace Gameplay::Stages {
namespace {

using Visuals = MineProgressionMapVisualsHandler;

struct State {
  bool hasCachedVisuals = false;
  MineMapTheme::Ground groundSprite;
  MineMapTheme::TopObject mineTopTemplate;
  MineMapTheme::Layout deposits;
  std::vector<int> depositConfig;
};
constinit engine::Static<State> state;

void OnSetMapData(const MineMapData& data) {
  const MineMapTheme* theme = Economy::MineProgressionMapDataAccessor::TryGetTheme(data.MapThemeId());
  // Cleared before the theme is looked up: with an unknown theme the old parts stay in the state,
  // but no longer count as valid.
  state->hasCachedVisuals = false;
  if (!theme) return;
  state->groundSprite = theme->GetGroundSelection(data.MineGroundIndex());
  // Each part is stored before its event is raised, so a subscriber that reads the cache finds
  // what it was just sent.
  Visuals::OnSetGroundSprite().Raise(state->groundSprite);
  state->mineTopTemplate = theme->GetTopObject(data.MineTopIndex());
  Visuals::OnSetMineTop().Raise(state->mineTopTemplate);
  state->deposits = theme->GetDeposit(data.MineDepositIndex());
  state->depositConfig = data.MineDepositConfigs();
  Visuals::OnSetDepositLayout().Raise(state->deposits, state->depositConfig);
  // Set last, when all the parts come from the same data.
  state->hasCachedVisuals = true;
}

}  // namespace

void MineProgressionMapVisualsHandler::Initialise() {
  MineProgressionMapManager::OnSetMapData().Resubscribe(&OnSetMapData);
}
static const engine::StartupHook hook(&MineProgressionMapVisualsHandler::Initialise);

bool MineProgressionMapVisualsHandler::HasCachedVisuals() { return state->hasCachedVisuals; }
MineMapTheme::Ground MineProgressionMapVisualsHandler::CachedGroundSprite() { return state->groundSprite; }
MineMapTheme::TopObject MineProgressionMapVisualsHandler::CachedMineTopTemplate() { return state->mineTopTemplate; }
MineMapTheme::Layout MineProgressionMapVisualsHandler::CachedDeposits() { return state->deposits; }
// Returns a reference into the state, so its contents change with the next map data. Copy the list
// to keep it.
const std::vector<int>& MineProgressionMapVisualsHandler::CachedDepositConfig() { return state->depositConfig; }

}  // namespace Gameplay::Stages

#include "game/stages/map/mine_progression_map_data_accessor.h"

#include "engine/base/log.h"
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/current_level_properties_accessor.h"

namespace Gameplay::Economy {
namespace {

using Zorv::Data::DataAccessor;

struct State {
  engine::OrderedMap<std::string, const Stages::MineMapTheme*> themeLookup;
  std::span<const Castle::CastleSectionBuff> finalRewardSequence;
};
constinit engine::Static<State> state;

void TakeTables() {
  DataAccessor::OnInitialized() -= &TakeTables;
  if (const auto* rewards = DataAccessor::GetData<::Data::DataAssetMapFinalReward>()) {
    state->finalRewardSequence = rewards->Data();
  }
  const auto* themes = DataAccessor::GetData<::Data::DataAssetMapThemes>();
  if (!themes) return;
  for (const Stages::MineMapTheme& theme : themes->Data()) {
    if (!state->themeLookup.contains(theme.themeId)) state->themeLookup[theme.themeId] = &theme;
  }
}

}  // namespace

void MineProgressionMapDataAccessor::Initialise() {
  DataAccessor::OnInitialized() += &TakeTables;
  if (DataAccessor::IsInitialized()) TakeTables();
}
static const engine::StartupHook hook(&MineProgressionMapDataAccessor::Initialise);

std::vector<std::string> MineProgressionMapDataAccessor::GetThemes() {
  std::vector<std::string> ids;
  for (const auto& theme : state->themeLookup) ids.push_back(theme.first);
  return ids;
}

const Stages::MineMapTheme* MineProgressionMapDataAccessor::TryGetTheme(std::string_view themeId) {
  const auto theme = state->themeLookup.find(themeId);
  return theme == state->themeLookup.end() ? nullptr : theme->second;
}

std::vector<Castle::CastleReward> MineProgressionMapDataAccessor::GetRewardForTier(int mineIndex, int tierIndex) {
  return CurrentLevelPropertiesAccessor::GetStageRewardData(mineIndex, tierIndex);
}

const Castle::CastleSectionBuff* MineProgressionMapDataAccessor::GetBuffForMine(int mineIndex) {
  const auto rewards = state->finalRewardSequence;
  if (!rewards.empty()) return &rewards[mineIndex % rewards.size()];
  engine::Log::Error("The mines have no final rewards.");
  return nullptr;
}

static const engine::Registered<::Data::DataAssetMapThemes> registeredThemes;
static const engine::Registered<::Data::DataAssetMapFinalReward> registeredRewards;
static const engine::Registered<::Data::DataAssetMapColourChannels> registeredChannels;

}  // namespace Gameplay::Economy

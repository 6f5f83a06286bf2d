/*
 * Answers what the map shows for a theme id, a mine or a stage. Themes and final rewards come from
 * their data tables through one shared Tables object, while stage rewards are passed on from
 * CurrentLevelPropertiesAccessor.
 */
#include "game/stages/map/mine_progression_map_data_accessor.h"

#include "engine/base/log.h"
#include "engine/types/describe.h"
#include "game/data/store/rows_of.h"
#include "game/economy/current_level_properties_accessor.h"

namespace Gameplay::Economy {
namespace {

using Zorv::Data::RowsOf;

struct Tables {
  Tables() {
    for (const Stages::MineMapTheme& theme : RowsOf<::Data::DataAssetMapThemes>()) {
      // The lookup points at the rows and doesn't copy them, so the table must stay in place as
      // long as the lookup is used.
      if (!themeLookup.contains(theme.themeId)) themeLookup[theme.themeId] = &theme;
    }
  }

  engine::OrderedMap<std::string, const Stages::MineMapTheme*> themeLookup;
  std::span<const Castle::CastleSectionBuff> finalRewardSequence = RowsOf<::Data::DataAssetMapFinalReward>();
};
constinit engine::Static<Tables> tables;

}  // namespace

std::vector<std::string> MineProgressionMapDataAccessor::GetThemes() {
  std::vector<std::string> ids;
  for (const auto& theme : tables->themeLookup) ids.push_back(theme.first);
  return ids;
}

// An unknown id gives null, which callers must check.
const Stages::MineMapTheme* MineProgressionMapDataAccessor::TryGetTheme(std::string_view themeId) {
  const auto theme = tables->themeLookup.find(themeId);
  return theme == tables->themeLookup.end() ? nullptr : theme->second;
}

std::vector<Castle::CastleReward> MineProgressionMapDataAccessor::GetRewardForTier(int mineIndex, int tierIndex) {
  return CurrentLevelPropertiesAccessor::GetStageRewardData(mineIndex, tierIndex);
}

const Castle::CastleSectionBuff* MineProgressionMapDataAccessor::GetBuffForMine(int mineIndex) {
  const auto rewards = tables->finalRewardSequence;
  // With four rows, mine 5 gets row 1 (5 % 4). The empty case has to be ruled out first, as the
  // modulo would divide by zero. The pointer leads into the table.
  if (!rewards.empty()) return &rewards[mineIndex % rewards.size()];
  engine::Log::Error("The mines have no final rewards.");
  return nullptr;
}

static const engine::Registered<::Data::DataAssetMapThemes> registeredThemes;
static const engine::Registered<::Data::DataAssetMapFinalReward> registeredRewards;
static const engine::Registered<::Data::DataAssetMapColourChannels> registeredChannels;

}  // namespace Gameplay::Economy

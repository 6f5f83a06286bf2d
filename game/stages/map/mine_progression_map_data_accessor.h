// What the map of a mine shows: its theme, the rewards of its stages, and the buff at its bottom.
#pragma once

#include "engine/draw/material.h"
#include "game/data/store/data_asset.h"
#include "game/economy/data/castle_reward.h"
#include "game/economy/data/castle_section_buff.h"
#include "game/stages/map/mine_map_theme.h"

namespace Data {

class DataAssetMapThemes : public Zorv::Data::DataAsset<Gameplay::Stages::MineMapTheme> {
  void CheckRow(const Gameplay::Stages::MineMapTheme& theme) const override {
    Zorv::Data::Require(theme.IsComplete(), "a theme has tops, grounds, deposits and colours");
  }
};

// Material i is tinted with colour i of the map's palette.
struct DataAssetMapColourChannels : Zorv::Data::DataAsset<std::shared_ptr<engine::Material>> {};

class DataAssetMapFinalReward : public Zorv::Data::DataAsset<Gameplay::Castle::CastleSectionBuff> {
  void CheckTable() const override { Zorv::Data::Require(!Data().empty(), "a mine has a final reward"); }
};

}  // namespace Data

namespace Gameplay::Economy {

class MineProgressionMapDataAccessor {
 public:
  // In the order of the table; of two rows with one id the first counts.
  static std::vector<std::string> GetThemes();
  static const Stages::MineMapTheme* TryGetTheme(std::string_view themeId);
  static std::vector<Castle::CastleReward> GetRewardForTier(int mineIndex, int tierIndex);
  // Mines take the rows in turn. Without any row: none, and an error in the log.
  static const Castle::CastleSectionBuff* GetBuffForMine(int mineIndex);
};

}  // namespace Gameplay::Economy

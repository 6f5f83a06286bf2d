/*
 * Makes a mine's look from a theme or from values already at hand. The first constructor draws at
 * random and keeps indexes instead of the assets, so a reader needs the same theme to turn them
 * back.
 */
#include "game/stages/map/mine_map_data.h"

#include "engine/types/describe.h"
#include "game/stages/map/mine_map_theme.h"

namespace Gameplay::Stages {

MineMapData::MineMapData(std::string name, const MineMapTheme& theme)
    : mapName(std::move(name)), mapThemeId(theme.themeId) {
  // These only receive what was picked; except for layout, the indexes are all that is used.
  MineMapTheme::TopObject top;
  MineMapTheme::Ground ground;
  MineMapTheme::Layout layout;
  DataMineProgressionColourSelection colours;
  mineTopIndex = theme.SelectTopObject(top);
  mineGroundIndex = theme.SelectGroundSelection(ground);
  mineDepositIndex = theme.SelectDeposit(layout);
  // Needs the layout that SelectDeposit has just filled in.
  mineDepositConfigs = layout->GenerateLayout(false);
  colourProfileIndex = theme.SelectColours(colours);
}

// Draws nothing, so a look can be copied under another name.
MineMapData::MineMapData(std::string name, std::string themeId, int top, int ground, int deposit,
                         std::vector<int> depositConfigs, int colourProfile)
    : mapName(std::move(name)),
      mapThemeId(std::move(themeId)),
      mineTopIndex(top),
      mineGroundIndex(ground),
      mineDepositIndex(deposit),
      mineDepositConfigs(std::move(depositConfigs)),
      colourProfileIndex(colourProfile) {}

void MineMapData::Describe(engine::TypeOf<MineMapData>& type) {
  // The strings stand apart from the members: renaming a member leaves its described name as it
  // was.
  type.Field("mapName", &MineMapData::mapName)
      .Field("mapThemeId", &MineMapData::mapThemeId)
      .Field("mineTopIndex", &MineMapData::mineTopIndex)
      .Field("mineGroundIndex", &MineMapData::mineGroundIndex)
      .Field("mineDepositIndex", &MineMapData::mineDepositIndex)
      .Field("mineDepositConfigs", &MineMapData::mineDepositConfigs)
      .Field("colourProfileIndex", &MineMapData::colourProfileIndex);
}

}  // namespace Gameplay::Stages

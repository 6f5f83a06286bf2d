// How the map shows the mines of one environment theme.
#pragma once

#include <string>

#include "engine/math/color.h"
#include "game/stages/map/deposits.h"

namespace Gameplay::Stages {

// What a palette answers past its end: its first colours again, or its last one.
enum class MineProgressionMapColourLoopMode { Loop, Clamp };

struct DataMineProgressionColourSelection {
  int TotalColours() const { return static_cast<int>(colourPalette.size()); }
  engine::Color GetColour(int index) const;

  std::vector<engine::Color> colourPalette;
  MineProgressionMapColourLoopMode loopMode = MineProgressionMapColourLoopMode::Loop;

  static void Describe(engine::TypeOf<DataMineProgressionColourSelection>& type);
};

struct MineMapTheme {
  using TopObject = engine::Ref<engine::Object>;
  using Ground = std::shared_ptr<engine::Sprite>;
  using Layout = engine::Ref<MineProgressionMapDepositLayout>;

  // Each draws an index.
  int SelectTopObject(TopObject& picked) const;
  int SelectGroundSelection(Ground& picked) const;
  int SelectDeposit(Layout& picked) const;
  int SelectColours(DataMineProgressionColourSelection& picked) const;

  // An index past the end gives the last one.
  const TopObject& GetTopObject(int index) const;
  const Ground& GetGroundSelection(int index) const;
  const Layout& GetDeposit(int index) const;
  const DataMineProgressionColourSelection& GetSelection(int index) const;

  // It has something to draw from in each list, and colours in each palette.
  bool IsComplete() const;

  std::string themeId;
  std::vector<Layout> depositLayouts;
  std::vector<DataMineProgressionColourSelection> colourSelections;
  std::vector<TopObject> topObjects;
  std::vector<Ground> groundSelections;

  static void Describe(engine::TypeOf<MineMapTheme>& type);
};

}  // namespace Gameplay::Stages

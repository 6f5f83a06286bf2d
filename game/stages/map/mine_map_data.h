// The look that one mine's map has drawn from its theme. It is saved, so that the mine keeps it.
#pragma once

#include <string>
#include <vector>

#include "engine/types/type_of.h"

namespace Gameplay::Stages {

struct MineMapTheme;

class MineMapData {
 public:
  MineMapData() = default;
  MineMapData(std::string name, const MineMapTheme& theme);
  MineMapData(std::string name, std::string themeId, int top, int ground, int deposit, std::vector<int> depositConfigs,
              int colourProfile);

  // In the language of the day on which it was drawn.
  const std::string& MapName() const { return mapName; }
  const std::string& MapThemeId() const { return mapThemeId; }
  int MineTopIndex() const { return mineTopIndex; }
  int MineGroundIndex() const { return mineGroundIndex; }
  int MineDepositIndex() const { return mineDepositIndex; }
  const std::vector<int>& MineDepositConfigs() const { return mineDepositConfigs; }
  int ColourProfileIndex() const { return colourProfileIndex; }

  bool operator==(const MineMapData&) const = default;

  static void Describe(engine::TypeOf<MineMapData>& type);

 private:
  std::string mapName;
  std::string mapThemeId;
  int mineTopIndex = 0;
  int mineGroundIndex = 0;
  int mineDepositIndex = 0;
  std::vector<int> mineDepositConfigs;
  int colourProfileIndex = 0;
};

}  // namespace Gameplay::Stages

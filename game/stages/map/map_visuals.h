// Turns a mine's saved look into its ground, its top and its deposits.
#pragma once

#include "engine/base/event.h"
#include "game/stages/map/mine_map_theme.h"

namespace Gameplay::Stages {

// It keeps the last look, for whoever starts after the map has announced it.
class MineProgressionMapVisualsHandler {
 public:
  static void Initialise();

  // False before the first map, and after a map of an unknown theme.
  static bool HasCachedVisuals();
  static MineMapTheme::Ground CachedGroundSprite();
  static MineMapTheme::TopObject CachedMineTopTemplate();
  static MineMapTheme::Layout CachedDeposits();
  static const std::vector<int>& CachedDepositConfig();

  static inline engine::StaticEvent<MineMapTheme::Ground> OnSetGroundSprite;
  static inline engine::StaticEvent<MineMapTheme::TopObject> OnSetMineTop;
  static inline engine::StaticEvent<MineMapTheme::Layout, std::vector<int>> OnSetDepositLayout;
};

}  // namespace Gameplay::Stages

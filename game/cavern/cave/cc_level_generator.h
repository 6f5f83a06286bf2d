// Builds the week's cave: one of the layouts, in one of the themes, and a rock of some hardness for each cell.
#pragma once

#include <string>
#include <vector>

#include "engine/math/color.h"
#include "engine/math/vector.h"
#include "game/cavern/run/cc_gameplay_handler.h"

namespace engine {
class Sprite;
}
namespace Gameplay::Stages {
class EnvironmentLimitedRendererMaterialSetter;
}
class CCMaterialHueOverrideSetter;

namespace Events::CrystalCavern {

class CCRockColourSetter;

// Cell (x, y) has its corner at (x, 0, y) below the map's root, and what stands in a cell stands on that corner.
// The brighter a cell is on the heat map, the harder its rock. A cell that was cleared stays empty for the run.
class CCLevelGenerator : public CCGameplayHandler {
 public:
  static constexpr int kCleared = -1;

  // None outside the cave.
  static CCLevelGenerator* Instance();
  static bool Initialised();
  static inline engine::StaticEvent<> OnInitialised;
  // With the cell whose rock must go.
  static inline engine::StaticEvent<int, int> OnNotifyShouldClear;
  static int GenerationSeed();

  // kCleared for a cell that was cleared, or that lies outside.
  int GetRockLevel(int x, int y) const;
  engine::Vec2 MapExtents() const { return mapExtents; }
  // What stands that deep in the cave is tinted by its layer.
  engine::Color TintAt(float depth) const;

  void ClearGridPosition(int x, int y);
  // These take a point below the map's root, a place in the world, and the corners of an area in the world.
  void ClearMapPosition(engine::Vec3 point);
  void OnClearWorldPosition(engine::Vec3 place);
  void ClearGridElements(engine::Vec3 min, engine::Vec3 max);
  // The corner of the cell that the place lies in.
  engine::Vec3 SnapToGrid(engine::Vec3 place) const;
  // Sets up every rock of the scene anew. Chunks do that for theirs.
  void ApplyRockLevels() const;

  static void Describe(engine::TypeOf<CCLevelGenerator>& type);

 private:
  struct Cell {
    int x = 0;
    int y = 0;
  };
  // A cell on its way to its rock.
  struct RockPosInfo {
    Cell Coordinates;
    float HeatMapWeight = 0;
  };

  struct WeeksDraws {
    int theme = 0;
    int layout = 0;
    int heatMap = 0;
  };

  void WhenCreated() override;
  void WhenDestroyed() override;

  void SelectLevelLayout();
  WeeksDraws DrawWeek(int seed) const;
  int HeatMapOf(int seed) const;
  void ApplyTheme(int themeIndex) const;
  void GenerateRockLevels();
  std::vector<int> Quotas() const;
  std::vector<RockPosInfo> SampleHeatMap() const;

  int Width() const { return engine::TruncateToInt(mapExtents.x); }
  int Height() const { return engine::TruncateToInt(mapExtents.y); }
  bool IsInside(Cell cell) const { return cell.x >= 0 && cell.y >= 0 && cell.x < Width() && cell.y < Height(); }
  int& LevelAt(Cell cell) { return rockLevelArray.at(static_cast<std::size_t>(cell.x * Height() + cell.y)); }
  Cell CellAt(engine::Vec3 point) const;
  void OnGridPositionCleared(int x, int y);

  engine::Ref<engine::Object> mapParent;
  std::vector<engine::Ref<engine::Object>> levelLayouts;
  std::vector<std::shared_ptr<engine::Sprite>> rockDensityHeatmaps;
  std::shared_ptr<engine::Sprite> heatMapTexture;
  engine::Vec2 mapExtents;
  std::vector<int> rockLevelArray;  // Column by column.
  std::vector<engine::Ref<Gameplay::Stages::EnvironmentLimitedRendererMaterialSetter>> environmentMaterialSetters;
  std::vector<engine::Color> layerTints;  // Of layers that are equally deep, from the first.
  std::string wallMaterialId;
  std::vector<engine::Ref<CCMaterialHueOverrideSetter>> wallHueOverrideSetters;
  engine::Ref<CCRockColourSetter> rockColourSetter;
};

}  // namespace Events::CrystalCavern

/*
 * Draws a theme, a layout and a heat map from the week's number while the component is being
 * created, and turns the heat map into a grid of rock levels. Later lookups read that grid, and
 * clearing a cell writes kCleared into it, whether the call comes from outside or through the
 * events subscribed to here. World positions go through mapParent into local space first, where x
 * and z become the cell's x and y. The current instance and its readiness are kept in one state
 * for the whole file.
 */
#include "game/cavern/cave/cc_level_generator.h"

#include <algorithm>
#include <cmath>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/draw/sprite.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/cave/cc_material_hue.h"
#include "game/cavern/cave/cc_replace_nearest_rock.h"
#include "game/cavern/cave/cc_rock_colour_setter.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/looks/data_environment_theme.h"
#include "game/stages/decor/material_setters.h"

namespace Events::CrystalCavern {

using namespace engine;
using Gameplay::Economy::CurrentLevelPropertiesAccessor;

namespace {

constexpr int kThemes = 6;

struct GeneratorState {
  Ref<CCLevelGenerator> instance;
  bool initialised = false;
};
constinit Static<GeneratorState> generator;

// Green weighs most and blue least, so a pure green texel (0.587) asks for harder rock than a pure
// red one (0.299).
float Brightness(Color color) { return 0.299f * color.r + 0.587f * color.g + 0.114f * color.b; }

}  // namespace

CCLevelGenerator* CCLevelGenerator::Instance() { return generator->instance.Get(); }
bool CCLevelGenerator::Initialised() { return generator->initialised; }
int CCLevelGenerator::GenerationSeed() { return CCEventManager::WeekIndex(); }

void CCLevelGenerator::WhenCreated() {
  generator->instance = this;
  // Must come before GenerateRockLevels, which samples the heat map that is chosen here.
  SelectLevelLayout();
  GenerateRockLevels();
  // Listeners can read rock levels through Instance() by now, but Initialised() still answers
  // false.
  OnInitialised().Raise();
  CCDestructableRock::OnGridPositionCleared() += {this, &CCLevelGenerator::OnGridPositionCleared};
  CCReplaceNearestRock::OnRegisterClearNearest() += {this, &CCLevelGenerator::OnClearWorldPosition};
  generator->initialised = true;
}

void CCLevelGenerator::WhenDestroyed() {
  // The next run's cave may be there already.
  if (Instance() && Instance() != this) return;
  generator->instance = nullptr;
  generator->initialised = false;
}

void CCLevelGenerator::SelectLevelLayout() {
  // DrawWeek reseeds the shared generator. Without putting its state back, later draws elsewhere
  // would follow from the week's number.
  const RandomGenerator saved = Random::SaveState();
  // Taken from HeatMapOf and not from week.heatMap, which is the bare draw and may repeat last
  // week's. Theme and layout may repeat.
  const int heatMap = HeatMapOf(GenerationSeed());
  const WeeksDraws week = DrawWeek(GenerationSeed());
  Random::RestoreState(saved);

  for (int i = 0; i < std::ssize(levelLayouts); ++i) levelLayouts[i]->SetActive(i == week.layout);
  heatMapTexture = rockDensityHeatmaps.at(heatMap);
  ApplyTheme(week.theme);
}

// The order of the draws is what makes everybody's cave the same.
CCLevelGenerator::WeeksDraws CCLevelGenerator::DrawWeek(int seed) const {
  // Seeding for each week makes its draws independent of those before, so HeatMapOf can go through
  // the weeks in a loop.
  Random::Seed(seed);
  const int theme = Random::Range(0, kThemes);
  // The range follows the number of layouts, so adding or removing one can change which cave a
  // given week gets.
  const int layout = Random::Range(0, static_cast<int>(levelLayouts.size()));
  return {theme, layout, Random::Range(0, static_cast<int>(rockDensityHeatmaps.size()))};
}

// The one that was drawn, or the next if the rocks would lie as they did the week before: each Monday brings another
// cave.
int CCLevelGenerator::HeatMapOf(int seed) const {
  int heatMap = DrawWeek(0).heatMap;
  // Runs from week 0 because a shift in one week counts for the next. With three heat maps and
  // draws of 1, 1, 2 the weeks get 1, then 2 instead of the repeated 1, then 0 instead of the
  // repeated 2.
  for (int week = 1; week <= seed; ++week) {
    const int drawn = DrawWeek(week).heatMap;
    heatMap = drawn == heatMap ? (drawn + 1) % static_cast<int>(rockDensityHeatmaps.size()) : drawn;
  }
  return heatMap;
}

void CCLevelGenerator::ApplyTheme(int themeIndex) const {
  const ::Data::DataEnvironmentTheme& theme = CurrentLevelPropertiesAccessor::GetThemeData(themeIndex);
  for (const auto& setter : environmentMaterialSetters) setter->SetTheme(theme);
  // If the theme yields no material for this id, the setter returns early and the walls keep their
  // hue.
  for (const auto& setter : wallHueOverrideSetters) setter->SetHueFromMaterial(theme.GetMaterial(wallMaterialId));
  if (rockColourSetter) rockColourSetter->SetTheme(theme);
}

// The brightest cells get the hardest rock until its quota is used up, the next ones the next, and the rest the
// softest.
void CCLevelGenerator::GenerateRockLevels() {
  // Cells that no quota reaches keep this 0, the softest level.
  rockLevelArray.assign(static_cast<std::size_t>(Width() * Height()), 0);
  std::vector<int> quotas = Quotas();
  int level = static_cast<int>(quotas.size()) - 1;
  // Cells come brightest first. With quotas {0, 3, 2} the first two get level 2, the next three
  // level 1, and at level 0 the loop ends.
  for (const RockPosInfo& cell : SampleHeatMap()) {
    if (level == 0) return;
    if (quotas[level] >= 1) {
      LevelAt(cell.Coordinates) = level;
      --quotas[level];
    }
    if (quotas[level] < 1) --level;
  }
}

std::vector<int> CCLevelGenerator::Quotas() const {
  const int cells = TruncateToInt(mapExtents.x * mapExtents.y);
  std::vector<int> quotas(CCMinigameDataAccessor::GetRockLevelCount());
  // Level 0 gets no quota, as it takes whatever is left. The share multiplies the cell count
  // directly and is cut to whole cells: 0.125 of 100 cells gives 12.
  for (int level = 1; level < std::ssize(quotas); ++level) {
    quotas[level] = TruncateToInt(static_cast<float>(cells) * CCMinigameDataAccessor::GetRockMapPercent(level));
  }
  return quotas;
}

std::vector<CCLevelGenerator::RockPosInfo> CCLevelGenerator::SampleHeatMap() const {
  const Texels heat = heatMapTexture->TexelsFor(heatMapTexture->Size());
  const auto texel = [](int cell, float extent, int texels) {
    // Stretches the grid over the texture, whatever its size. Rounding can run past the end: cell
    // 59 of 60 on 16 texels gives 15.7, so 16, and is held at 15.
    return std::min(RoundToInt(static_cast<float>(cell) / extent * static_cast<float>(texels)), texels - 1);
  };
  std::vector<RockPosInfo> cells;
  for (int x = 0; x < Width(); ++x) {
    const int u = texel(x, mapExtents.x, heat.width);
    for (int y = 0; y < Height(); ++y) {
      cells.push_back({{x, y}, Brightness(ToColor(heat.Row(texel(y, mapExtents.y, heat.height))[u]))});
    }
  }
  // Stable, so that equally bright cells keep their column order and the same week gives the same
  // rocks on each device.
  std::ranges::stable_sort(cells, std::ranges::greater(), &RockPosInfo::HeatMapWeight);
  return cells;
}

int CCLevelGenerator::GetRockLevel(int x, int y) const {
  // The bounds test has to come first, since a bad cell can have a valid index: with a height of
  // 60, (0, 60) shares index 60 with (1, 0). The const_cast is only for reading.
  return IsInside({x, y}) ? const_cast<CCLevelGenerator*>(this)->LevelAt({x, y}) : kCleared;
}

Color CCLevelGenerator::TintAt(float depth) const {
  if (layerTints.empty()) return Color::White();
  const int last = static_cast<int>(layerTints.size()) - 1;
  // With three tints over a depth of 60, a depth of 25 gives 1.25 and so tint 1. Depths beyond
  // either end take the first or last tint.
  return layerTints[Clamp(TruncateToInt(depth / mapExtents.y * static_cast<float>(last + 1)), 0, last)];
}

void CCLevelGenerator::OnGridPositionCleared(int x, int y) {
  if (IsInside({x, y})) LevelAt({x, y}) = kCleared;
}

void CCLevelGenerator::ClearGridPosition(int x, int y) {
  // Marked before the event goes out, so listeners find the cell empty already. The event is
  // raised for cells outside the grid too.
  OnGridPositionCleared(x, y);
  OnNotifyShouldClear().Raise(x, y);
}

// Towards zero, and wrapped round at the far edge: only what lies before the near edge falls into no cell.
CCLevelGenerator::Cell CCLevelGenerator::CellAt(Vec3 point) const {
  // With a width of 30, x = 31.6 lands in column 1 and -0.4 in column 0, while -1.2 gives -1,
  // which IsInside turns down.
  return {TruncateToInt(std::fmod(std::trunc(point.x), static_cast<float>(Width()))),
          TruncateToInt(std::fmod(std::trunc(point.z), static_cast<float>(Height())))};
}

void CCLevelGenerator::ClearMapPosition(Vec3 point) {
  const Cell cell = CellAt(point);
  ClearGridPosition(cell.x, cell.y);
}

void CCLevelGenerator::OnClearWorldPosition(Vec3 place) { ClearMapPosition(mapParent->PointToLocal(place)); }

void CCLevelGenerator::ClearGridElements(Vec3 min, Vec3 max) {
  const Vec3 low = mapParent->PointToLocal(min);
  const Vec3 high = mapParent->PointToLocal(max);
  // Both ends are included and rounded outwards: 4.2 to 6.1 clears columns 4 to 7.
  for (int x = FloorToInt(low.x); x <= CeilToInt(high.x); ++x) {
    for (int y = FloorToInt(low.z); y <= CeilToInt(high.z); ++y) ClearGridPosition(x, y);
  }
}

Vec3 CCLevelGenerator::SnapToGrid(Vec3 place) const {
  const Vec3 point = mapParent->PointToLocal(place);
  // Cut towards zero like CellAt but not wrapped, and set down at the height of the map's root.
  return mapParent->PointToWorld({std::trunc(point.x), 0, std::trunc(point.z)});
}

void CCLevelGenerator::ApplyRockLevels() const {
  // Inactive rocks are included, so one that is switched on later has its level already.
  for (CCDestructableRock* rock : Owner().GetScene().All<CCDestructableRock>(Include::Inactive)) {
    const Cell cell = CellAt(mapParent->PointToLocal(rock->Owner().Position()));
    rock->Initialise(GetRockLevel(cell.x, cell.y));
  }
}

void CCLevelGenerator::Describe(TypeOf<CCLevelGenerator>& type) {
  type.Base<CCGameplayHandler>()
      .Field("mapParent", &CCLevelGenerator::mapParent)
      .Field("levelLayouts", &CCLevelGenerator::levelLayouts)
      .Field("rockDensityHeatmaps", &CCLevelGenerator::rockDensityHeatmaps)
      .Field("mapExtents", &CCLevelGenerator::mapExtents)
      .Field("environmentMaterialSetters", &CCLevelGenerator::environmentMaterialSetters)
      .Field("layerTints", &CCLevelGenerator::layerTints)
      .Field("wallMaterialId", &CCLevelGenerator::wallMaterialId)
      .Field("wallHueOverrideSetters", &CCLevelGenerator::wallHueOverrideSetters)
      .Field("rockColourSetter", &CCLevelGenerator::rockColourSetter);
}
static const Registered<CCLevelGenerator> registered;

}  // namespace Events::CrystalCavern

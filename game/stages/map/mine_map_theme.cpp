/*
 * Draws the parts of a mine's look from a theme's lists and finds them again by index. The Select
 * methods return the index they drew beside the part itself, and the Get methods take such an
 * index later. IsComplete is the condition under which drawing works.
 */
#include "game/stages/map/mine_map_theme.h"

#include "engine/draw/sprite.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/stages/map/clamped_at.h"

namespace Gameplay::Stages {

engine::Color DataMineProgressionColourSelection::GetColour(int index) const {
  // The check for an empty palette keeps the modulo from dividing by zero. With three colours,
  // index 4 gives colour 1 when looping (4 % 3), and the last colour otherwise.
  const bool loops = loopMode == MineProgressionMapColourLoopMode::Loop && !colourPalette.empty();
  return ClampedAt(colourPalette, loops ? index % TotalColours() : index);
}

void DataMineProgressionColourSelection::Describe(engine::TypeOf<DataMineProgressionColourSelection>& type) {
  type.Field("colourPalette", &DataMineProgressionColourSelection::colourPalette)
      .Field("loopMode", &DataMineProgressionColourSelection::loopMode);
}

// An empty list makes at() throw, whatever the index, so the list must have an entry.
template <class T>
static int Select(const std::vector<T>& list, T& picked) {
  const std::size_t index = engine::Random::Index(list.size());
  picked = list.at(index);
  return static_cast<int>(index);
}

int MineMapTheme::SelectTopObject(TopObject& picked) const { return Select(topObjects, picked); }
int MineMapTheme::SelectGroundSelection(Ground& picked) const { return Select(groundSelections, picked); }
int MineMapTheme::SelectDeposit(Layout& picked) const { return Select(depositLayouts, picked); }
int MineMapTheme::SelectColours(DataMineProgressionColourSelection& picked) const {
  return Select(colourSelections, picked);
}

const MineMapTheme::TopObject& MineMapTheme::GetTopObject(int index) const { return ClampedAt(topObjects, index); }
const MineMapTheme::Ground& MineMapTheme::GetGroundSelection(int index) const {
  return ClampedAt(groundSelections, index);
}
const MineMapTheme::Layout& MineMapTheme::GetDeposit(int index) const { return ClampedAt(depositLayouts, index); }
const DataMineProgressionColourSelection& MineMapTheme::GetSelection(int index) const {
  return ClampedAt(colourSelections, index);
}

bool MineMapTheme::IsComplete() const {
  // The count finds palettes without a colour; a single one makes the theme incomplete, even if
  // the others are filled.
  return !depositLayouts.empty() && !colourSelections.empty() && !topObjects.empty() && !groundSelections.empty() &&
         std::ranges::count(colourSelections, 0, &DataMineProgressionColourSelection::TotalColours) == 0;
}

void MineMapTheme::Describe(engine::TypeOf<MineMapTheme>& type) {
  type.Field("themeId", &MineMapTheme::themeId)
      .Field("depositLayouts", &MineMapTheme::depositLayouts)
      .Field("colourSelections", &MineMapTheme::colourSelections)
      .Field("topObjects", &MineMapTheme::topObjects)
      .Field("groundSelections", &MineMapTheme::groundSelections);
}

}  // namespace Gameplay::Stages

/*
 * Keeps the map's current palette and spreads its colours by index to the channel materials and to
 * components in the scene. New map data names a theme and a colour profile; these give a
 * selection, which SetColourPalette caches and then announces one index at a time through
 * OnSetColour. Channels and setters each take the index that is theirs. A component that starts
 * later gets its colour from GetColour, which also notes the index for later palettes.
 */
#include "game/stages/map/map_colours.h"

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/data/store/data_accessor.h"
#include "game/stages/map/mine_progression_map_data_accessor.h"
#include "game/stages/map/mine_progression_map_manager.h"

namespace Gameplay::Stages {
namespace {

using Colours = MineProgressionMapColourHelper;
using Zorv::Data::DataAccessor;

constexpr int ColourTag = engine::Material::kColor;

struct State {
  std::optional<DataMineProgressionColourSelection> cachedSelection;
  // The highest index that GetColour was asked for. It only grows, so a setter's index stays
  // covered by each later palette, however short.
  int highestRequestedValue = 0;
  std::vector<std::shared_ptr<engine::Material>> colourChannels;
};
constinit engine::Static<State> state;

void OnSetMineData(const MineMapData& data) {
  const MineMapTheme* theme = Economy::MineProgressionMapDataAccessor::TryGetTheme(data.MapThemeId());
  // With an unknown theme the previous palette stays in force.
  if (theme) Colours::SetColourPalette(theme->GetSelection(data.ColourProfileIndex()));
}

}  // namespace

void MineProgressionMapColourHelper::Initialise() {
  if (const auto* channels = DataAccessor::GetData<::Data::DataAssetMapColourChannels>()) {
    state->colourChannels = channels->Data();
  }
  // While there is no palette this turns the channels white. Asking through GetColour also notes
  // the last channel's index, so a shorter palette still reaches every channel.
  for (int i = 0; i < std::ssize(state->colourChannels); ++i) SetColourChannel(i, GetColour(i));
  OnSetColour() += &SetColourChannel;
  MineProgressionMapManager::OnSetMapData() += &OnSetMineData;
}
static const engine::StartupHook hook(&MineProgressionMapColourHelper::Initialise);

engine::Color MineProgressionMapColourHelper::GetColour(int index) {
  state->highestRequestedValue = std::max(state->highestRequestedValue, index);
  return state->cachedSelection ? state->cachedSelection->GetColour(index) : engine::Color::White();
}

void MineProgressionMapColourHelper::SetColourPalette(const DataMineProgressionColourSelection& selection) {
  state->cachedSelection = selection;
  // With two colours and a setter that asked for 6, this is max(6 + 1, 2) = 7, so indices 2 to 6
  // are announced as well. The selection decides which colour those get.
  const int count = std::max(state->highestRequestedValue + 1, selection.TotalColours());
  for (int i = 0; i < count; ++i) OnSetColour().Raise(i, selection.GetColour(i));
}

void MineProgressionMapColourHelper::SetColourChannel(int index, engine::Color colour) {
  // A palette or a setter may use more indices than there are channels; those beyond concern the
  // setters alone.
  if (index >= std::ssize(state->colourChannels)) return;
  state->colourChannels.at(index)->SetColor(ColourTag, colour);
}

// OnInitialise has to come first, as a subclass may look up there what OnSetColour paints.
// GetColour then supplies a palette that was set before this component started, and the
// subscription brings the later ones.
void MineProgressionBaseColourSetter::WhenStarted() {
  OnInitialise();
  OnSetColour(Colours::GetColour(PaletteIndex()));
  Colours::OnSetColour() += {this, &MineProgressionBaseColourSetter::SetColour};
  initialised = true;
}

void MineProgressionBaseColourSetter::SetColour(int index, engine::Color colour) {
  if (index == PaletteIndex()) OnSetColour(colour);
}

void MineProgressionBaseColourSetter::Describe(engine::TypeOf<MineProgressionBaseColourSetter>& type) {
  type.Base<engine::Component>();
}

// Tints the Image on its own object, which must have one, with the palette colour at targetIndex.
class MineProgressionImageColourSetter : public MineProgressionBaseColourSetter {
 public:
  static void Describe(engine::TypeOf<MineProgressionImageColourSetter>& type) {
    type.Base<MineProgressionBaseColourSetter>().Field("targetIndex", &MineProgressionImageColourSetter::targetIndex);
  }

 private:
  int PaletteIndex() const override { return targetIndex; }
  void OnInitialise() override { image = Owner().Require<engine::Image>(); }
  void OnSetColour(engine::Color colour) override { image->SetColor(colour); }

  int targetIndex = 0;

  engine::Ref<engine::Image> image;
};
static const engine::Registered<MineProgressionImageColourSetter> registered;

}  // namespace Gameplay::Stages

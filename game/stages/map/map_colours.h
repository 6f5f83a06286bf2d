// Tints the map with its mine's palette.
#pragma once

#include "engine/base/event.h"
#include "game/stages/map/mine_map_theme.h"

namespace Gameplay::Stages {

// Colour i goes to the material of channel i, and to each setter that asks for i.
class MineProgressionMapColourHelper {
 public:
  static void Initialise();

  // White until there is a palette. Every later palette announces this index too.
  static engine::Color GetColour(int index);
  static void SetColourPalette(const DataMineProgressionColourSelection& selection);
  static void SetColourChannel(int index, engine::Color colour);

  static inline engine::StaticEvent<int, engine::Color> OnSetColour;
};

class MineProgressionBaseColourSetter : public engine::Component {
 public:
  bool Initialised() const { return initialised; }

  static void Describe(engine::TypeOf<MineProgressionBaseColourSetter>& type);

 private:
  virtual int PaletteIndex() const = 0;
  virtual void OnInitialise() = 0;
  virtual void OnSetColour(engine::Color colour) = 0;

  void WhenStarted() override;
  void SetColour(int index, engine::Color colour);

  bool initialised = false;
};

}  // namespace Gameplay::Stages

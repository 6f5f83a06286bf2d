// How the sources of each global buff combine, and how a buff is put into words.
#pragma once

#include "game/data/store/data_asset_game_entity.h"
#include "game/economy/global_buff_manager.h"
#include "game/localisation/localization_ids.h"

namespace Data {

struct DataBuffStacking : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return buffID.Value(); }
  Gameplay::Economy::BuffStackingType StackingType() const { return stackingType; }

  Gameplay::Economy::BuffID buffID;
  Gameplay::Economy::BuffStackingType stackingType{};

  static void Describe(engine::TypeOf<DataBuffStacking>& type);
};

class DataAssetBuffStackingDefinitions : public Zorv::Data::DataAssetGameEntity<DataBuffStacking> {
  void CheckTable() const override;
};

struct DataBuffDisplayFormat {
  const std::string& BuffId() const { return buffId.Value(); }
  // Its text, with `content` for every "()".
  std::string GetFormattedText(std::string_view content) const;

  Gameplay::Economy::BuffID buffId;
  Zorv::Localization::DropdownLocalizationIdentifier localizationIdentifier;

  static void Describe(engine::TypeOf<DataBuffDisplayFormat>& type);
};

class DataAssetBuffDisplayFormat : public Zorv::Data::DataAsset<DataBuffDisplayFormat> {
  void CheckRow(const DataBuffDisplayFormat& format) const override;
};

}  // namespace Data

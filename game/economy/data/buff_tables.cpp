/*
 * Checks the buff tables and turns a buff's row into display text. The stacking check works on the
 * whole table, the display check row by row, and the text itself is looked up through the
 * localization manager.
 */
#include "game/economy/data/buff_tables.h"

#include "engine/types/describe.h"
#include "game/localisation/localization_manager.h"

namespace Data {

using Gameplay::Economy::BuffID;
using Zorv::Data::Require;
using Zorv::Localization::LocalizationManager;

void DataAssetBuffStackingDefinitions::CheckTable() const {
  // Walks the ids, not the rows, so a buff that was left out of the table is found.
  for (const std::string_view id : BuffID::AllValues) {
    Require(TryGetDataForItem(id) != nullptr, "every buff has a row: " + std::string(id));
  }
  // With no sources an empty product is 1, so a speed of 2 stays 2; an empty sum would make it 2 *
  // 0 = 0.
  for (const std::string id : {BuffID::BuffAllProfit, BuffID::BuffStaffWalkSpeed, BuffID::BuffCustomerWalkSpeed}) {
    Require(GetFirstDataForItem(id).stackingType == Gameplay::Economy::BuffStackingType::Multiplicative,
            id + " is Multiplicative: the floor multiplies by it, and an empty sum is 0");
  }
}

std::string DataBuffDisplayFormat::GetFormattedText(std::string_view content) const {
  return LocalizationManager::GetText(localizationIdentifier, LocalizationManager::GetStringReplaceFormatter(content));
}

void DataAssetBuffDisplayFormat::CheckRow(const DataBuffDisplayFormat& format) const {
  Zorv::Data::RequireText(format.localizationIdentifier);
}

void DataBuffStacking::Describe(engine::TypeOf<DataBuffStacking>& type) {
  type.Field("buffID", &DataBuffStacking::buffID).Field("stackingType", &DataBuffStacking::stackingType);
}

void DataBuffDisplayFormat::Describe(engine::TypeOf<DataBuffDisplayFormat>& type) {
  type.Field("buffId", &DataBuffDisplayFormat::buffId)
      .Field("localizationIdentifier", &DataBuffDisplayFormat::localizationIdentifier);
}

// Nothing here uses these by name; constructing them is their purpose.
static const engine::Registered<DataAssetBuffStackingDefinitions> registeredStacking;
static const engine::Registered<DataAssetBuffDisplayFormat> registeredFormats;

}  // namespace Data

/*
 * Merges the rows of the text and graphics tables into maps keyed by id, so that a caller needn't
 * know which table a row came from. OnInitialize empties the maps and walks the tables: AddText
 * files one text row, and AddWildcard collects the numbered alternatives of one wildcard. The maps
 * hold pointers to the tables' own rows, so those must stay where they are while the maps are in
 * use. Where tables repeat an id, the first one visited wins.
 */
#include "game/localisation/global_lookup.h"

#include <algorithm>
#include <map>

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"

namespace Zorv::Localization {

using Data::DataAccessor;

void DataAssetLocalizationGlobalLookup::OnInitialize() {
  // AddText appends to lists, so a second initialisation without this would double their entries.
  ResetData();
  for (const auto* table : DataAccessor::GetAllDataVariants<DataAssetLocalization>()) {
    for (const DataLocalization& row : table->Data()) AddText(row, table->TableName);
    for (const auto& wildcard : table->Wildcards()) AddWildcard(wildcard.id, *table);
  }
  for (const auto* table : DataAccessor::GetAllDataVariants<DataAssetLocalizationGraphics>()) {
    for (const DataLocalizationGraphic& row : table->Data()) localizationGraphicLookup.try_emplace(row.locID, &row);
  }
}

void DataAssetLocalizationGlobalLookup::AddText(const DataLocalization& row, const std::string& category) {
  allLocalizationData.push_back(&row);
  // A repeated locID keeps its first row here, while allLocalizationData takes the later ones as
  // well.
  localizationLookup.try_emplace(row.locID, &row);
  if (row.itemID.empty()) return;

  // The item gets its entry before the subcategory is checked, so an item whose rows name no
  // subcategory is listed too, with an empty inner map.
  const auto [item, isNew] = itemIdCategorizedLocIds.try_emplace(row.itemID);
  if (isNew) locItemIds.push_back(row.itemID);
  if (row.subcategory.empty()) return;

  item->second.try_emplace(row.subcategory, row.locID);
  std::vector<std::string>& present = subcategoriesPresentInAssetVariants[category];
  if (std::ranges::find(present, row.subcategory) == present.end()) present.push_back(row.subcategory);
}

// By number rather than by line: saves and callers rely on the order, and a file may be rearranged.
void DataAssetLocalizationGlobalLookup::AddWildcard(const std::string& wildcard, const DataAssetLocalization& table) {
  // Sorting by number puts "tip_2" before "tip_10", which sorting by text wouldn't. A multimap
  // keeps both "tip_1" and "tip_01", in row order.
  std::multimap<int, std::string> alternatives;
  for (const DataLocalization& row : table.Data()) {
    if (!row.locID.starts_with(wildcard)) continue;
    const std::string number = row.locID.substr(wildcard.size());
    // The search for a non-digit finds nothing in an empty string, so the bare wildcard needs its
    // own check before stoi, which throws on it.
    if (number.empty() || number.find_first_not_of("0123456789") != std::string::npos) continue;
    alternatives.emplace(std::stoi(number), row.locID);
  }
  if (wildcardLookup.contains(wildcard)) return;
  // The entry is made by the first push, so a wildcard without alternatives gets none, and a later
  // table can still supply it.
  for (const auto& [number, locId] : alternatives) wildcardLookup[wildcard].push_back(locId);
}

const engine::Type& DataAssetLocalizationGlobalLookup::GetDataType() const {
  return engine::TypeFor<DataLocalization>();
}

std::vector<engine::Any> DataAssetLocalizationGlobalLookup::GetData() const {
  std::vector<engine::Any> rows;
  for (const DataLocalization* row : allLocalizationData) rows.push_back(engine::Any::Viewing(*row));
  return rows;
}

bool DataAssetLocalizationGlobalLookup::TryCreateDataFromJson(std::string_view, std::string& errorMessage) {
  errorMessage =
      engine::SimpleName(typeid(*this)) + " cannot create its data from json. It is created by the Localization system";
  return false;
}

void DataAssetLocalizationGlobalLookup::ResetData() {
  allLocalizationData.clear();
  localizationLookup.clear();
  localizationGraphicLookup.clear();
  itemIdCategorizedLocIds.clear();
  subcategoriesPresentInAssetVariants.clear();
  wildcardLookup.clear();
  locItemIds.clear();
}

void DataAssetLocalizationGlobalLookup::Describe(engine::TypeOf<DataAssetLocalizationGlobalLookup>& type) {
  type.Base<Data::BaseDataAsset>();
}
static const engine::Registered<DataAssetLocalizationGlobalLookup> registered;

}  // namespace Zorv::Localization

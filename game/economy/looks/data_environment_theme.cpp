/*
 * Looks up a theme's materials by id and keeps each theme's list in step with the known ids. A
 * refresh lets the base table refresh first, then completes every theme on a copy of the original
 * rows and hands the copy back through SetData. The checks demand known theme and material ids,
 * which the refresh ensures for materials but not for themes.
 */
#include "game/economy/looks/data_environment_theme.h"

#include "engine/types/describe.h"
#include "ids/data_ids_level_theme.h"
#include "ids/decoration_material_ids.h"

namespace Data {

using Gameplay::Stages::DecorationMaterialIds;
using Zorv::Data::Require;

static bool IsUnknown(const EnvironmentMaterialData& entry) { return DecorationMaterialIds::IndexOf(entry.Id) < 0; }

// The first entry with the id wins. A missing entry and one without a material both give null, so
// callers can't tell them apart.
std::shared_ptr<engine::Material> DataEnvironmentTheme::GetMaterial(std::string_view materialId) const {
  const auto entry = std::ranges::find(materialData, materialId, &EnvironmentMaterialData::Id);
  return entry == materialData.end() ? nullptr : entry->Mat;
}

void DataEnvironmentTheme::RefreshMaterialDataIds() {
  for (const std::string_view id : DecorationMaterialIds::AllValues) {
    // An id that is already listed keeps its entries and their materials. Only a missing one is
    // appended, without a material.
    if (std::ranges::count(materialData, id, &EnvironmentMaterialData::Id) > 0) continue;
    materialData.push_back({std::string(id), nullptr});
  }
  // Drops just the unknown ids. Two entries with the same known id both stay.
  std::erase_if(materialData, &IsUnknown);
}

void DataAssetEnvironmentTheme::RefreshData() {
  // The base goes first, because the lookups are rebuilt from the rows that the table holds
  // afterwards.
  DataAsset::RefreshData();
  RefreshMaterialLookups();
}

void DataAssetEnvironmentTheme::RefreshMaterialLookups() {
  Rows themes = OriginalData();
  for (DataEnvironmentTheme& theme : themes) theme.RefreshMaterialDataIds();
  SetData(std::move(themes));
}

void DataAssetEnvironmentTheme::CheckRow(const DataEnvironmentTheme& theme) const {
  Require(DataIdsLevelTheme::IndexOf(theme.themeId) >= 0, "the theme id is one of DataIdsLevelTheme");
  Require(std::ranges::none_of(theme.materialData, &IsUnknown), "a material's id is one of DecorationMaterialIds");
}

void DataAssetEnvironmentTheme::CheckTable() const { Require(!Data().empty(), "there is a theme"); }

void EnvironmentMaterialData::Describe(engine::TypeOf<EnvironmentMaterialData>& type) {
  type.Field("Id", &EnvironmentMaterialData::Id).Field("Mat", &EnvironmentMaterialData::Mat);
}

void DataEnvironmentTheme::Describe(engine::TypeOf<DataEnvironmentTheme>& type) {
  type.Field("themeId", &DataEnvironmentTheme::themeId).Field("materialData", &DataEnvironmentTheme::materialData);
}

static const engine::Registered<DataAssetEnvironmentTheme> registered;

}  // namespace Data

// The materials in which each environment theme dresses a stage.
#pragma once

#include "engine/draw/material.h"
#include "game/data/store/data_asset.h"

namespace Data {

struct EnvironmentMaterialData {
  std::string Id;  // One of DecorationMaterialIds.
  std::shared_ptr<engine::Material> Mat;

  static void Describe(engine::TypeOf<EnvironmentMaterialData>& type);
};

struct DataEnvironmentTheme {
  // None where the theme leaves a stage its own.
  std::shared_ptr<engine::Material> GetMaterial(std::string_view materialId) const;
  // Adds an empty entry for each id that it lacks, and drops those whose id is unknown.
  void RefreshMaterialDataIds();

  std::string themeId;
  std::vector<EnvironmentMaterialData> materialData;

  static void Describe(engine::TypeOf<DataEnvironmentTheme>& type);
};

class DataAssetEnvironmentTheme : public Zorv::Data::DataAsset<DataEnvironmentTheme> {
 public:
  void RefreshData() override;
  void RefreshMaterialLookups();

 private:
  void CheckRow(const DataEnvironmentTheme& theme) const override;
  void CheckTable() const override;
};

}  // namespace Data

// The tables of the stages' economy, with the rules that they must keep. Their files lie in assets/data/floor/.
#pragma once

#include "game/data/store/data_asset_game_entity.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/economy/data/data_globals.h"
#include "game/economy/data/formula_rows.h"
#include "game/economy/data/stage_rows.h"

namespace Data {

// CheckRow is private here and in the tables below: it is reached through the virtual method of
// the base class.
class DataAssetGlobals : public Zorv::Data::DataAssetSingleData<DataGlobals> {
  void CheckRow(const DataGlobals& globals) const override;
};

// Rows by stage id.
template <class Row>
class DataAssetByStage : public Zorv::Data::DataAssetGameEntity<Row> {
 public:
  using StageRows = std::vector<const Row*>;

  std::string Variant() const override { return variant; }
  // Empty for a stage that has none.
  const StageRows& RowsOfStage(std::string_view stageId) const {
    // The base class depends on Row, so the call needs `this->` for the compiler to look there.
    const StageRows* rows = this->TryGetDataForItem(stageId);
    return rows ? *rows : noRows;
  }

  // Table is the derived class, so one Describe serves each table by stage. The fields of the base
  // come first, then the variant.
  template <class Table>
  static void Describe(engine::TypeOf<Table>& type) {
    Zorv::Data::DataAsset<Row>::Describe(type);
    type.Field("variant", &DataAssetByStage::variant);
  }

 private:
  std::string variant;
  // A member and not a local, so that RowsOfStage can return a reference to it. It must stay
  // empty, as it answers for every stage without rows.
  StageRows noRows;
};

class DataAssetStageConfigurations : public DataAssetByStage<DataStageConfiguration> {
  void CheckRow(const DataStageConfiguration& stage) const override;
};

class DataAssetStageProducts : public DataAssetByStage<DataStageProduct> {
  void CheckRow(const DataStageProduct& product) const override;
};

// The only table by stage with a step after loading: it prepares the reward list of each row.
class DataAssetStageLevelRewards : public DataAssetByStage<DataStageLevelReward> {
 public:
  void OnPostDataDownloadedAndProcessed() override;

 private:
  // Relies on the order of the rows: a product's rewards must stand by rising level.
  void CheckRow(const DataStageLevelReward& row) const override;
};

class DataAssetStageUnlocks : public DataAssetByStage<DataStageUnlock> {
  void CheckRow(const DataStageUnlock& unlock) const override;
};

// Not a table by stage: its rows carry a stage number instead of an id, so a reader searches
// Data() for it.
class DataAssetFormulaicStagesUnlock : public Zorv::Data::DataAsset<DataFormulaicStagesUnlock> {
  void CheckRow(const DataFormulaicStagesUnlock& prices) const override;
};

// One row holds the default formula and the overrides by stage, as it does for the values below.
class DataAssetUpgradeCostFormula : public Zorv::Data::DataAssetSingleData<DataUpgradeCostFormula> {
  void CheckRow(const DataUpgradeCostFormula& formulas) const override;
};

class DataAssetUpgradeValueFormula : public Zorv::Data::DataAssetSingleData<DataUpgradeValueFormula> {
  void CheckRow(const DataUpgradeValueFormula& formulas) const override;
};

class DataAssetMineCostScaling : public Zorv::Data::DataAssetSingleData<DataMineCostScaling> {
  void CheckRow(const DataMineCostScaling& scaling) const override;
};

// Names variants of the four tables by stage, for a remote set-up; the game itself reads their default variants.
struct DataStageDataVariantIds {
  std::string RemoteStageConfigurationDataVariantID;
  std::string RemoteProductsDataVariantID;
  std::string RemoteLevelRewardsDataVariantID;
  std::string RemoteUnlocksDataVariantID;

  static void Describe(engine::TypeOf<DataStageDataVariantIds>& type);
};

struct DataAssetStageDataVariantIds : Zorv::Data::DataAssetSingleData<DataStageDataVariantIds> {};

}  // namespace Data

// The digging machine's upgrades: their levels, what each costs, and what it does.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "game/data/store/data_asset_game_entity.h"

namespace Data::Events::CrystalCavern {

// Costs and values grow by the same step from level to level.
struct DataCCMachineUpgrades : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return upgradeID; }

  std::string upgradeID;  // One of DataIdsDiggerUpgradeId.
  int order = 0;
  bool defaultBuilt = false;
  bool isActive = true;
  double unlockFirstLevelCost = 0;
  double firstESCUpgradeCost = 0;
  double upgradeESCIncrement = 0;
  int totalUpgradeLevels = 1;
  double firstModifierValue = 0;
  double modifierUpgradeIncrement = 0;

  static void Describe(engine::TypeOf<DataCCMachineUpgrades>& type);
};

class DataAssetCCMachineUpgrades : public Zorv::Data::DataAssetGameEntity<DataCCMachineUpgrades> {
 public:
  static constexpr int GrinderHeads = 4;  // That the cave's machine has, one for each size.

 private:
  void CheckRow(const DataCCMachineUpgrades& upgrade) const override;
};

}  // namespace Data::Events::CrystalCavern

namespace Events::CrystalCavern {

// Every upgrade starts each week at level 0. An upgrade that is unknown or inactive costs nothing and does nothing.
class CCUpgradeManager {
 public:
  using UpgradeRow = ::Data::Events::CrystalCavern::DataCCMachineUpgrades;

  static const ::Data::Events::CrystalCavern::DataAssetCCMachineUpgrades& MachineUpgradeData();
  static const UpgradeRow* GetUpgradeData(std::string_view id);
  static bool IsUpgradeActive(std::string_view id);

  static int GetCurrentUpgradeLevel(std::string_view id);
  static int GetMaxUpgradeLevel(std::string_view id);
  static bool IsMaxLevel(std::string_view id);
  // What the next level costs.
  static double GetUpgradeCost(std::string_view id);
  static double GetCurrentUpgradeValue(std::string_view id);
  static double GetUpgradeValueForLevel(std::string_view id, int level);

  // It spends nothing: the button that calls it has taken the price.
  static bool TryLevelUp(std::string_view id);
  static void SetUpgradeLevel(std::string_view id, int level);
  static inline engine::StaticEvent<std::string> OnUpgradeLevelUp;
  // Whether the player holds more than one of them costs.
  static bool AnyUpgradesReady();

  static void Initialize();
  static void OnLoad();
};

}  // namespace Events::CrystalCavern

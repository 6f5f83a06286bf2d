// The curves that turn levels and depth into values and prices.
#pragma once

#include <string>

#include "engine/types/type_of.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Data {

struct UpgradeFormula {
  // The values of curveType, in the order of DataIdsCurveType.
  static constexpr int kLinear = 0;
  static constexpr int kPow = 1;
  static constexpr int kExp = 2;

  float baseCost = 0;
  float r = 0;
  int curveType = kLinear;

  template <class Formula>
  static void Describe(engine::TypeOf<Formula>& type) {
    type.Field("baseCost", &UpgradeFormula::baseCost)
        .Field("r", &UpgradeFormula::r)
        .Field("curveType", &UpgradeFormula::curveType);
  }
};

struct UpgradeValueFormula : UpgradeFormula {};
struct UpgradeCostFormula : UpgradeFormula {
  UpgradeCostFormula() { curveType = kPow; }
};

template <class Formula>
struct FormulasByStage {
  const Formula& GetFormulaForStage(const std::string& stageId) const {
    const Formula* own = stageFormulaOverrides.TryGetValue(stageId);
    return own ? *own : defaultFormula;
  }

  Formula defaultFormula;
  Zorv::Serialization::SerializableDictionary<std::string, Formula> stageFormulaOverrides;

  template <class Row>
  static void Describe(engine::TypeOf<Row>& type) {
    type.Field("defaultFormula", &FormulasByStage::defaultFormula)
        .Field("stageFormulaOverrides", &FormulasByStage::stageFormulaOverrides);
  }
};

struct DataUpgradeValueFormula : FormulasByStage<UpgradeValueFormula> {};
struct DataUpgradeCostFormula : FormulasByStage<UpgradeCostFormula> {};

// The prices of one stage's unlocks: the first costs `b`, and each further one e^r times more.
struct DataFormulaicStagesUnlock {
  int stage = 0;  // 1 for "stage01".
  int b = 0;
  float r = 0;
  bool hasTop = false;
  double topValue = 0;  // With hasTop, the price of the last unlock.

  static void Describe(engine::TypeOf<DataFormulaicStagesUnlock>& type);
};

// Prices grow as a power of the mine's number up to the threshold, and as its logarithm beyond.
struct DataMineCostScaling {
  int growthThreshold = 0;
  double scalingFactor = 0;
  double power = 0;
  // What some stages cost on top, in every mine but the first.
  Zorv::Serialization::SerializableDictionary<std::string, double> stageFactors;

  static void Describe(engine::TypeOf<DataMineCostScaling>& type);
};

}  // namespace Data

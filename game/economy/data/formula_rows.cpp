/*
 * Describes the rows for stage unlock prices and mine cost scaling. The formula structs are absent
 * because their Describe functions are templates and live in the header.
 */
#include "game/economy/data/formula_rows.h"

#include "engine/types/describe.h"

namespace Data {

void DataFormulaicStagesUnlock::Describe(engine::TypeOf<DataFormulaicStagesUnlock>& type) {
  type.Field("stage", &DataFormulaicStagesUnlock::stage)
      .Field("b", &DataFormulaicStagesUnlock::b)
      .Field("r", &DataFormulaicStagesUnlock::r)
      .Field("hasTop", &DataFormulaicStagesUnlock::hasTop)
      .Field("topValue", &DataFormulaicStagesUnlock::topValue);
}

// Three plain numbers and a dictionary, so the last field holds a varying number of entries.
void DataMineCostScaling::Describe(engine::TypeOf<DataMineCostScaling>& type) {
  type.Field("growthThreshold", &DataMineCostScaling::growthThreshold)
      .Field("scalingFactor", &DataMineCostScaling::scalingFactor)
      .Field("power", &DataMineCostScaling::power)
      .Field("stageFactors", &DataMineCostScaling::stageFactors);
}

}  // namespace Data

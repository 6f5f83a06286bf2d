/*
 * Ties the members of the cosmetic row structs to the field names under which the engine's type
 * description knows them, and gathers an item's buff columns into one list. Each Describe pairs a
 * text with a member pointer, so a member that is added to a struct also needs its entry here. The
 * columns of a buff stay separate in the row; Buffs joins them, and the table's check works on
 * that joined list.
 */
#include "game/cosmetics/data/cosmetic_rows.h"

#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Gameplay::Cosmetics {

// Copies the five column groups into a fresh list and then drops those without an id, so the
// result has 0 to 5 entries. An index is not a column number: with ids in buff01 and buff03 alone,
// the entry of buff03 is at index 1.
std::vector<DataCosmeticControl::Buff> DataCosmeticControl::Buffs() const {
  // The braces fill Buff by position, as id, allStaff, extraMultiplier, so the order of its
  // members matters here. A further group of columns would need its own line.
  std::vector<Buff> buffs{{buff01, buff01AllStaff, buff01ExtraMultiplier},
                          {buff02, buff02AllStaff, buff02ExtraMultiplier},
                          {buff03, buff03AllStaff, buff03ExtraMultiplier},
                          {buff04, buff04AllStaff, buff04ExtraMultiplier},
                          {buff05, buff05AllStaff, buff05ExtraMultiplier}};
  // Only the id decides: a flag or multiplier in a group without an id is dropped with it. The
  // others keep their order.
  std::erase_if(buffs, [](const Buff& buff) { return buff.id.empty(); });
  return buffs;
}

void DataCosmeticControl::Describe(engine::TypeOf<DataCosmeticControl>& type) {
  type.Field("cosmeticID", &DataCosmeticControl::cosmeticID)
      .Field("order", &DataCosmeticControl::order)
      .Field("set", &DataCosmeticControl::set)
      .Field("cosmeticCategory", &DataCosmeticControl::cosmeticCategory)
      .Field("rarityID", &DataCosmeticControl::rarityID)
      .Field("defaultBuilt", &DataCosmeticControl::defaultBuilt)
      .Field("isActive", &DataCosmeticControl::isActive)
      .Field("buff01", &DataCosmeticControl::buff01)
      .Field("buff01AllStaff", &DataCosmeticControl::buff01AllStaff)
      .Field("buff01ExtraMultiplier", &DataCosmeticControl::buff01ExtraMultiplier)
      .Field("buff02", &DataCosmeticControl::buff02)
      .Field("buff02AllStaff", &DataCosmeticControl::buff02AllStaff)
      .Field("buff02ExtraMultiplier", &DataCosmeticControl::buff02ExtraMultiplier)
      .Field("buff03", &DataCosmeticControl::buff03)
      .Field("buff03AllStaff", &DataCosmeticControl::buff03AllStaff)
      .Field("buff03ExtraMultiplier", &DataCosmeticControl::buff03ExtraMultiplier)
      .Field("buff04", &DataCosmeticControl::buff04)
      .Field("buff04AllStaff", &DataCosmeticControl::buff04AllStaff)
      .Field("buff04ExtraMultiplier", &DataCosmeticControl::buff04ExtraMultiplier)
      .Field("buff05", &DataCosmeticControl::buff05)
      .Field("buff05AllStaff", &DataCosmeticControl::buff05AllStaff)
      .Field("buff05ExtraMultiplier", &DataCosmeticControl::buff05ExtraMultiplier);
}

// A buff's column is found by its name, so the texts of the buff columns have to match the buff
// ids. A text changed here alone still compiles, but the buff would no longer find its column.
void DataCosmeticLevel::Describe(engine::TypeOf<DataCosmeticLevel>& type) {
  type.Field("rarityID", &DataCosmeticLevel::rarityID)
      .Field("cosmeticLevel", &DataCosmeticLevel::cosmeticLevel)
      .Field("defaultBuilt", &DataCosmeticLevel::defaultBuilt)
      .Field("isActive", &DataCosmeticLevel::isActive)
      .Field("xpTotal", &DataCosmeticLevel::xpTotal)
      .Field("buffAllProfit", &DataCosmeticLevel::buffAllProfit)
      .Field("buffWalkSpeed", &DataCosmeticLevel::buffWalkSpeed)
      .Field("buffPerfectChance", &DataCosmeticLevel::buffPerfectChance)
      .Field("buffProductSpeed", &DataCosmeticLevel::buffProductSpeed)
      .Field("buffOrderSpeed", &DataCosmeticLevel::buffOrderSpeed)
      .Field("buffInstantPrep", &DataCosmeticLevel::buffInstantPrep)
      .Field("buffInstantOrder", &DataCosmeticLevel::buffInstantOrder)
      .Field("buffDoubleOrder", &DataCosmeticLevel::buffDoubleOrder)
      .Field("buffDoublePrep", &DataCosmeticLevel::buffDoublePrep);
}

// An override that sets no mode starts as CapAtLevelZero, the enumerator with value 0, and not as
// the default mode of the scaling record.
void DataCosmeticBuffScalingOverride::Describe(engine::TypeOf<DataCosmeticBuffScalingOverride>& type) {
  type.Field("buffId", &DataCosmeticBuffScalingOverride::buffId)
      .Field("scalingMode", &DataCosmeticBuffScalingOverride::scalingMode);
}

// The elements of scalingOverrides have their own Describe above. An untouched record has a
// levelCap of 0, a linear curve and CapAtMaxValue as its mode.
void DataCosmeticLevelScaling::Describe(engine::TypeOf<DataCosmeticLevelScaling>& type) {
  type.Field("levelCap", &DataCosmeticLevelScaling::levelCap)
      .Field("xpScalingCurveType", &DataCosmeticLevelScaling::xpScalingCurveType)
      .Field("xpScalingValue", &DataCosmeticLevelScaling::xpScalingValue)
      .Field("defaultScalingMode", &DataCosmeticLevelScaling::defaultScalingMode)
      .Field("scalingOverrides", &DataCosmeticLevelScaling::scalingOverrides);
}

// The row is keyed by cosmeticIdentifier, which GetItemId returns. shouldSpawnObject starts as
// true, so a row has to say so when nothing is to be spawned.
void DataCosmeticVisual::Describe(engine::TypeOf<DataCosmeticVisual>& type) {
  type.Field("cosmeticIdentifier", &DataCosmeticVisual::cosmeticIdentifier)
      .Field("icon", &DataCosmeticVisual::icon)
      .Field("templateObject", &DataCosmeticVisual::templateObject)
      .Field("shouldSpawnObject", &DataCosmeticVisual::shouldSpawnObject);
}

// The two lists are separate fields, and nothing here keeps a hat from standing in both.
void DataCosmeticRemoveHat::Describe(engine::TypeOf<DataCosmeticRemoveHat>& type) {
  type.Field("removeHelmetForTheseHats", &DataCosmeticRemoveHat::removeHelmetForTheseHats)
      .Field("removeHeadForTheseHats", &DataCosmeticRemoveHat::removeHeadForTheseHats);
}

}  // namespace Gameplay::Cosmetics

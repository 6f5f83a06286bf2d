#include "game/leveleditor/level/missing_parts.h"

#include <algorithm>
#include <set>

#include "game/leveleditor/export/row_rules.h"
#include "ids/data_ids_product_id.h"

namespace LevelEditor {

// The tables know a product once a stage, and its stars follow from its places to work at.
static bool AreStationsComplete(const LevelEditorLevelData& level) {
  std::set<std::string> products;
  return std::ranges::all_of(level.objectsData, [&products](const LevelEditorPlaceableData& object) {
    if (object.objectType != ObjectTypes::kStation) return true;
    const std::string product = TextOf(object, Tags::kProductId).value_or("");
    const bool isKnown = Data::DataIdsProductID::IndexOf(product) >= 0;
    return isKnown && products.insert(product).second && !ProcessorsOf(object).empty();
  });
}

std::vector<LevelPart> FindMissingParts(const LevelEditorLevelData& level) {
  // Without one of these no customer is ever served.
  constexpr std::pair<std::string_view, LevelPart> kNeeded[] = {
      {ObjectTypes::kCounter, LevelPart::Counter},
      {ObjectTypes::kStation, LevelPart::Station},
      {ObjectTypes::kCustomerSpawn, LevelPart::CustomerSpawn},
      {ObjectTypes::kStaffSpawn, LevelPart::StaffSpawn},
  };
  std::vector<LevelPart> missing;
  for (const auto& [type, part] : kNeeded) {
    if (std::ranges::count(level.objectsData, type, &LevelEditorPlaceableData::objectType) == 0)
      missing.push_back(part);
  }
  if (missing.empty() && !AreStationsComplete(level)) missing.push_back(LevelPart::OwnProducts);
  return missing;
}

}  // namespace LevelEditor

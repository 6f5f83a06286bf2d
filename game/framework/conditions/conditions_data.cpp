/*
 * Loads the game's conditions and joins the lists of a folder into one. Once an asset has been
 * read, the conditions from its folder are appended to its own, and the result is then cleared of
 * empty entries and checked for repeated ids.
 */
#include "game/framework/conditions/conditions_data.h"

#include <set>

#include "engine/assets/resources.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::Conditions {

std::shared_ptr<ConditionsData> ConditionsData::DataAsset() {
  return Lifecycle::ZorvResourcesHelper::LoadObject<ConditionsData>();
}

void ConditionsData::InitializeConditions() {
  // Has to come first, as the loop dereferences its entries.
  std::erase(conditions, nullptr);
  std::set<std::string_view> ids;
  for (const std::shared_ptr<Condition>& condition : conditions) {
    if (!ids.insert(condition->ID()).second) throw engine::Error("the id " + condition->ID() + " stands twice");
  }
}

void ConditionsData::TakeInFolder() {
  if (!folder.empty()) {
    for (const auto& list : engine::Resources::LoadAll<ConditionsData>(folder)) {
      // The folder may contain this very list, whose conditions would then stand twice.
      if (list.get() != this) conditions.insert(conditions.end(), list->conditions.begin(), list->conditions.end());
    }
  }
  // Runs without a folder too, so a single list is checked by itself, and the gathered one across
  // its parts.
  InitializeConditions();
}

void ConditionsData::Describe(engine::TypeOf<ConditionsData>& type) {
  type.Base<engine::Asset>()
      .Field("conditions", &ConditionsData::conditions)
      .Field("folder", &ConditionsData::folder)
      .AfterRead(&ConditionsData::TakeInFolder);
}
static const engine::Registered<ConditionsData> registered;

}  // namespace Zorv::Conditions

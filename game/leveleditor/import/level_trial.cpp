#include "game/leveleditor/import/level_trial.h"

#include <algorithm>
#include <set>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/goals/goal_reward_manager.h"
#include "game/goals/goal_system.h"
#include "game/leveleditor/export/row_rules.h"
#include "game/leveleditor/export/rows_of_level.h"
#include "game/leveleditor/import/level_editor_scene_import_handler.h"
#include "ids/data_ids_product_id.h"

namespace LevelEditor {

static constinit engine::Static<std::string> levelName;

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

// Without one of these no customer is ever served.
static std::string FindWhatIsMissing(const LevelEditorLevelData& level) {
  constexpr std::pair<std::string_view, const char*> kNeeded[] = {
      {ObjectTypes::kStation, "a station"},
      {ObjectTypes::kCounter, "a counter"},
      {ObjectTypes::kStaffSpawn, "a place where staff begin"},
      {ObjectTypes::kCustomerSpawn, "a place where customers come in"},
  };
  std::string missing;
  for (const auto& [type, name] : kNeeded) {
    if (std::ranges::find(level.objectsData, type, &LevelEditorPlaceableData::objectType) != level.objectsData.end()) {
      continue;
    }
    missing += (missing.empty() ? "" : ", ") + std::string(name);
  }
  if (missing.empty() && !AreStationsComplete(level)) {
    return "a product of its own and a place to work at for each station";
  }
  return missing;
}

// It is about the stage that the level stands in for.
static void DropGoal() {
  Gameplay::Stages::StageManager::OnStageChanged() -= &DropGoal;
  Gameplay::Goals::GoalSystem::ClearGoalIndex();
  Gameplay::Goals::GoalRewardManager::ClearGoalIndex();
}

void LevelTrial::Begin(const std::string& name) {
  const std::optional<LevelEditorLevelData> level = LevelEditorSceneImportHandler::LoadData(name);
  if (!level) throw engine::Error("There is no level " + name + ", neither saved in the editor nor in assets/levels.");
  const std::string missing = FindWhatIsMissing(*level);
  if (!missing.empty()) throw engine::Error("The level " + name + " can't be played: it lacks " + missing + ".");
  *levelName = name;
  // The stage's scene brings them too, but what the player owns is fitted to them before.
  RowsOfLevel rows(*level, name);
  Gameplay::Economy::CurrentLevelPropertiesAccessor::OverrideData(std::move(rows.products), std::move(rows.rewards),
                                                                  std::move(rows.unlocks));
  Gameplay::Stages::StageManager::TryOut("Stage_Drawn");
  Gameplay::Stages::StageManager::OnStageChanged() += &DropGoal;
}

const std::string& LevelTrial::LevelName() { return *levelName; }

}  // namespace LevelEditor

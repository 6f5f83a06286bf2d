/*
 * Checks the level completely before it changes any state of the game, then keeps its name,
 * overrides the tables and switches the stage. What can't be done yet hangs on events: goals are
 * dropped at a stage change, the age is given once the first scene has loaded, and the tutorial is
 * completed when it reports that it is initialised. Begin therefore has to run before those events
 * are raised.
 */
#include "game/leveleditor/import/level_trial.h"

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/storage/preferences.h"
#include "engine/text/strings.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/goals/goal_reward_manager.h"
#include "game/goals/goal_system.h"
#include "game/leveleditor/export/rows_of_level.h"
#include "game/leveleditor/import/level_editor_scene_import_handler.h"
#include "game/leveleditor/level/missing_parts.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace LevelEditor {

static constinit engine::Static<std::string> levelName;

// The words are made to follow "it lacks" in Begin's error. The switch has no default, so a
// compiler can warn when a new part has no words yet.
static const char* NameOf(LevelPart part) {
  switch (part) {
    case LevelPart::Counter:
      return "a counter";
    case LevelPart::Station:
      return "a station";
    case LevelPart::CustomerSpawn:
      return "a place where customers come in";
    case LevelPart::StaffSpawn:
      return "a place where staff begin";
    case LevelPart::OwnProducts:
      return "a product of its own and a place to work at for each station";
  }
  return "";
}

// It is about the stage that the level stands in for.
static void DropGoal() {
  // Unsubscribes first, so it runs for one stage change only and goals set later are kept.
  Gameplay::Stages::StageManager::OnStageChanged() -= &DropGoal;
  Gameplay::Goals::GoalSystem::ClearGoalIndex();
  Gameplay::Goals::GoalRewardManager::ClearGoalIndex();
}

// Whoever tries a level out is no newcomer, also in a folder in which nobody has played.
static void SkipQuestionsAndLessons() {
  using Zorv::AgeCheck::AgeCheckHandler;
  constexpr int kGrownUp = 30;
  engine::Preferences::SetString("GDPRHasGivenConsentSaveKey", "true");
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += [] {
    // An age that is already known is left alone.
    if (!AgeCheckHandler::HasAssignedAge()) AgeCheckHandler::AssignUserAge(kGrownUp);
  };
  using Gameplay::Tutorial::TutorialManager;
  TutorialManager::OnTutorialInitialised() += [] { TutorialManager::Instance()->ForceFullTutorialComplete(); };
}

void LevelTrial::Begin(const std::string& name) {
  const std::optional<LevelEditorLevelData> level = LevelEditorSceneImportHandler::LoadData(name);
  if (!level) throw engine::Error("There is no level " + name + ", neither saved in the editor nor in assets/levels.");
  std::vector<std::string> missing;
  // Collects all gaps before throwing, so that one error names them together, such as "it lacks a
  // counter, a station."
  for (const LevelPart part : FindMissingParts(*level)) missing.emplace_back(NameOf(part));
  if (!missing.empty()) {
    throw engine::Error("The level " + name + " can't be played: it lacks " + engine::Join(missing, ", ") + ".");
  }
  *levelName = name;
  // The stage's scene brings them too, but what the player owns is fitted to them before.
  RowsOfLevel rows(*level, name);
  // The three tables are moved out, so `rows` is spent after this call.
  Gameplay::Economy::CurrentLevelPropertiesAccessor::OverrideData(std::move(rows.products), std::move(rows.rewards),
                                                                  std::move(rows.unlocks));
  Gameplay::Stages::StageManager::TryOut("Stage_Drawn");
  // Subscribed after TryOut, so DropGoal answers only to changes that come later.
  Gameplay::Stages::StageManager::OnStageChanged() += &DropGoal;
  SkipQuestionsAndLessons();
}

// Set only when Begin has got past its checks; a Begin that throws there leaves the former name.
const std::string& LevelTrial::LevelName() { return *levelName; }

}  // namespace LevelEditor

// The goals of getting on: stages, mines, the player's level and cashing out.
#include <utility>

#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/text/currency_helper.h"
#include "game/goals/base_goal_handler.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/stages/player/player_level_manager.h"
#include "loc_ids/goals.h"

namespace Gameplay::Goals {

using Stages::PlayerLevelManager;
using Stages::StageManager;

// Counts the way through the stages or the mines, of which `Reached` tells the last. What a loaded save has behind it
// was counted there.
template <class Self, GoalType kType, int (*Reached)()>
class GoalHandlerOfTheWay : public GoalHandlerOf<Self, kType> {
 private:
  void OnInitialised() override {
    // The starting point, so that the first count holds just what is gained from here on.
    TrackedIndex = Reached();
    // The index can jump when a save is loaded or the game is reset. If it fell from 12 to 0 and
    // the old 12 were kept, nothing would count until 12 was passed again.
    Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() +=
        {this, [this] { TrackedIndex = Reached(); }};
    StageManager::OnStageChanged() += {this, &GoalHandlerOfTheWay::CountWay};
    // The game may be killed before it leaves the stage.
    StageManager::OnStageComplete() += {this, &GoalHandlerOfTheWay::CountWay};
  }
  // Counts the distance since the last call, not the calls: from 4 to 6 it counts 2 and remembers
  // 6. Finishing a stage and changing to the next both lead here, and whichever comes second finds
  // the index unmoved and adds nothing. A lower index is ignored and not remembered.
  void CountWay() {
    const int index = Reached();
    if (index > TrackedIndex) this->Count(static_cast<float>(index - std::exchange(TrackedIndex, index)));
  }

  int TrackedIndex = 0;
};

class CompleteFloorGoalHandler
    : public GoalHandlerOfTheWay<CompleteFloorGoalHandler, GoalType::CompleteFloor, &StageManager::OverallStageIndex> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalCompleteFloors);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return TaskText("floorscomplete", requirement);
  }
};
static const engine::Registered<CompleteFloorGoalHandler> completeFloor;

// Shares the counting with the stage goal but follows the mine's index, so a stage that ends
// within the same mine adds nothing.
class CompleteMineGoalHandler
    : public GoalHandlerOfTheWay<CompleteMineGoalHandler, GoalType::CompleteMine, &StageManager::CurrentMine> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalCompleteMines);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return TaskText("minescomplete", requirement);
  }
};
static const engine::Registered<CompleteMineGoalHandler> completeMine;

class LevelUpGoalHandler : public GoalHandlerOf<LevelUpGoalHandler, GoalType::LevelUp> {
 public:
  // At the top level LevelUp takes nothing and raises no increment, so such a goal could never be
  // completed.
  bool CanGenerate() const override { return !PlayerLevelManager::Instance().IsMaxLevel(); }

  std::string GetDisplayDescription(int, const GoalDetails&) const override { return Text(LocIdsGoals::GoalLevelUp); }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalTaskLevelUp, Zorv::Helper::CurrencyHelper::CurrencyToString(requirement));
  }

 private:
  void OnInitialised() override {
    // The event carries the levels gained, so taking three at once counts 3. Experience that
    // merely makes a level-up available counts nothing until the player takes it.
    PlayerLevelManager::OnIncrementPlayerLevel() += {this, [this](int levels) { Count(static_cast<float>(levels)); }};
  }
};
static const engine::Registered<LevelUpGoalHandler> levelUp;

class CashoutGoalHandler : public GoalHandlerOf<CashoutGoalHandler, GoalType::Cashout> {
 public:
  // The goal is offered only while the condition is on. This doesn't stop the counting, which
  // listens from initialisation whatever the condition says.
  bool CanGenerate() const override {
    using namespace Zorv::Conditions;
    return ConditionManager::IsConditionEnabled(ConditionIdConstants::SatsSystemEnabled);
  }

  // Both descriptions are empty, so whoever shows goals gets no text from this one.
  std::string GetDisplayDescription(int, const GoalDetails&) const override { return {}; }
  std::string GetFormattedDescription(float, int, const GoalDetails&) const override { return {}; }

 private:
  void OnInitialised() override {
    // Each successful withdrawal counts as 1, whatever its amount.
    Game::Vuz::VuzManager::WithdrawSuccessAction() += {this, [this] { Count(1); }};
  }
};
static const engine::Registered<CashoutGoalHandler> cashout;

}  // namespace Gameplay::Goals

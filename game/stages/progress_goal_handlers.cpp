// The goals of getting on: stages, mines, the player's level and cashing out.
#include <utility>

#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/text/currency_helper.h"
#include "game/goals/base_goal_handler.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/stages/player/player_level_manager.h"
#include "loc_ids/goals.h"

namespace Gameplay::Goals {

using Stages::PlayerLevelManager;
using Stages::StageManager;

class CompleteFloorGoalHandler : public GoalHandlerOf<CompleteFloorGoalHandler, GoalType::CompleteFloor> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalCompleteFloors);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return TaskText("floorscomplete", requirement);
  }

 private:
  void OnInitialised() override {
    TrackedFloorIndex = StageManager::OverallStageIndex();
    StageManager::OnStageChanged() += {this, &CompleteFloorGoalHandler::OnStageChanged};
  }
  void OnStageChanged() {
    const int floor = StageManager::OverallStageIndex();
    if (floor > TrackedFloorIndex) Count(static_cast<float>(floor - std::exchange(TrackedFloorIndex, floor)));
  }

  int TrackedFloorIndex = 0;
};
static const engine::Registered<CompleteFloorGoalHandler> completeFloor;

class CompleteMineGoalHandler : public GoalHandlerOf<CompleteMineGoalHandler, GoalType::CompleteMine> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalCompleteMines);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return TaskText("minescomplete", requirement);
  }

 private:
  void OnInitialised() override {
    TrackedMineIndex = StageManager::CurrentMine();
    StageManager::OnStageChanged() += {this, &CompleteMineGoalHandler::OnStageChanged};
  }
  void OnStageChanged() {
    const int mine = StageManager::CurrentMine();
    if (mine > TrackedMineIndex) Count(static_cast<float>(mine - std::exchange(TrackedMineIndex, mine)));
  }

  int TrackedMineIndex = 0;
};
static const engine::Registered<CompleteMineGoalHandler> completeMine;

class LevelUpGoalHandler : public GoalHandlerOf<LevelUpGoalHandler, GoalType::LevelUp> {
 public:
  bool CanGenerate() const override { return !PlayerLevelManager::Instance().IsMaxLevel(); }

  std::string GetDisplayDescription(int, const GoalDetails&) const override { return Text(LocIdsGoals::GoalLevelUp); }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalTaskLevelUp, Zorv::Helper::CurrencyHelper::CurrencyToString(requirement));
  }

 private:
  void OnInitialised() override {
    PlayerLevelManager::OnIncrementPlayerLevel() += {this, [this](int levels) { Count(static_cast<float>(levels)); }};
  }
};
static const engine::Registered<LevelUpGoalHandler> levelUp;

class CashoutGoalHandler : public GoalHandlerOf<CashoutGoalHandler, GoalType::Cashout> {
 public:
  bool CanGenerate() const override {
    using namespace Zorv::Conditions;
    return ConditionManager::IsConditionEnabled(ConditionIdConstants::SatsSystemEnabled);
  }

  std::string GetDisplayDescription(int, const GoalDetails&) const override { return {}; }
  std::string GetFormattedDescription(float, int, const GoalDetails&) const override { return {}; }

 private:
  void OnInitialised() override {
    Game::Vuz::VuzManager::WithdrawSuccessAction() += {this, [this] { Count(1); }};
  }
};
static const engine::Registered<CashoutGoalHandler> cashout;

}  // namespace Gameplay::Goals

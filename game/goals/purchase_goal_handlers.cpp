// The goals of buying: levels, unlocks, workers and counters.
#include <algorithm>
#include <limits>

#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/localization_global_unlocks_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/goals/base_goal_handler.h"
#include "game/save/saved.h"
#include "loc_ids/goals.h"

namespace Gameplay::Goals {

using namespace Zorv::Save;
using Economy::UnlockManager;
using Economy::UpgradeManager;
using Icon = std::shared_ptr<engine::Sprite>;
using Stage = Economy::CurrentLevelPropertiesAccessor;

// What a goal is about when nothing was left to pick. It has no name and no icon.
constexpr int kNoTarget = -1;

// Declared ahead because the saved level below takes the handler as a template argument, while the
// handler's own methods use that saved level.
class UpgradeGoalHandler;
static StaticSaved<UpgradeGoalHandler, MultiSaveValueOf<SaveValueInt>> saveLastTrackedLevel(
    "Last Tracked Upgrade Level", MultiSaveGroup::GameplayType);

// Picks a product and a number of levels for it, then counts the levels gained. Increments arrive
// through OnLevelsAdded, while OnUpgradePurchased works from the difference between the product's
// level and the saved one.
class UpgradeGoalHandler : public GoalHandlerOf<UpgradeGoalHandler, GoalType::Upgrade> {
 public:
  bool CanGenerate() const override { return LevelsToAskFor() > 0; }
  bool CheckGoalValid(int product) const override { return product < Stage::GetCurrentStageProductCount(); }

  // The product whose next few levels are the cheapest. They are more for each star that it has.
  int GetTargetIndex(float& requirement) const override {
    int best = kNoTarget;
    double bestCost = std::numeric_limits<double>::max();
    requirement = 0;
    // Caps the request at what LevelsToAskFor allows, so that one product's goal can't need the
    // stage's last level unless that is the only one left.
    const int most = std::max(LevelsToAskFor(), 1);  // A task may lead to the last level.
    for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
      const int level = UpgradeManager::GetProductUpgradeLevel(product);
      const int wanted = cachedConfigData.BaseRequirement() +
                         cachedConfigData.RequirementGrowth() * Stage::GetUnlockedLevelRewardCount(product, level);
      // With a BaseRequirement of 5, a RequirementGrowth of 2 and a reward count of 3, wanted is
      // 11. If the product has only 8 levels left and most is 20, the goal asks for 8.
      const int levels = std::min({wanted, LevelsLeft(product), most});
      // A product at its maximum level has none left and is passed over. If that is so for all of
      // them, the result is kNoTarget with a requirement of 0.
      if (levels < 1) continue;
      const double cost = Stage::GetProductUpgradesCost(product, level, levels);
      // On equal cost the earlier product stays.
      if (cost >= bestCost) continue;
      best = product;
      bestCost = cost;
      requirement = static_cast<float>(levels);
    }
    return best;
  }

  void ActivateGoal(int product, float, bool isNew, const GoalDetails&) override {
    cachedTargetIndex = product;
    // When isNew is false the saved level is left alone, so that OnUpgradePurchased can still
    // count the levels gained since it was stored.
    if (isNew) saveLastTrackedLevel->SetValue(UpgradeManager::GetProductUpgradeLevel(product));
  }

  // For levels that came without an event.
  void OnUpgradePurchased() const {
    const int level = UpgradeManager::GetProductUpgradeLevel(cachedTargetIndex);
    if (level <= saveLastTrackedLevel->Value()) return;
    // With 12 saved and a level of 15 this tracks 3. Storing 15 afterwards makes a second call at
    // the same level return early.
    Track(static_cast<float>(level - saveLastTrackedLevel->Value()));
    saveLastTrackedLevel->SetValue(level);
  }

  std::string GetReadableName(int product) const override {
    return Exists(product) ? Stage::GetProductName(product) : "";
  }
  std::string GetDisplayDescription(int product, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalUpgrade, GetReadableName(product));
  }
  std::string GetFormattedDescription(float, int product, const GoalDetails& details) const override {
    return GetDisplayDescription(product, details);
  }
  Icon GetDisplayIcon(int product) const override {
    return Exists(product) ? Stage::GetProductSprite(product) : nullptr;
  }

 private:
  static int LevelsLeft(int product) {
    // Held at 0, so that a product above its maximum can't take levels away from the sum in
    // LevelsToAskFor.
    return std::max(Stage::GetMaxLevel(product) - UpgradeManager::GetProductUpgradeLevel(product), 0);
  }
  // All of the stage's but one: the last would end the stage, and what the goal pays would stay behind.
  static int LevelsToAskFor() {
    // Starting at -1 leaves one level out: products with 3 and 2 levels left give 4. A single
    // level left gives 0 and a finished stage -1, and CanGenerate refuses both.
    int levels = -1;
    for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) levels += LevelsLeft(product);
    return levels;
  }

  // CheckGoalValid tests only the upper end, so kNoTarget would pass it; the names and icons need
  // this lower bound too.
  bool Exists(int product) const { return product >= 0 && CheckGoalValid(product); }

  void OnInitialised() override {
    UpgradeManager::OnSpecificProductUpgradeDelta() += {this, &UpgradeGoalHandler::OnLevelsAdded};
  }
  void OnLevelsAdded(int product, int levels) const {
    Announce(product, static_cast<float>(levels));
    // Levels of each product are announced, but only those of the goal's own product move the goal
    // forward.
    if (product == cachedTargetIndex) Track(static_cast<float>(levels));
  }

  // Until ActivateGoal sets it, it equals no product's index, so levels are announced without
  // being tracked.
  int cachedTargetIndex = kNoTarget;
};
static const engine::Registered<UpgradeGoalHandler> upgrade;

// Asks for one particular unlock, the cheapest that is neither collected nor pending, and tracks
// it when UnlockAdded names its index.
class UnlockGoalHandler : public GoalHandlerOf<UnlockGoalHandler, GoalType::Unlock> {
 public:
  // Not while all that are left wait on their timers: such a goal would have no target.
  bool CanGenerate() const override { return CheapestOpenUnlock() != kNoTarget; }
  bool CheckGoalValid(int unlock) const override { return unlock < Stage::GetUnlockCount(); }
  // The requirement stays as the caller passed it, since the goal table lets an unlock goal ask
  // for one only.
  int GetTargetIndex(float&) const override { return CheapestOpenUnlock(); }

  void ActivateGoal(int unlock, float, bool, const GoalDetails&) override {
    cachedTargetIndex = unlock;
    // Its timer ran out while the game was closed, and it was collected before the goal was restored.
    if (UnlockManager::IsUnlockUnlocked(unlock)) Track(1);
  }

  std::string GetReadableName(int unlock) const override { return Exists(unlock) ? Stage::GetUnlockName(unlock) : ""; }
  std::string GetDisplayDescription(int unlock, const GoalDetails&) const override {
    using Economy::LocalizationGlobalUnlocksManager;
    return Text(LocIdsGoals::GoalUnlock, Exists(unlock) ? LocalizationGlobalUnlocksManager::GetHeaderText(unlock) : "");
  }
  std::string GetFormattedDescription(float, int unlock, const GoalDetails& details) const override {
    return GetDisplayDescription(unlock, details);
  }

  Icon GetDisplayIcon(int unlock) const override {
    return Exists(unlock) ? UnlockManager::GetPicture(unlock) : nullptr;
  }
  Icon GetHasExtraIcon(int unlock) const override {
    if (!Exists(unlock)) return nullptr;
    const std::string& product = Stage::GetUnlockProduct(unlock);
    const Icon overlay = UnlockManager::GetOverlayIcon(Stage::GetUnlockGlobalId(unlock), !product.empty());
    // An overlay icon wins if there is one. Without it, an unlock that belongs to a product shows
    // that product's sprite, and one without a product returns the empty overlay, so no extra
    // icon.
    return overlay || product.empty() ? overlay : Stage::GetProductSprite(product);
  }

 private:
  bool Exists(int unlock) const { return unlock >= 0 && CheckGoalValid(unlock); }

  static int CheapestOpenUnlock() {
    int cheapest = kNoTarget;
    for (int unlock = 0; unlock < Stage::GetUnlockCount(); ++unlock) {
      if (UnlockManager::IsUnlockUnlocked(unlock) || UnlockManager::IsUnlockPending(unlock)) continue;
      // The test for kNoTarget comes first because cheapest is no valid index until something was
      // found. On equal cost the lower index stays.
      if (cheapest == kNoTarget || Stage::GetUnlockCost(unlock) < Stage::GetUnlockCost(cheapest)) cheapest = unlock;
    }
    return cheapest;
  }

  void OnInitialised() override { UnlockManager::UnlockAdded() += {this, &UnlockGoalHandler::OnUnlockAdded}; }
  void OnUnlockAdded(int unlock) const {
    Announce(unlock, 1);
    // Each unlock is announced with its index, but only the goal's own target is tracked.
    if (unlock == cachedTargetIndex) Track(1);
  }

  int cachedTargetIndex = kNoTarget;
};
static const engine::Registered<UnlockGoalHandler> unlock;

// Counts unlocks by kind rather than by index. It listens to the same event as UnlockGoalHandler,
// so one collected worker is announced by both, under two goal types.
class HireStaffGoalHandler : public GoalHandlerOf<HireStaffGoalHandler, GoalType::HireStaff> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override { return Text(LocIdsGoals::GoalHireStaff); }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return TaskText("staffhire", requirement);
  }

 private:
  void OnInitialised() override { UnlockManager::UnlockAdded() += {this, &HireStaffGoalHandler::OnUnlockAdded}; }
  void OnUnlockAdded(int index) const {
    // The event carries only an index into the stage's unlocks; the global id tells whether it
    // adds a worker.
    if (Stage::GetUnlockGlobalId(index) == "staffAdd") Count(1);
  }
};
static const engine::Registered<HireStaffGoalHandler> hireStaff;

// Works as HireStaffGoalHandler does, but lets only unlocks with the counter's global id through.
class BuildCountersGoalHandler : public GoalHandlerOf<BuildCountersGoalHandler, GoalType::BuildCounters> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalBuildCounters);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return TaskText("counterbuilt", requirement);
  }

 private:
  void OnInitialised() override { UnlockManager::UnlockAdded() += {this, &BuildCountersGoalHandler::OnUnlockAdded}; }
  void OnUnlockAdded(int index) const {
    if (Stage::GetUnlockGlobalId(index) == "counterAdd") Count(1);
  }
};
static const engine::Registered<BuildCountersGoalHandler> buildCounters;

}  // namespace Gameplay::Goals

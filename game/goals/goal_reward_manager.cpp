/*
 * Picks a reward for a goal, keeps it in the save and pays it out when the goal is completed.
 * OnGoalSet leads to SetReward, which keeps the stored reward or has ChooseReward take the next
 * from the sequence; OnGoalCompleted leads to AwardCurrentReward. All saved values are kept per
 * gameplay type. Coin rewards use the income cached when they were chosen, so that the display and
 * the payout agree. Reaching a stage's star total starts the sequence over.
 */
#include "game/goals/goal_reward_manager.h"

#include <algorithm>
#include <map>

#include "engine/loop/hooks.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/goals/goal_system.h"
#include "game/goals/goal_tables.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/save/saved.h"

namespace Gameplay::Goals {
namespace {

using namespace Zorv::Save;
using Castle::CastleReward;
using Castle::CastleRewardType;
using Zorv::Data::DataAccessor;

// With no income at all, a coin reward of 60 seconds still pays 60 coins.
constexpr double kMinIncomePerSec = 1;

using SaveValueReward = SaveValueOf<std::optional<CastleReward>>;
using SaveValueClaimedRewards = SaveValueDictionary<CastleRewardType, int>;
template <class Value>
using SavedPerMode = StaticSaved<GoalRewardManager, MultiSaveValueOf<Value>>;
constexpr auto kMode = MultiSaveGroup::GameplayType;

SavedPerMode<SaveValueInt> saveCurrentRewardIndex("Current Reward Index", kMode);
SavedPerMode<SaveValueInt> saveSkippedRewards("Skipped Reward Indices", kMode);
SavedPerMode<SaveValueReward> saveCurrentReward("Current Goal Reward", kMode);
SavedPerMode<SaveValueClaimedRewards> saveClaimedRewards("Claimed Goal Rewards", kMode);
StaticSaved<GoalRewardSoftCurrencyHelper, MultiSaveValueOf<SaveValueDouble>> saveCachedIncomePerSec(
    "Cached Income Per Second", kMode);

// Read from the tables at startup and not saved. The saved values hold only positions, counts and
// the reward itself.
struct State {
  std::map<CastleRewardType, DataGoalRewardSelectionOption> RewardLookup;
  DataGoalRewardSequence rewardSequence;
};
constinit engine::Static<State> state;

// Remote options add kinds, and change none that is known.
void UpdateData() {
  if (const auto* table = DataAccessor::GetData<DataAssetGoalRewardSelectionOption>()) {
    // The order decides: emplace keeps the first row of a kind, so the original rows win over the
    // current ones. The lookup isn't cleared, so a kind once known stays known after later
    // changes.
    for (const auto* rows : {&table->OriginalData(), &table->Data()}) {
      for (const auto& option : *rows) state->RewardLookup.emplace(option.RewardType(), option);
    }
  }
  if (const auto* table = DataAccessor::GetData<DataAssetGoalRewardSequence>()) state->rewardSequence = table->Data();
}

void UpdateOnChangeOf(Zorv::Data::BaseDataAsset* table) {
  if (table) table->DetectedRemoteDataChangeAction += &UpdateData;
}

std::vector<CastleRewardType> UnavailableTypes() {
  std::vector<CastleRewardType> types;
  for (const auto& [type, count] : saveClaimedRewards->Value()) {
    const auto option = state->RewardLookup.find(type);
    const bool isKnown = option != state->RewardLookup.end();
    const int limit = isKnown ? option->second.GetMaxCountForLevel(0) : 0;
    // A limit below 1 means no limit. With a limit of 3, a kind is listed from its third claim on.
    // A kind without an option is listed as soon as it has an entry among the claims.
    if (!isKnown || (limit >= 1 && count >= limit)) types.push_back(type);
  }
  return types;
}

void ChooseReward() {
  // The position counts skipped entries too. With 4 chosen and 2 skipped, the selection gets 6; if
  // it skips 1 more, the next one gets 5 + 3 = 8.
  const auto [type, skipped] = state->rewardSequence.SelectReward(
      saveCurrentRewardIndex->Value() + saveSkippedRewards->Value(), UnavailableTypes());
  if (const auto option = state->RewardLookup.find(type); option != state->RewardLookup.end()) {
    saveCurrentReward->SetValue(option->second.GetReward());
  }
  saveSkippedRewards->SetValue(saveSkippedRewards->Value() + skipped);
  saveCurrentRewardIndex->SetValue(saveCurrentRewardIndex->Value() + 1);
  // The increment below changes the dictionary in place, so the current mode needs one of its own
  // first.
  if (!saveClaimedRewards->IsCurrentValuePopulated()) saveClaimedRewards->SetValue({});
  // A claim is counted when the reward is chosen, not when it is paid. A new kind starts at 0 and
  // so becomes 1.
  ++saveClaimedRewards->Value()[type];
  // Fixing the income now keeps the promised amount steady while the player's earnings change.
  if (type == CastleRewardType::reward_sc) GoalRewardSoftCurrencyHelper::CacheCurrentIncomePerSec();
}

void SetReward() {
  if (!GoalSystem::HasGoal()) return;
  // This must stay a reference: ChooseReward may replace the stored value, and the event at the
  // end has to carry the new one.
  const std::optional<CastleReward>& reward = saveCurrentReward->Value();
  // What was promised stays, also when the game was closed. A stage's first goal never keeps what is stored: that may
  // be coins at the income of the stage before.
  const bool isPromised = reward && GoalSystem::IsRestoringGoal();
  // The index counts the rewards chosen so far. With 1 chosen, a GoalIndex of 2 calls for another,
  // while a GoalIndex of 1 keeps the stored one. After a reset 0 is below 1, so a new one is
  // chosen even at GoalIndex 0.
  if (!isPromised && (!reward || saveCurrentRewardIndex->Value() < std::max(GoalSystem::GoalIndex(), 1)))
    ChooseReward();
  if (reward) GoalRewardManager::OnSetReward().Raise(reward->RewardType(), reward->RewardMagnitude());
}

void AwardCurrentReward() {
  // A copy, so that the event below reports what was paid even if paying it leads to a change of
  // the stored reward.
  const std::optional<CastleReward> reward = saveCurrentReward->Value();
  if (!GoalSystem::HasGoal() || !reward) return;
  // Coins bypass the CastleRewardManager, because they are to be paid at the cached income.
  if (reward->RewardType() == CastleRewardType::reward_sc) {
    GoalRewardSoftCurrencyHelper::ApplyReward(reward->RewardMagnitude(), {"goal_reward"});
  } else {
    Castle::CastleRewardManager::Instance()->Reward(*reward, {"goal_reward"});
  }
  GoalRewardManager::OnRewarded().Raise(reward->RewardType(), reward->RewardMagnitude());
}

}  // namespace

// The stored reward itself stays. The index of 0 is what makes SetReward replace it, unless a goal
// is being restored.
void GoalRewardManager::ClearGoalIndex() {
  saveSkippedRewards->SetValue(0);
  saveCurrentRewardIndex->SetValue(0);
  saveClaimedRewards->SetValue({});
}

void GoalRewardManager::Initialise() {
  GoalSystem::OnGoalSet() += &SetReward;
  GoalSystem::OnGoalCompleted() += &AwardCurrentReward;
  Stages::StageStarHandling::OnTotalReached() += &ClearGoalIndex;
  // The tables are read once right away; the subscriptions that follow only cover later changes.
  UpdateData();
  UpdateOnChangeOf(DataAccessor::GetData<DataAssetGoalRewardSelectionOption>());
  UpdateOnChangeOf(DataAccessor::GetData<DataAssetGoalRewardSequence>());
}
static const engine::StartupHook hook(&GoalRewardManager::Initialise);

const std::optional<CastleReward>& GoalRewardManager::CurrentReward() { return saveCurrentReward->Value(); }

double GoalRewardSoftCurrencyHelper::CacheCurrentIncomePerSec() {
  const double income = Economy::CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true);
  saveCachedIncomePerSec->SetValue(std::max(income, kMinIncomePerSec));
  return saveCachedIncomePerSec->Value();
}

double GoalRewardSoftCurrencyHelper::GetIncomeForSeconds(double seconds) {
  // The floor is applied again on reading, for a stored value that is below it: 0 stored and 30
  // seconds give 30 coins.
  return std::max(saveCachedIncomePerSec->Value(), kMinIncomePerSec) * seconds;
}

void GoalRewardSoftCurrencyHelper::ApplyReward(float seconds, const std::vector<std::string>& analyticsCategories) {
  Economy::CurrencyWallet::Coins().AddCurrency(GetIncomeForSeconds(seconds), analyticsCategories);
}

}  // namespace Gameplay::Goals

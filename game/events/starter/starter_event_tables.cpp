/*
 * Names the columns of the starter event's four tables, which are tasks, the reward ladder, offer
 * waterfalls and offers, and holds the rules that rows of three of them must meet. A task keeps
 * its two rewards as flat columns and turns them into RewardInfo objects when they are first asked
 * for. The Registered objects make the asset types known to the engine, and the tests' assets
 * refer to them by class name.
 */
#include "game/events/starter/starter_event_tables.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/data/store/data_rules.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/tasks/task_manager.h"
#include "ids/reward_type_id.h"

namespace Data {

using Zorv::Data::Require;

// The id has to match one of the known values exactly, so a misspelt reward fails with the table's
// check and not when a player claims it.
static void RequireReward(const std::string& id) {
  Require(std::ranges::count(Game::Rewards::RewardTypeId::AllValues, id) > 0, "a reward is one of RewardTypeId");
}

std::vector<Zorv::RewardSystem::RewardInfo>& DataStarterEventTask::RewardInfos() {
  // Built on first use and then kept, because a payload added through the returned reference has
  // to stay with the row. A reward column changed after that no longer has an effect, and a copy
  // of the row takes the built list along.
  if (rewardInfos.empty()) CreateRewardInfos();
  return rewardInfos;
}

void DataStarterEventTask::CreateRewardInfos() {
  // The list has two entries even if the second reward is blank, so both can be indexed. Mind the
  // order: the columns hold the variant before the amount, but RewardInfo takes the amount first.
  rewardInfos = {{reward1Type, reward1Amount, reward1Variant}, {reward2Type, reward2Amount, reward2Variant}};
  // The claim's name depends on nothing but the task's id, so another phone arrives at the same
  // one. Task "one" gives "firstWeekTask one" and "firstWeekTask one 2", and the suffix keeps its
  // two rewards apart. With another format, rewards that were already claimed would get new names.
  rewardInfos[0].SetClaim("firstWeekTask " + taskId);
  rewardInfos[1].SetClaim("firstWeekTask " + taskId + " 2");
}

void DataStarterEventTask::Describe(engine::TypeOf<DataStarterEventTask>& type) {
  // The order of these calls is part of the data format, since a row may be a bare array: [1, 2,
  // "two", true, false, ...] is order 1, day 2, task "two", active, not tracked before its day. A
  // field put in the middle shifts the values of existing rows.
  type.Field("order", &DataStarterEventTask::order)
      .Field("day", &DataStarterEventTask::day)
      .Field("taskId", &DataStarterEventTask::taskId)
      .Field("isActive", &DataStarterEventTask::isActive)
      .Field("trackBeforeUnlock", &DataStarterEventTask::trackBeforeUnlock)
      .Field("taskType", &DataStarterEventTask::taskType, Zorv::TaskSystem::FieldValueSelectTaskId())
      .Field("taskRequirementId", &DataStarterEventTask::taskRequirementId)
      .Field("taskAmount", &DataStarterEventTask::taskAmount)
      .Field("reward1Type", &DataStarterEventTask::reward1Type)
      .Field("reward1Variant", &DataStarterEventTask::reward1Variant)
      .Field("reward1Amount", &DataStarterEventTask::reward1Amount)
      .Field("reward2Type", &DataStarterEventTask::reward2Type)
      .Field("reward2Variant", &DataStarterEventTask::reward2Variant)
      .Field("reward2Amount", &DataStarterEventTask::reward2Amount);
}

void DataAssetStarterEventTasks::CheckRow(const DataStarterEventTask& task) const {
  // Day 0 has to stay free, as StarterEventTaskHandler::Day returns it for a saved task whose row
  // is gone.
  Require(task.day >= 1, "the first day is 1");
  Require(task.taskAmount > 0, "a task asks for something");
  RequireReward(task.reward1Type);
  // The second reward is optional, so a blank type passes, but whatever is written there has to be
  // a known id.
  if (!task.reward2Type.empty()) RequireReward(task.reward2Type);
}
static const engine::Registered<DataAssetStarterEventTasks> tasks;

void DataStarterEventRewardsLadder::Describe(engine::TypeOf<DataStarterEventRewardsLadder>& type) {
  // Bare arrays follow this order too: [1, false, true, 10, "reward_hc", "", 50] is level 1, not
  // built by default, active, reached at 10 points, and pays 50.
  type.Field("level", &DataStarterEventRewardsLadder::level)
      .Field("defaultBuilt", &DataStarterEventRewardsLadder::defaultBuilt)
      .Field("isActive", &DataStarterEventRewardsLadder::isActive)
      .Field("requiredTaskPointTotal", &DataStarterEventRewardsLadder::requiredTaskPointTotal)
      .Field("rewardType", &DataStarterEventRewardsLadder::rewardType)
      .Field("rewardVariant", &DataStarterEventRewardsLadder::rewardVariant)
      .Field("rewardValue", &DataStarterEventRewardsLadder::rewardValue);
}

void DataAssetStarterEventRewardsLadder::CheckRow(const DataStarterEventRewardsLadder& rung) const {
  RequireReward(rung.rewardType);
}
static const engine::Registered<DataAssetStarterEventRewardsLadder> ladder;

void DataStarterEventOfferWaterfall::Describe(engine::TypeOf<DataStarterEventOfferWaterfall>& type) {
  // The id is more than a label: GetOfferInstanceId joins it to an offer's id, so "coins_hour" in
  // row "day1" becomes "day1_coins_hour" and differs from the same offer in "day3".
  type.Field("waterfallId", &DataStarterEventOfferWaterfall::waterfallId)
      .Field("dailyOfferWaterfall", &DataStarterEventOfferWaterfall::dailyOfferWaterfall);
}
static const engine::Registered<DataAssetStarterEventOfferWaterfall> waterfalls;

}  // namespace Data

namespace Game::StarterEvent {

std::string DataStarterEventOffer::ReductionMessage() const {
  return Zorv::Localization::LocalizationManager::GetText(reductionMessageLocId);
}

void DataStarterEventOffer::Describe(engine::TypeOf<DataStarterEventOffer>& type) {
  type.Field("offerId", &DataStarterEventOffer::offerId)
      .Field("hasEnableCondition", &DataStarterEventOffer::hasEnableCondition)
      .Field("enableConditionId", &DataStarterEventOffer::enableConditionId,
             Zorv::Conditions::ConditionIdFieldAttribute())
      .Field("availableCount", &DataStarterEventOffer::availableCount)
      .Field("offerType", &DataStarterEventOffer::offerType)
      .Field("gemCost", &DataStarterEventOffer::gemCost)
      .Field("iapId", &DataStarterEventOffer::iapId)
      .Field("isReducedPrice", &DataStarterEventOffer::isReducedPrice)
      .Field("reductionMessageLocId", &DataStarterEventOffer::reductionMessageLocId);
}

void DataAssetStarterEventOffer::CheckRow(const DataStarterEventOffer& offer) const {
  using Zorv::Data::Require;
  Require(offer.availableCount > 0, "an offer can be bought");
  // A row that names no offerType is a Gems offer, the enum's first value, and needs a gemCost.
  // IAP and Subscription share the other branch and need a product id instead.
  if (offer.offerType == OfferType::Gems) {
    Require(offer.gemCost > 0, "an offer has a price");
  } else {
    Require(!offer.iapId.empty(), "what money buys is a product of the app store");
  }
}
static const engine::Registered<DataAssetStarterEventOffer> offers;

}  // namespace Game::StarterEvent

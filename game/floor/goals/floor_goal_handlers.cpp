// The goals of running the floor: customers, tips, the investor's gifts and boosts.
#include "engine/types/describe.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/floor/customers/tip_object.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/floor/jobs/job.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/text/currency_helper.h"
#include "game/goals/base_goal_handler.h"
#include "loc_ids/goals.h"

namespace Gameplay::Goals {

class ServeCustomersGoalHandler : public GoalHandlerOf<ServeCustomersGoalHandler, GoalType::ServeCustomers> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalServeCustomers);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return TaskText("customers", requirement);
  }

 private:
  void OnInitialised() override { Job::OnJobComplete() += {this, &ServeCustomersGoalHandler::OnJobComplete}; }
  void OnJobComplete(JobType job) const {
    // The event reports jobs of other types too; a delivered order is what stands for a served
    // customer.
    if (job == JobType::DeliverOrder) Count(1);
  }
};
static const engine::Registered<ServeCustomersGoalHandler> serveCustomers;

class CollectTipsGoalHandler : public GoalHandlerOf<CollectTipsGoalHandler, GoalType::CollectTips> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalCollectTips);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return TaskText("tipscollected", requirement);
  }

 private:
  void OnInitialised() override {
    // One raise is one tip, whatever it was worth, so the goal's requirement is a number of tips
    // and not a sum of money.
    TipObject::onTipCollected() += {this, [this] { Count(1); }};
  }
};
static const engine::Registered<CollectTipsGoalHandler> collectTips;

// Follows claims of the investor's gift, some goals asking for the boosted kind. ActivateGoal
// stores that demand in requireBoost, and OnClaimed weighs each later claim against it.
class ClaimGiftGoalHandler : public GoalHandlerOf<ClaimGiftGoalHandler, GoalType::ClaimGift> {
 public:
  void ActivateGoal(int, float, bool, const GoalDetails& details) override {
    // Details that don't mention the boost leave requireBoost as it was: false at first, otherwise
    // the value from an earlier activation.
    requireBoost = Boosted(details).value_or(requireBoost);
  }

  std::string GetDisplayDescription(int, const GoalDetails& details) const override {
    return Text(Boosted(details).value_or(true) ? LocIdsGoals::GoalWatchGiftAds : LocIdsGoals::GoalClaimGifts);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails& details) const override {
    if (Boosted(details).value_or(true)) return TaskText("freegiftad", requirement);
    // The requirement is a number of gifts, but it goes through the currency formatter and so is
    // written the way amounts of money are.
    return Text(LocIdsGoals::GoalTaskClaimGifts, Zorv::Helper::CurrencyHelper::CurrencyToString(requirement));
  }

 private:
  // None when the details don't say.
  static std::optional<bool> Boosted(const GoalDetails& details) {
    // There are three outcomes: no entry gives none, an entry that can't be read as a bool gives
    // false, and a readable one gives its value. Callers choose their own fallback for none.
    const DataGoalMetaData* entry = DataGoal::TryGetMetaData("boosted", details);
    if (!entry) return std::nullopt;
    return entry->TryGetBoolValue().value_or(false);
  }

  void OnInitialised() override {
    Economy::InvestorOfferHandler::OnOfferClaimed() += {this, &ClaimGiftGoalHandler::OnClaimed};
  }
  void OnClaimed(bool withAdvert) const {
    using namespace Zorv::Conditions;
    // With adverts removed, a claim counts as boosted even when the event says no advert was used,
    // so such a player can still meet a goal that asks for boosted gifts.
    const bool boosted = withAdvert || ConditionManager::IsConditionEnabled(ConditionIdConstants::AdvertsRemoved);
    // The last argument is the goal's condition. For a plain claim with adverts still in the game,
    // boosted is false: the condition then fails if requireBoost is set and holds if it isn't. A
    // boosted claim meets it either way.
    Count(1, {{"boosted", boosted}}, boosted || !requireBoost);
  }

  bool requireBoost = false;
};
static const engine::Registered<ClaimGiftGoalHandler> claimGift;

class ActivateBoostGoalHandler : public GoalHandlerOf<ActivateBoostGoalHandler, GoalType::ActivateBoost> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalActivateBoost);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    return TaskText("speedupad", requirement);
  }

 private:
  void OnInitialised() override {
    Economy::TimedBoostHandler::OnActivateBoost() += {this, &ActivateBoostGoalHandler::OnBoost};
  }
  void OnBoost(const std::string& id) const {
    Count(1, {{"boostId", id}}, cachedTargetId.empty() || id == cachedTargetId);
  }

  std::string cachedTargetId;  // Empty for any.
};
static const engine::Registered<ActivateBoostGoalHandler> activateBoost;

}  // namespace Gameplay::Goals

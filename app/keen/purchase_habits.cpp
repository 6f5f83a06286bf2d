// The keen player buys levels and unlocks: the cheapest first, but it saves up for what is new.
#include <algorithm>
#include <optional>

#include "app/keen/habit.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/floor/panels/global_unlock_display.h"
#include "game/floor/panels/global_unlock_screen.h"
#include "game/floor/stations/item_station.h"
#include "game/framework/text/currency_helper.h"
#include "game/goals/base_goal_handler.h"
#include "game/goals/goal_system.h"

namespace app::Keen {
namespace {

using namespace Gameplay;
using namespace Gameplay::Economy;
using Stage = CurrentLevelPropertiesAccessor;
using Stages::StageManager;

// A new product or an unlock is worth this many of the cheapest level.
constexpr double kWorthOfNovelty = 4;
// It stays at an open panel while the next level there is at most this much dearer than the cheapest.
constexpr double kWorthOfStaying = 1.5;

// The index is a product's for Level and Product, and an unlock's for Unlock, so it means nothing
// without the kind.
struct Wish {
  enum class Kind { Level, Product, Unlock };

  // Serves for ranking alone: a product at 400 ranks like a level at 100, but still needs 400
  // coins.
  double Reluctance() const { return kind == Kind::Level ? price : price / kWorthOfNovelty; }

  Kind kind;
  int index;
  double price;
};

// None while it is saving up.
std::optional<Wish> AffordableWish() {
  std::vector<Wish> wishes;
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    const int level = UpgradeManager::GetProductUpgradeLevel(product);
    if (Stage::GetIsMaxLevel(product, level)) continue;
    // Costs are asked for the level to be reached, hence level + 1. A product at level 0 isn't
    // owned yet and counts as new.
    wishes.push_back({level > 0 ? Wish::Kind::Level : Wish::Kind::Product, product,
                      Stage::GetProductUpgradeCost(product, level + 1)});
    // Only the first product not yet owned is wished for; later ones wait for it.
    if (level == 0) break;
  }
  // Until the first product is bought no unlock is considered, or the coins could go to one while
  // nothing brings in more.
  const bool earnsNothing = UpgradeManager::GetProductUpgradeLevel(0) == 0;
  for (int unlock = 0; unlock < Stage::GetUnlockCount() && !earnsNothing; ++unlock) {
    // A pending unlock is already ordered, so wishing for it again would block the next one. Only
    // the first that remains becomes a wish.
    if (UnlockManager::IsUnlockUnlocked(unlock) || UnlockManager::IsUnlockPending(unlock)) continue;
    wishes.push_back({Wish::Kind::Unlock, unlock, Stage::GetUnlockCost(unlock)});
    break;
  }
  // The best wish is chosen before looking at the coins, and that is what makes it save. With a
  // level at 150 and an unlock at 400, the unlock wins by 100 to 150; with 200 coins the result is
  // none, though the level could be paid. No wishes at all give none too.
  const auto best = std::ranges::min_element(wishes, {}, &Wish::Reluctance);
  const double coins = CurrencyWallet::Coins().CurrentAmount();
  return best != wishes.end() && best->price <= coins ? std::optional(*best) : std::nullopt;
}

bool BuyAtOpenPanel(const Wish& wish) {
  for (const CurrencyDependentButton* button : Every<CurrencyDependentButton>()) {
    if (button->Owner().Name() != "BuyLevel" || !button->IsAffordable()) continue;
    // For a level wished at 100, any affordable button up to 150 will do, which spares the way to
    // another panel. A new product gets no such leeway and must match in price.
    const bool isNearlyAsGood = wish.kind == Wish::Kind::Level && button->Price() <= wish.price * kWorthOfStaying;
    // Prices are doubles, so a difference below one coin counts as equal. The first button that
    // fits settles the answer, even if it can't be pressed just now.
    if (isNearlyAsGood || std::abs(button->Price() - wish.price) < 1) return TapOrHold(button->Owner());
  }
  return false;
}

// What the goal asks for is one tap on its bar away.
bool FollowGoalTo(const Wish& wish) {
  using Goals::GoalSystem;
  const auto kind = wish.kind == Wish::Kind::Unlock ? Goals::GoalType::Unlock : Goals::GoalType::Upgrade;
  // Both the kind and the index must match, or the bar would lead to something other than the
  // wish.
  return GoalSystem::CurrentGoalType() == kind && GoalSystem::CurrentGoalId() == wish.index && TapControl("GoalMedal");
}

// Makes one move per glance towards the wish, which is worked out afresh each time. An unlock is
// reached through the goal or the list, where BuyFromList takes over; a level or product through
// an open panel, the goal or, last, its own station.
bool GoShopping() {
  const std::optional<Wish> wish = AffordableWish();
  if (!wish) return false;
  if (wish->kind == Wish::Kind::Unlock)
    return FollowGoalTo(*wish) || TapControl("OpenUnlocks") || TapControl("RunUnlocks");
  if (BuyAtOpenPanel(*wish) || FollowGoalTo(*wish)) return true;
  return std::ranges::any_of(Every<ItemStation>(), [&](const ItemStation* station) {
    return station->ItemId() == wish->index && Tap(station->Owner());
  });
}

bool BuyFromList() {
  const auto* list = Front<GlobalUnlockScreen>();
  // The wish is worked out only when the list is in front. A level or product as the best wish
  // buys nothing here, even if an unlock could be paid.
  const std::optional<Wish> wish = list ? AffordableWish() : std::nullopt;
  if (!wish || wish->kind != Wish::Kind::Unlock) return false;
  return std::ranges::any_of(list->SlotsHolder().AllBelow<GlobalUnlockDisplay>(), [&](const GlobalUnlockDisplay* row) {
    return row->UnlockIndex() == wish->index && Tap(row->BuyButton().Owner());
  });
}

std::string For(double price) { return " for " + Zorv::Helper::CurrencyHelper::CurrencyToString(price); }

void LogGoal() {
  using Goals::GoalSystem;
  if (!GoalSystem::HasGoal()) return;
  Log("finishes the goal " + Goals::BaseGoalHandler::GetDescription(GoalSystem::CurrentGoalType(),
                                                                    static_cast<float>(GoalSystem::RequiredAmount()),
                                                                    GoalSystem::CurrentGoalId(), {}));
}

void WatchPurchases() {
  UpgradeManager::OnSpecificProductUpgraded() += [](int product, int level) {
    // The level passed in is the one just reached, so its own cost is the price paid, in line with
    // the level + 1 in AffordableWish.
    Note("buys " + Stage::GetProductName(product) + " level " + std::to_string(level) +
         For(Stage::GetProductUpgradeCost(product, level)));
  };
  UnlockManager::PendingUnlockAdded() += [](int unlock) { Note("orders " + Stage::GetUnlockName(unlock)); };
  UnlockManager::UnlockAdded() +=
      [](int unlock) { Note("unlocks " + Stage::GetUnlockName(unlock) + For(Stage::GetUnlockCost(unlock))); };
  Goals::GoalSystem::OnGoalCompleted() += &LogGoal;
  // The index counts from 0, so index 4 is logged as stage 5.
  StageManager::OnStageChanged() +=
      [] { Note("enters stage " + std::to_string(StageManager::OverallStageIndex() + 1)); };
}

const Habit goShopping(Rank::Purchase, &GoShopping, &WatchPurchases);
const Habit buyFromList(Rank::Screen, &BuyFromList);

}  // namespace
}  // namespace app::Keen

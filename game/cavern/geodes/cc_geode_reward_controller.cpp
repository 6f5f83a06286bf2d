/*
 * Keeps the queue of geodes waiting to be cracked and turns them into rewards. AddGeodes fills the
 * queue, and opening takes ids from its front, draws their contents, tells the listeners and then
 * grants. Beside the queue stands a saved number, which AddGeodes sets to the whole count and any
 * opening or clearing sets to zero. TakeFreeOne shares the taking out but not the granting.
 */
#include "game/cavern/geodes/cc_geode_reward_controller.h"

#include <algorithm>
#include <deque>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/cavern/geodes/cc_geode_controls.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/data/store/rows_of.h"
#include "game/events/ladder/post_event_rewards.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"

namespace Events::CrystalCavern {

using Data::Events::CrystalCavern::DataAssetCCGeodeControls;
using Data::Events::CrystalCavern::DataCCGeodeControl;
using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;

// By their kinds, the oldest first.
static constinit engine::Static<std::deque<std::string>> currentGeodes;

// How many wait for the first, which is free, to be cracked. Whoever closes the game before that finds them in the
// workshop again; from then on those that are left are lost.
static Zorv::Save::StaticSaved<CCGeodeRewardController, Zorv::Save::SaveValueInt> savedUncracked("CCUncrackedGeodes");

// The saved number has to be read before the clearing, which sets it to zero: with 3 saved, 3 is
// read, the queue and the save are emptied, and 3 are registered as a collected reward. Clearing
// also drops ids left in the static queue if this runs again in the same process.
static const engine::StartupHook hook([] {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += [] {
    const auto uncracked = static_cast<float>(savedUncracked->Value());
    CCGeodeRewardController::ClearRemainingGeodes();
    CCMinigameRewardController::RegisterCollectedReward(CastleRewardType::reward_event_geode, uncracked);
  };
});

// The first row with this id, or null for an unknown one, which callers must check.
static const DataCCGeodeControl* RowOf(const std::string& id) {
  const auto rows = Zorv::Data::RowsOf<DataAssetCCGeodeControls>();
  const auto row = std::ranges::find(rows, id, &DataCCGeodeControl::packID);
  return row == rows.end() ? nullptr : &*row;
}

static int CostOf(const std::string& id) {
  const DataCCGeodeControl* row = RowOf(id);
  return row ? row->packHCCost : 0;
}

std::string CCGeodeRewardController::DefaultGeodeId() {
  const auto rows = Zorv::Data::RowsOf<DataAssetCCGeodeControls>();
  // The order of the rows matters, since the first one is the default. Without rows the fixed id
  // matches nothing, so such a geode costs 0 and yields nothing.
  return rows.empty() ? "event_geode01" : rows.front().packID;
}

void CCGeodeRewardController::AddGeodes(int count) {
  for (int i = 0; i < count; ++i) currentGeodes->push_back(DefaultGeodeId());
  // Saves the whole queue's length, not just what was added.
  savedUncracked->SetValue(GeodeCount());
  OnSetGeodeCount().Raise(GeodeCount());
}

int CCGeodeRewardController::GeodeCount() { return static_cast<int>(currentGeodes->size()); }

void CCGeodeRewardController::ClearRemainingGeodes() {
  currentGeodes->clear();
  savedUncracked->SetValue(0);
  OnSetGeodeCount().Raise(0);
}

int CCGeodeRewardController::GetNextGeodeOpenCost() {
  return currentGeodes->empty() ? 0 : CostOf(currentGeodes->front());
}

int CCGeodeRewardController::GetCostToOpenAll() {
  int cost = 0;
  for (const std::string& id : *currentGeodes) cost += CostOf(id);
  return cost;
}

CCGeodeRewardController::Rewards CCGeodeRewardController::OpenNextPack() { return Open(1); }
CCGeodeRewardController::Rewards CCGeodeRewardController::OpenAllGeodes() { return Open(GeodeCount()); }

// Whether one still waits must be read before the clearing resets it. With 3 waiting, all are
// cleared, one is added anew and taken out, so OnSetGeodeCount reports 0, 1 and 0. OnOpenGeodes
// isn't raised, as this goes round Open.
CCGeodeRewardController::Rewards CCGeodeRewardController::TakeFreeOne() {
  const bool waits = savedUncracked->Value() > 0;
  ClearRemainingGeodes();
  if (!waits) return {};
  AddGeodes(1);
  return TakeOut(1);
}

CCGeodeRewardController::Rewards CCGeodeRewardController::TakeOut(int count) {
  using namespace Zorv::Analytics;
  // Zero even if geodes stay in the queue, because the free one is now used up.
  savedUncracked->SetValue(0);
  std::vector<EventGameItem> opened;
  Rewards found;
  for (int i = 0; i < count && !currentGeodes->empty(); ++i) {
    // A copy, since pop_front destroys the string in the queue.
    const std::string id = currentGeodes->front();
    currentGeodes->pop_front();
    const DataCCGeodeControl* row = RowOf(id);
    // A geode of an unknown kind has left the queue by now, but is neither reported nor rewarded.
    if (!row) continue;
    const auto item = std::ranges::find(opened, id, &EventGameItem::id);
    // One entry for each kind: two geodes with the same id become a single item with quantity 2.
    item == opened.end() ? void(opened.push_back({id, 1})) : void(++item->quantity);
    std::ranges::move(row->GenerateRewards(), std::back_inserter(found));
  }
  Rewards rewards = Gameplay::Events::Merged({&found});
  // Groups the rewards by type; those of the same type keep their order.
  std::ranges::stable_sort(rewards, {}, &CastleReward::RewardType);
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventItemSpend(std::move(opened)));
  OnSetGeodeCount().Raise(GeodeCount());
  return rewards;
}

CCGeodeRewardController::Rewards CCGeodeRewardController::Open(int count) {
  Rewards rewards = TakeOut(count);
  OnOpenGeodes().Raise(count, rewards);

  // The screen shows them itself, so no pack opens for a cosmetic.
  Rewards granted = rewards;
  // Only the copy is marked, so neither the listeners nor the caller see the "instant" entry.
  for (CastleReward& reward : granted) {
    if (reward.RewardType() == CastleRewardType::reward_single_cosmetic) reward.AddMetaData({"instant", "True"});
  }
  Gameplay::Events::Grant(granted, {"crystal_caverns", "unlock_geode"});
  return rewards;
}

}  // namespace Events::CrystalCavern

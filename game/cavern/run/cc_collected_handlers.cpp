/*
 * Keeps count of what the player picks up during a run, with one handler for each kind of find,
 * and turns the counts into castle rewards. Pickups only change a handler's own counters; on a
 * completed exit the shared base registers the finds with the reward controller and clears them.
 * Until then the counts can be read as often as needed, for instance by the complete screen.
 */
#include "game/cavern/run/cc_collected_handlers.h"

#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/cavern/run/cc_gameplay_manager.h"

namespace Events::CrystalCavern {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Finds = CCCollectedHandler::Finds;

// Zero amounts are left out, so a handler that found nothing returns an empty list. Rewards hold a
// float, which is exact for whole numbers up to 16,777,216.
static void Add(Finds& finds, CastleRewardType type, double amount) {
  if (amount != 0) finds.emplace_back(type, static_cast<float>(amount));
}

static Finds Only(CastleRewardType type, double amount) {
  Finds finds;
  Add(finds, type, amount);
  return finds;
}

// Only reads: the handlers keep their counts, and finds of the same type from different handlers
// stay separate entries.
Finds CCCollectedHandler::AllFound() {
  Finds all;
  for (const CCCollectedHandler* handler : engine::Scenes::All<CCCollectedHandler>()) {
    for (CastleReward& find : handler->Found()) all.push_back(std::move(find));
  }
  return all;
}

void CCCollectedHandler::TakeHome(const Finds& finds) {
  for (const CastleReward& find : finds) {
    CCMinigameRewardController::RegisterCollectedReward(find.RewardType(), find.RewardMagnitude());
  }
}

// Found() has to be read before Forget() empties it, and forgetting keeps a second exit from
// registering the same finds again. A run that was broken off registers nothing.
void CCCollectedHandler::OnRequestExitGameplay() {
  if (CCGameplayManager::DidExitWithoutCompletingGameplay()) return;
  TakeHome(Found());
  Forget();
}

void CCCollectedHandler::Describe(engine::TypeOf<CCCollectedHandler>& type) { type.Base<CCGameplayHandler>(); }

void CCGameplayHandlerRocksCollected::AddCollectedRock(int level) {
  // A level not seen before starts at zero. Listeners are sent the new total, not the gain from
  // this rock.
  ++collectedRockCounters[level];
  onRockScTotalUpdated.Raise(GetTotalRockScValue());
}

// Rocks are stored as counts and valued when asked. If levels 1 and 4 were worth 10 and 25, three
// of the first and two of the second would give 3 * 10 + 2 * 25 = 80.
double CCGameplayHandlerRocksCollected::GetTotalRockScValue() const {
  double total = 0;
  for (const auto& [level, count] : collectedRockCounters) {
    total += count * CCMinigameDataAccessor::GetRockScForLevel(level);
  }
  return total;
}

double CCGameplayHandlerRocksCollected::GetTotalRockXpValue() const {
  double total = 0;
  for (const auto& [level, count] : collectedRockCounters) {
    total += count * CCMinigameDataAccessor::GetRockXpForLevel(level);
  }
  return total;
}

Finds CCGameplayHandlerRocksCollected::Found() const {
  Finds finds;
  Add(finds, CastleRewardType::reward_esc, GetTotalRockScValue());
  Add(finds, CastleRewardType::reward_exp, GetTotalRockXpValue());
  return finds;
}

void CCGameplayHandlerRocksCollected::Describe(engine::TypeOf<CCGameplayHandlerRocksCollected>& type) {
  type.Base<CCCollectedHandler>();
}
static const engine::Registered<CCGameplayHandlerRocksCollected> registeredRocks;

// Unlike rocks, the value is added at the moment of the pickup.
void CCGameplayHandlerHcCollected::AddCollectedHc() { collectedHc += CCMinigameDataAccessor::GetHcRockValue(); }

Finds CCGameplayHandlerHcCollected::Found() const { return Only(CastleRewardType::reward_hc, collectedHc); }

void CCGameplayHandlerHcCollected::Describe(engine::TypeOf<CCGameplayHandlerHcCollected>& type) {
  type.Base<CCCollectedHandler>();
}
static const engine::Registered<CCGameplayHandlerHcCollected> registeredHc;

// The current run's sats are added because they aren't registered before the exit. With a limit of
// 100, 60 from the week and 39 in the run still allow more; at 40 the answer is no.
bool CCGameplayHandlerSatsCollected::MayFindMore() {
  int sats = CCMinigameRewardController::SatsOfTheWeek();
  for (const auto* run : engine::Scenes::All<CCGameplayHandlerSatsCollected>()) sats += run->CollectedSats();
  return sats < CCMinigameDataAccessor::SatsAWeek();
}

void CCGameplayHandlerSatsCollected::AddCollectedSat() { collectedSats += CCMinigameDataAccessor::GetSatRockValue(); }

Finds CCGameplayHandlerSatsCollected::Found() const { return Only(CastleRewardType::reward_sats, collectedSats); }

void CCGameplayHandlerSatsCollected::Describe(engine::TypeOf<CCGameplayHandlerSatsCollected>& type) {
  type.Base<CCCollectedHandler>();
}
static const engine::Registered<CCGameplayHandlerSatsCollected> registeredSats;

void CCGameplayHandlerGeodeCollected::AddGeode() {
  // A geode that arrives in another stage, such as Paused or Concluded, isn't counted.
  if (IsGameplayActive()) ++geodesCollected;
}

Finds CCGameplayHandlerGeodeCollected::Found() const {
  return Only(CastleRewardType::reward_event_geode, geodesCollected);
}

void CCGameplayHandlerGeodeCollected::Describe(engine::TypeOf<CCGameplayHandlerGeodeCollected>& type) {
  type.Base<CCCollectedHandler>();
}
static const engine::Registered<CCGameplayHandlerGeodeCollected> registeredGeodes;

}  // namespace Events::CrystalCavern

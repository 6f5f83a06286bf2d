#include "game/cavern/run/cc_collected_handlers.h"

#include "engine/types/describe.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/cavern/run/cc_gameplay_manager.h"
#include "game/save/saved.h"

namespace Events::CrystalCavern {

using Gameplay::Castle::CastleRewardType;

namespace {

void HandOver(CastleRewardType type, double amount) {
  CCMinigameRewardController::RegisterCollectedReward(type, static_cast<float>(amount));
}

bool PaysNothing() { return CCGameplayManager::DidExitWithoutCompletingGameplay(); }

}  // namespace

void CCGameplayHandlerRocksCollected::AddCollectedRock(int level) {
  ++collectedRockCounters[level];
  onRockScTotalUpdated.Raise(GetTotalRockScValue());
}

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

void CCGameplayHandlerRocksCollected::OnRequestExitGameplay() {
  if (PaysNothing()) return;
  HandOver(CastleRewardType::reward_esc, GetTotalRockScValue());
  HandOver(CastleRewardType::reward_exp, GetTotalRockXpValue());
  collectedRockCounters.clear();
}

void CCGameplayHandlerRocksCollected::Describe(engine::TypeOf<CCGameplayHandlerRocksCollected>& type) {
  type.Base<CCGameplayHandler>();
}
static const engine::Registered<CCGameplayHandlerRocksCollected> registeredRocks;

void CCGameplayHandlerHcCollected::AddCollectedHc() { collectedHc += CCMinigameDataAccessor::GetHcRockValue(); }

void CCGameplayHandlerHcCollected::OnRequestExitGameplay() {
  if (!PaysNothing()) HandOver(CastleRewardType::reward_hc, std::exchange(collectedHc, 0));
}

void CCGameplayHandlerHcCollected::Describe(engine::TypeOf<CCGameplayHandlerHcCollected>& type) {
  type.Base<CCGameplayHandler>();
}
static const engine::Registered<CCGameplayHandlerHcCollected> registeredHc;

// Those that were taken home.
static Zorv::Save::StaticSaved<CCGameplayHandlerSatsCollected, Zorv::Save::SaveValueInt> satsOfTheWeek(
    "Caverns Event Sats Found");

bool CCGameplayHandlerSatsCollected::MayFindMore() {
  return satsOfTheWeek->Value() < CCMinigameDataAccessor::SatsAWeek();
}

void CCGameplayHandlerSatsCollected::AddCollectedSat() { collectedSats += CCMinigameDataAccessor::GetSatRockValue(); }

void CCGameplayHandlerSatsCollected::OnRequestExitGameplay() {
  if (PaysNothing()) return;
  satsOfTheWeek->SetValue(satsOfTheWeek->Value() + collectedSats);
  HandOver(CastleRewardType::reward_sats, std::exchange(collectedSats, 0));
}

void CCGameplayHandlerSatsCollected::Describe(engine::TypeOf<CCGameplayHandlerSatsCollected>& type) {
  type.Base<CCGameplayHandler>();
}
static const engine::Registered<CCGameplayHandlerSatsCollected> registeredSats;

void CCGameplayHandlerGeodeCollected::AddGeode() {
  if (IsGameplayActive()) ++geodesCollected;
}

void CCGameplayHandlerGeodeCollected::OnRequestExitGameplay() {
  if (!PaysNothing()) HandOver(CastleRewardType::reward_event_geode, std::exchange(geodesCollected, 0));
}

void CCGameplayHandlerGeodeCollected::Describe(engine::TypeOf<CCGameplayHandlerGeodeCollected>& type) {
  type.Base<CCGameplayHandler>();
}
static const engine::Registered<CCGameplayHandlerGeodeCollected> registeredGeodes;

}  // namespace Events::CrystalCavern

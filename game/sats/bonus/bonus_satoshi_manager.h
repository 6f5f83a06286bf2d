// One-time bonuses of sats. The game registers one, a deed of the player makes it claimable, and the backend accepts
// its claim once.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/object.h"
#include "game/sats/bonus/data_bonus_satoshi.h"

namespace Game::GoldenKPI::BonusSatoshi {

class IBonusSatoshiHandler;

// It starts when its condition first holds, and never stops. Before that it knows no bonus and refuses every change.
class BonusSatoshiManager {
 public:
  static void Initialize();
  static bool ConditionEnabled();
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;

  // Unless it is registered or claimed.
  static void Register(const std::string& placement, int amount);
  static inline engine::StaticEvent<DataBonusSatoshi> RegisteredBonusAction;

  static void MakeClaimable(const std::string& placement);
  // After a bonus became claimable, and after a claimed one was cleared.
  static inline engine::StaticEvent<> AnyClaimStatusUpdatedAction;

  // It grants nothing: see BonusSatoshiClaimHandler. After a failure the bonus is still claimable.
  static void TryClaim(const std::string& placement, const engine::Action<DataBonusSatoshi>& onSuccess,
                       const engine::Action<>& onError);
  // Both before onSuccess.
  static inline engine::StaticEvent<> ClaimedAnyBonusSatoshiAction;
  static inline engine::StaticEvent<DataBonusSatoshi> ClaimedAction;
  // With the placement, when the handler refused or failed.
  static inline engine::StaticEvent<std::string> ClaimedFailedAction;

  static bool HasRegistered(const std::string& placement);
  // By the list that the backend gave early in the run: a claim of this run isn't in it.
  static bool HasClaimed(const std::string& placement);
  // None when it isn't registered. Good until the next change.
  static const DataBonusSatoshi* GetBonusData(const std::string& placement);
  static bool AnyClaimable() { return !ClaimablePlacements().empty(); }
  // Without those that were claimed on another phone.
  static std::vector<std::string> ClaimablePlacements();
  static const engine::OrderedMap<std::string, DataBonusSatoshi>& RegisteredBonusSatoshi();

  static IBonusSatoshiHandler& Handler();
  // It holds one of each BonusSatoshiBehaviour.
  static engine::Ref<engine::Object> SceneObject();
};

// Claims bonuses, and grants their rewards.
class BonusSatoshiClaimHandler {
 public:
  // All that are claimable.
  static void TryClaim();
  static void OnSuccess(const DataBonusSatoshi& bonus);
  // For each claim that fails.
  static inline engine::StaticEvent<> ClaimFailedAction;
};

}  // namespace Game::GoldenKPI::BonusSatoshi

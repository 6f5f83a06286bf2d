// Criteria on the bonus sats.
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/conditions/criterion.h"
#include "game/sats/bonus/bonus_satoshi_behaviours.h"
#include "game/sats/bonus/bonus_satoshi_manager.h"
#include "game/sats/bonus/bonus_satoshi_tables.h"

namespace Game::GoldenKPI::BonusSatoshi {
namespace {

using Manager = BonusSatoshiManager;

// Gives the criteria below one shared search group. They answer IsEnabled from the manager or the
// reward table on demand and keep no copy of the result, so OnInitialize has to subscribe to
// whatever can change that answer.
class BonusCriterion : public Zorv::Conditions::Criterion {
 public:
  std::string CriterionSearchGroupCategory() const override { return "Bonus Satoshi"; }
};

class CriterionAnyBonusSatoshiToClaim : public BonusCriterion {
  // False before the manager starts, because its map of bonuses is still empty then.
  bool IsEnabled() const override { return Manager::AnyClaimable(); }

  void OnInitialize(const engine::Action<>& onRefreshState) override {
    Manager::AnyClaimStatusUpdatedAction() += onRefreshState;
    // A bonus may be waiting in the save.
    Manager::InitializedAction() += onRefreshState;
    // The list of past claims can take a bonus away: ClaimablePlacements leaves out what the list
    // shows as claimed.
    BonusSatoshiInfoCache::CacheLoaded() += onRefreshState;
  }
};
const engine::Registered<CriterionAnyBonusSatoshiToClaim> anyToClaim;

class CriterionBonusSatoshiInitialized : public BonusCriterion {
  bool IsEnabled() const override { return Manager::IsInitialized(); }
  // One event is enough, since the manager never goes back to being uninitialized.
  void OnInitialize(const engine::Action<>& onRefreshState) override { Manager::InitializedAction() += onRefreshState; }
};
const engine::Registered<CriterionBonusSatoshiInitialized> initialized;

// A claimable bonus is also a registered one.
class CriterionBonusSatoshiPlacementState : public BonusCriterion {
  using Self = CriterionBonusSatoshiPlacementState;

 public:
  // The early return also keeps the manager from logging that it isn't initialized at each check.
  // A bonus that is registered and then made claimable meets both Registered and Claimable. Once
  // its claim is accepted the record is gone, but HasClaimed still goes by the list from early in
  // the run, so the state reads NotRegistered until a newer list has the claim.
  bool IsEnabled() const override {
    const std::string& id = placement.Value();
    if (!Manager::IsInitialized() || id.empty()) return false;
    const DataBonusSatoshi* bonus = Manager::GetBonusData(id);
    switch (state) {
      case PlacementState::NotRegistered:
        return !bonus && !Manager::HasClaimed(id);
      case PlacementState::Registered:
        return bonus && !Manager::HasClaimed(id);
      case PlacementState::Claimable:
        return bonus && bonus->Claimable;
      case PlacementState::Claimed:
        return Manager::HasClaimed(id);
    }
    return false;
  }

  std::string CriterionSummaryDisplayString() const override {
    if (placement.Value().empty()) return {};
    // Reads like "SignUp is Claimable", or "SignUp is not Claimable" when inverted.
    return placement.Value() + (InvertCondition() ? " is not " : " is ") + engine::EnumName(state);
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<Criterion>().Field("placement", &Self::placement).Field("state", &Self::state);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    Manager::InitializedAction() += onRefreshState;
    Manager::RegisteredBonusAction() += onRefreshState;
    Manager::AnyClaimStatusUpdatedAction() += onRefreshState;
    // Raised while the record still exists. The status event that follows the clearing is the one
    // that shows the final state.
    Manager::ClaimedAnyBonusSatoshiAction() += onRefreshState;
    BonusSatoshiInfoCache::CacheLoaded() += onRefreshState;
    // The events may have been raised before this criterion subscribed, so the first state is
    // worked out at once.
    onRefreshState();
  }

  DropdownBonusSatoshiPlacements placement;
  PlacementState state = PlacementState::NotRegistered;
};
const engine::Registered<CriterionBonusSatoshiPlacementState> placementState;

// Off while remote rows have ended the placement's bonus.
class CriterionBonusSatoshiPays : public BonusCriterion {
  using Self = CriterionBonusSatoshiPays;

 public:
  bool IsEnabled() const override { return DataAccessorBonusSatoshi::RewardOf(placement.Value()) != nullptr; }

  static void Describe(engine::TypeOf<Self>& type) { type.Base<Criterion>().Field("placement", &Self::placement); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    using Zorv::Data::DataAccessor;
    // The answer depends on the reward table alone, so no event of the manager is needed here.
    DataAccessor::GetData<DataAssetBonusSatoshiPlacementRewards>("").DetectedRemoteDataChangeAction += onRefreshState;
  }

  DropdownBonusSatoshiPlacements placement;
};
const engine::Registered<CriterionBonusSatoshiPays> pays;

}  // namespace
}  // namespace Game::GoldenKPI::BonusSatoshi

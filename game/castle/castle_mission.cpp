/*
 * Pays for a building mission by asking the castle for the target's state and the currency's
 * wallet for the payment, and names the fields under which missions are stored.
 */
#include "game/castle/castle_mission.h"

#include "engine/types/describe.h"
#include "game/castle/castle_manager.h"
#include "game/economy/wallet/currency_wallet.h"

namespace Gameplay::Castle {

bool CastleMission::CheckMissionProgress() const {
  const auto castle = CastleManager::Instance();
  // Without a castle in the scene the mission just counts as not done, so it can be asked again
  // later.
  if (missionType != CastleMissionType::Build || !castle) return false;
  // An unknown target gives an empty state, which never equals Completed, so such a mission stays
  // open.
  if (castle->TryGetSectionState(targetId) != CastleSectionState::Completed) return false;
  if (auto* wallet = Economy::CurrencyWallet::GetWalletInstance(rewardCurrency)) {
    wallet->AddCurrency(rewardAmount, {"castle_mission"});
  }
  return true;
}

void CastleMission::Describe(engine::TypeOf<CastleMission>& type) {
  type.Field("missionType", &CastleMission::missionType)
      .Field("targetId", &CastleMission::targetId)
      .Field("rewardCurrency", &CastleMission::rewardCurrency)
      .Field("rewardAmount", &CastleMission::rewardAmount);
}

void CastleMissionManager::Describe(engine::TypeOf<CastleMissionManager>& type) {
  type.Base<engine::Component>().Field("saveCurrentMission", &CastleMissionManager::saveCurrentMission,
                                       Zorv::Save::ManagedSaveValueAttribute("CurrentMission"));
}
static const engine::Registered<CastleMissionManager> registered;

}  // namespace Gameplay::Castle

/*
 * Works out an offer's state from its saved timestamp whenever it is asked, so no separate state
 * has to be kept in step.
 */
#include "game/earnhub/offers/earn_hub_offer_status_data.h"

#include "engine/types/describe.h"
#include "game/earnhub/offers/earn_hub_v3_timer_manager.h"

namespace Zorv::EarningHub::V3 {

EarnHubOfferState EarnHubOfferStatusData::State() const {
  if (timestamp < 0) return EarnHubOfferState::Available;
  if (EarnHubV3TimerManager::HasPassedClaimTime(timestamp)) return EarnHubOfferState::Claimable;
  // A future timestamp means waiting. Zero gets this far only if HasPassedClaimTime denies it, and
  // then counts as Unassigned.
  return timestamp > 0 ? EarnHubOfferState::Waiting : EarnHubOfferState::Unassigned;
}

void EarnHubOfferStatusData::Describe(engine::TypeOf<EarnHubOfferStatusData>& type) {
  type.Field("uid", &EarnHubOfferStatusData::uid)
      .Field("timestamp", &EarnHubOfferStatusData::timestamp)
      .Field("reward", &EarnHubOfferStatusData::reward);
}

}  // namespace Zorv::EarningHub::V3

// The hub's own offers as this player may see them.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/earnhub/offers/earn_hub_offer_status_data.h"

namespace Zorv::EarningHub::V3 {

// Reads remote configuration at every call.
class EarnHubV3DataAccessor {
 public:
  // The remote offers that this player may take, and then those begun that the remote list no longer has, on whichever
  // phone.
  static std::vector<EarnHubOfferData> GetAllOfferData();
  static std::vector<std::string> GetOfferUids();
  static std::optional<EarnHubOfferData> GetOfferByUid(const std::string& uid);
  // One that was begun never is.
  static bool IsOfferRestricted(const EarnHubOfferData& offer);

  // Null for an offer that is new since the hub's start.
  static const EarnHubOfferStatusData* GetOfferStateData(const std::string& uid);
  // An offer that is new since then is available.
  static EarnHubOfferState GetOfferState(const std::string& uid);
  static bool AnyOffersClaimable();
};

}  // namespace Zorv::EarningHub::V3

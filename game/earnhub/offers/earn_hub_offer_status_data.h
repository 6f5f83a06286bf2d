// How far the player has come with one offer of the hub.
#pragma once

#include <string>

#include "game/earnhub/offers/earn_hub_offer_data.h"

namespace Zorv::EarningHub::V3 {

// Nothing makes an offer Archived. Where it could matter, such an offer is like one that is Claimable.
enum class EarnHubOfferState { Unassigned, Available, Waiting, Claimable, Archived };

struct EarnHubOfferStatusData {
  static EarnHubOfferStatusData FromOfferData(const EarnHubOfferData& offer) {
    return {offer.uid, -1, offer.rewardAmount};
  }

  bool HasTimestamp() const { return timestamp > 0; }
  EarnHubOfferState State() const;

  static void Describe(engine::TypeOf<EarnHubOfferStatusData>& type);

  std::string uid;
  double timestamp =
      -1;  // From when on the reward can be collected: whole seconds since 1970, and -1 before the start.
  int reward = 0;
};

}  // namespace Zorv::EarningHub::V3

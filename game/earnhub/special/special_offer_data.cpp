/*
 * Ties each field of the served offer and of the player's saved reward to the name under which it
 * is described. The names are part of the data: a reward that is already saved is found again only
 * under the same ones.
 */
#include "game/earnhub/special/special_offer_data.h"

#include "engine/types/describe.h"

namespace Zorv::EarningHub::SpecialOffer {

void SpecialOfferData::Describe(engine::TypeOf<SpecialOfferData>& type) {
  type.Field("enabled", &SpecialOfferData::enabled)
      .Field("offerId", &SpecialOfferData::offerId)
      .Field("urlWithParams", &SpecialOfferData::urlWithParams)
      .Field("satoshiReward", &SpecialOfferData::satoshiReward)
      .Field("rewardTimerSeconds", &SpecialOfferData::rewardTimerSeconds)
      .Field("maxValidSatoshiReward", &SpecialOfferData::maxValidSatoshiReward);
}

// A reward saved without isLimited keeps the default of false, which is how an amount that still
// has to be limited is told from one that was limited at the press.
void SaveDataEarnHubSpecialOffer::Describe(engine::TypeOf<SaveDataEarnHubSpecialOffer>& type) {
  type.Field("offerId", &SaveDataEarnHubSpecialOffer::offerId)
      .Field("rewardTime", &SaveDataEarnHubSpecialOffer::rewardTime)
      .Field("rewardValue", &SaveDataEarnHubSpecialOffer::rewardValue)
      .Field("isLimited", &SaveDataEarnHubSpecialOffer::isLimited);
}

}  // namespace Zorv::EarningHub::SpecialOffer

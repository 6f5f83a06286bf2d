/*
 * Names the fields of the investor's settings for the type system and states the rules a settings
 * row has to meet.
 */
#include "game/floor/investor/data_investor.h"

#include "engine/types/describe.h"

namespace Data {

void DataInvestor::Describe(engine::TypeOf<DataInvestor>& type) {
  type.Field("enabled", &DataInvestor::enabled)
      .Field("frequency", &DataInvestor::frequency)
      .Field("coinValue", &DataInvestor::coinValue)
      .Field("coinAdMultiplier", &DataInvestor::coinAdMultiplier)
      .Field("gemValue", &DataInvestor::gemValue)
      .Field("gemAdMultiplier", &DataInvestor::gemAdMultiplier)
      .Field("gemOfferChance", &DataInvestor::gemOfferChance)
      .Field("shouldOfferFreeReward", &DataInvestor::shouldOfferFreeReward);
}

void DataAssetInvestor::CheckRow(const DataInvestor& investor) const {
  // A disabled row may keep the default frequency of 0. An enabled one may not, since the
  // frequency is the wait between visits: 0 or a negative number breaks the rule, 0.5 passes.
  Zorv::Data::Require(!investor.enabled || investor.frequency > 0, "there is a wait between visits");
  // Both ends are allowed, so 0 and 1 pass while a percentage such as 25 fails.
  Zorv::Data::Require(investor.gemOfferChance >= 0 && investor.gemOfferChance <= 1, "a chance lies between 0 and 1");
}
static const engine::Registered<DataAssetInvestor> registered;

}  // namespace Data

namespace Gameplay::Economy {

void InvestorConfig::Describe(engine::TypeOf<InvestorConfig>& type) {
  type.Field("enabled", &InvestorConfig::enabled)
      .Field("probability", &InvestorConfig::probability)
      .Field("rewardValue", &InvestorConfig::rewardValue)
      .Field("threshold", &InvestorConfig::threshold);
}

}  // namespace Gameplay::Economy

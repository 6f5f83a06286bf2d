// How often the investor comes, and what he brings.
#pragma once

#include "game/data/remote_config/remote_json.h"
#include "game/data/store/data_asset_single_data.h"

namespace Data {

struct DataInvestor {
  bool enabled = false;
  float frequency = 0;   // Seconds from a claim to the next visit.
  double coinValue = 0;  // In seconds of income.
  double coinAdMultiplier = 1;
  double gemValue = 0;
  double gemAdMultiplier = 1;
  double gemOfferChance = 0;
  bool shouldOfferFreeReward = false;  // The gift may be taken without an advert.

  static void Describe(engine::TypeOf<DataInvestor>& type);
};

class DataAssetInvestor : public Zorv::Data::DataAssetSingleData<DataInvestor> {
  void CheckRow(const DataInvestor& investor) const override;
};

}  // namespace Data

namespace Gameplay::Economy {

// A shorter remote form of the settings. The visits follow DataInvestor alone.
struct InvestorConfig {
  bool enabled = false;
  float probability = 0;
  int rewardValue = 0;
  int threshold = 0;

  static void Describe(engine::TypeOf<InvestorConfig>& type);
};
using RemoteInvestorConfig = Zorv::RemoteConfig::RemoteJson<InvestorConfig>;

}  // namespace Gameplay::Economy

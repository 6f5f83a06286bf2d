/*
 * Looks up how a kind of reward is shown and puts its magnitude into words. GetFormattedMagnitude
 * has GetMagnitudeString write the number in the unit of its kind, then sets that text into the
 * row's display format.
 */
#include "game/rewards/castle_reward_info.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/text/format.h"
#include "game/data/store/data_rules.h"
#include "game/data/store/rows_of.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/framework/text/currency_helper.h"

namespace Gameplay::Castle {

class DataAssetCastleRewardInfo : public Zorv::Data::DataAsset<CastleRewardInfo> {
  void CheckRow(const CastleRewardInfo& info) const override {
    Zorv::Data::Require(info.icon != nullptr, "a reward has an icon");
  }
};
static const engine::Registered<DataAssetCastleRewardInfo> registered;

// Points into the loaded rows. A kind without a row gives null, which callers have to check.
const CastleRewardInfo* CastleRewardInfo::Find(CastleRewardType type) {
  for (const CastleRewardInfo& info : Zorv::Data::RowsOf<DataAssetCastleRewardInfo>()) {
    if (info.rewardType == type) return &info;
  }
  return nullptr;
}

double CastleRewardInfo::IncomePerSecond() {
  // The floor of 1 keeps a reward from reading as nothing while there is no income: a magnitude of
  // 60 then shows 60, not 0.
  return std::max(1.0, Economy::CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true));
}

std::string CastleRewardInfo::GetMagnitudeString(float magnitude) const {
  using Zorv::Helper::CurrencyHelper::CurrencyToString;
  switch (rewardType) {
    case CastleRewardType::reward_sc:
      // The magnitude counts seconds of income: 600 at 5 per second shows as 3000, in currency
      // notation.
      return CurrencyToString(magnitude * IncomePerSecond());
    case CastleRewardType::reward_hc:
      return CurrencyToString(magnitude);
    case CastleRewardType::reward_sc_booster_x2:
    case CastleRewardType::reward_sc_booster_x5:
      // Divides as a float, so 90 shows as 1.5 and isn't cut to 1.
      return engine::Format("{0}", magnitude / 60);
    default:
      return engine::Format("{0}", magnitude);
  }
}

std::string CastleRewardInfo::GetFormattedMagnitude(float magnitude) const {
  return engine::Format(displayFormat, GetMagnitudeString(magnitude));
}

void CastleRewardInfo::Describe(engine::TypeOf<CastleRewardInfo>& type) {
  type.Field("rewardType", &CastleRewardInfo::rewardType)
      .Field("icon", &CastleRewardInfo::icon)
      .Field("displayName", &CastleRewardInfo::displayName)
      .Field("displayFormat", &CastleRewardInfo::displayFormat);
}

}  // namespace Gameplay::Castle

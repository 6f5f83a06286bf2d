// How a kind of reward is shown.
#pragma once

#include <memory>
#include <string>

#include "game/economy/data/castle_reward.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Castle {

struct CastleRewardInfo {
  // The first row of that kind in the DataAssetCastleRewardInfo, or none.
  static const CastleRewardInfo* Find(CastleRewardType type);

  // Coins are seconds of it. Where nothing is earned yet, a reward still pays one for each.
  static double IncomePerSecond();

  CastleRewardType RewardType() const { return rewardType; }
  const std::shared_ptr<engine::Sprite>& Icon() const { return icon; }
  const std::string& DisplayName() const { return displayName; }

  // In the unit that the player thinks in: coins at the present income, and a booster's minutes.
  std::string GetMagnitudeString(float magnitude) const;
  std::string GetFormattedMagnitude(float magnitude) const;

  CastleRewardType rewardType = CastleRewardType::none;
  std::shared_ptr<engine::Sprite> icon;
  std::string displayName;  // The same in every language.
  std::string displayFormat = "+{0}";

  static void Describe(engine::TypeOf<CastleRewardInfo>& type);
};

}  // namespace Gameplay::Castle

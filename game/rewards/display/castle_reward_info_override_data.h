// Other icons and texts for rewards with certain notes, such as a cosmetic of one rarity.
#pragma once

#include "engine/assets/asset.h"
#include "game/rewards/castle_reward_info.h"

namespace Gameplay::Castle {

struct InfoOverrideDefinition {
  bool IsAmong(const CastleReward::MetaData& metaData) const;

  CastleRewardType RewardType{};
  std::shared_ptr<engine::Sprite> OverrideIcon;
  std::string OverrideDisplayFormat;  // {0} is the amount, {1} the kind's name. It counts only with RequireMeta.
  bool RequireMeta = false;
  std::string MetaTag;
  std::string MetaValue;

  static void Describe(engine::TypeOf<InfoOverrideDefinition>& type);
};

// The first definition that applies wins; without any, the kind's own info does.
class CastleRewardInfoOverrideData : public engine::Asset {
 public:
  std::shared_ptr<engine::Sprite> GetIcon(CastleRewardType type, const CastleReward::MetaData& metaData) const;
  std::string GetFormattedRewardString(CastleRewardType type, float magnitude,
                                       const CastleReward::MetaData& metaData) const;

  static void Describe(engine::TypeOf<CastleRewardInfoOverrideData>& type);

 private:
  std::vector<InfoOverrideDefinition> iconOverrides;
};

}  // namespace Gameplay::Castle

/*
 * Picks the icon and text of a reward by a list of rules, matched by its kind and, where a rule
 * asks for it, by an entry in its metadata. Both lookups walk the same list from the top and stop
 * at the first rule that fits. Without one they fall back on what RewardDataAccessor gives for the
 * kind.
 */
#include "game/rewards/display/castle_reward_info_override_data.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/rewards/display/reward_data_accessor.h"

namespace Gameplay::Castle {

bool InfoOverrideDefinition::IsAmong(const CastleReward::MetaData& metaData) const {
  // Tag and value must both match the same entry, so empty metadata matches no rule.
  return std::ranges::count(metaData, DataCastleRewardMetaData(MetaTag, MetaValue)) > 0;
}

std::shared_ptr<engine::Sprite> CastleRewardInfoOverrideData::GetIcon(CastleRewardType type,
                                                                      const CastleReward::MetaData& metaData) const {
  for (const InfoOverrideDefinition& rule : iconOverrides) {
    // The first fit wins, so a rule that requires metadata has to stand before a general one of
    // the same kind, or it is not reached.
    if (rule.RewardType == type && (!rule.RequireMeta || rule.IsAmong(metaData))) return rule.OverrideIcon;
  }
  // The result of the lookup isn't checked: the icon stays null unless the accessor sets one.
  std::shared_ptr<engine::Sprite> icon;
  RewardDataAccessor::TryGetDisplaySprite(type, icon);
  return icon;
}

std::string CastleRewardInfoOverrideData::GetFormattedRewardString(CastleRewardType type, float magnitude,
                                                                   const CastleReward::MetaData& metaData) const {
  for (const InfoOverrideDefinition& rule : iconOverrides) {
    // Stricter than for the icon: a rule without RequireMeta changes the icon but leaves the text
    // to the fallback below.
    if (rule.RewardType != type || !rule.RequireMeta || !rule.IsAmong(metaData)) continue;
    std::string name;
    RewardDataAccessor::TryGetDisplayName(type, name);
    // In the format {0} is the amount and {1} the name, so "{1} x{0}" with "2" and "Crown" gives
    // "Crown x2".
    return engine::Format(rule.OverrideDisplayFormat, RewardDataAccessor::GetMagnitudeString(type, magnitude), name);
  }
  return RewardDataAccessor::GetFormattedMagnitude(type, magnitude);
}

// MetaTag and MetaValue matter only in a rule that sets RequireMeta.
void InfoOverrideDefinition::Describe(engine::TypeOf<InfoOverrideDefinition>& type) {
  type.Field("RewardType", &InfoOverrideDefinition::RewardType)
      .Field("OverrideIcon", &InfoOverrideDefinition::OverrideIcon)
      .Field("OverrideDisplayFormat", &InfoOverrideDefinition::OverrideDisplayFormat)
      .Field("RequireMeta", &InfoOverrideDefinition::RequireMeta)
      .Field("MetaTag", &InfoOverrideDefinition::MetaTag)
      .Field("MetaValue", &InfoOverrideDefinition::MetaValue);
}

void CastleRewardInfoOverrideData::Describe(engine::TypeOf<CastleRewardInfoOverrideData>& type) {
  type.Base<engine::Asset>().Field("iconOverrides", &CastleRewardInfoOverrideData::iconOverrides);
}
static const engine::Registered<CastleRewardInfoOverrideData> infoOverrideData;

}  // namespace Gameplay::Castle

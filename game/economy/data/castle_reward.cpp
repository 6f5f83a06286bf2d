/*
 * Keeps a reward's notes and derives new rewards from it. Lookup by tag underlies both matching
 * and copying, and merging is a match followed by a copy with the summed magnitude. Only
 * AddMetaData changes the reward it is called on.
 */
#include "game/economy/data/castle_reward.h"

#include <algorithm>

#include "engine/text/compare.h"
#include "engine/types/describe.h"

namespace Gameplay::Castle {

const DataCastleRewardMetaData* CastleReward::TryGetMetaData(std::string_view tag, const MetaData& entries) {
  // Tags compare exactly, case included. The result points into the caller's vector, so it lasts
  // only until that vector changes or goes away.
  const auto found = std::ranges::find(entries, tag, &DataCastleRewardMetaData::tag);
  return found == entries.end() ? nullptr : &*found;
}

void CastleReward::AddMetaData(DataCastleRewardMetaData entry) {
  const auto same = std::ranges::find(rewardMetaData, entry.tag, &DataCastleRewardMetaData::tag);
  if (same == rewardMetaData.end()) return rewardMetaData.push_back(std::move(entry));
  *same = std::move(entry);
}

CastleReward CastleReward::CreateReward(float magnitude, const MetaData& additional) const {
  MetaData entries = rewardMetaData;
  // Looks in `additional`, not in the list being erased from. With a and b here and a new b passed
  // in, the old b goes and the result is a, b.
  std::erase_if(entries, [&](const auto& entry) { return TryGetMetaData(entry.tag, additional) != nullptr; });
  entries.insert(entries.end(), additional.begin(), additional.end());
  return {rewardType, magnitude, std::move(entries)};
}

bool CastleReward::CheckMatch(CastleRewardType type, const MetaData& entries) const {
  // A reward without notes matches anything of its type, as all_of is true for an empty list.
  return type == rewardType && std::ranges::all_of(rewardMetaData, [&](const DataCastleRewardMetaData& own) {
           const DataCastleRewardMetaData* other = TryGetMetaData(own.tag, entries);
           return other && engine::EqualsIgnoringCase(own.serializedValue, other->serializedValue);
         });
}

std::optional<CastleReward> CastleReward::TryMerge(const CastleReward& other) const {
  if (!CheckMatch(other.rewardType, other.rewardMetaData)) return std::nullopt;
  // Only this reward's notes are carried over; extra ones on `other` are dropped.
  return CreateReward(rewardMagnitude + other.rewardMagnitude);
}

void DataCastleRewardMetaData::Describe(engine::TypeOf<DataCastleRewardMetaData>& type) {
  type.Field("tag", &DataCastleRewardMetaData::tag)
      .Field("serializedValue", &DataCastleRewardMetaData::serializedValue);
}

void CastleReward::Describe(engine::TypeOf<CastleReward>& type) {
  type.Field("rewardType", &CastleReward::rewardType)
      .Field("rewardMagnitude", &CastleReward::rewardMagnitude)
      .Field("rewardMetaData", &CastleReward::rewardMetaData);
}

}  // namespace Gameplay::Castle

// What the game grants: a kind, an amount, and notes for whoever hands it out.
#pragma once

#include <string>
#include <vector>

namespace Gameplay::Castle {

// Analytics and reward aliases use these names as text.
enum class CastleRewardType {
  none,
  reward_xp,
  reward_hc,
  reward_key1,
  reward_key2,
  reward_key3,
  cosmetic_pack01,
  cosmetic_pack02,
  cosmetic_pack03,
  reward_sc,
  reward_sc_booster_x2,
  reward_sc_booster_x5,
  reward_sats,
  reward_taskpoints,
  reward_single_cosmetic,
  reward_esc,
  reward_exp,
  reward_event_geode,
  reward_fuel,
  reward_cosmetic_pack,
};

struct DataCastleRewardMetaData {
  std::string tag;
  std::string serializedValue;
};

// TODO(rewards): it can't be saved, written in a table, matched or merged.
class CastleReward {
 public:
  CastleReward() = default;
  CastleReward(CastleRewardType type, float magnitude) : rewardType(type), rewardMagnitude(magnitude) {}

  CastleRewardType RewardType() const { return rewardType; }
  float RewardMagnitude() const { return rewardMagnitude; }
  const std::vector<DataCastleRewardMetaData>& RewardMetaData() const { return rewardMetaData; }

  // An entry with the same tag is replaced in its place.
  void AddMetaData(DataCastleRewardMetaData entry);

 private:
  CastleRewardType rewardType = CastleRewardType::none;
  float rewardMagnitude = 0;
  std::vector<DataCastleRewardMetaData> rewardMetaData;
};

}  // namespace Gameplay::Castle

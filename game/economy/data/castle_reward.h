// What the game grants: a kind, an amount, and notes for whoever hands it out.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/values.h"
#include "engine/types/type_of.h"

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
  reward_pet_egg,
};

// A note on a reward. It may be saved, so numbers are written and read alike on every device.
struct DataCastleRewardMetaData {
  DataCastleRewardMetaData() = default;
  DataCastleRewardMetaData(std::string tag, std::string text) : tag(std::move(tag)), serializedValue(std::move(text)) {}
  template <class Value>
    requires std::is_arithmetic_v<Value>
  DataCastleRewardMetaData(std::string tag, Value value)
      : tag(std::move(tag)), serializedValue(engine::ToText(value)) {}

  const std::string& Tag() const { return tag; }
  const std::string& StringValue() const { return serializedValue; }
  bool CheckTag(std::string_view wanted) const { return tag == wanted; }

  std::optional<double> TryGetDoubleValue() const { return engine::ParseDouble(serializedValue); }
  std::optional<float> TryGetFloatValue() const { return engine::ParseFloat(serializedValue); }
  std::optional<int> TryGetIntValue() const { return engine::ParseInt(serializedValue); }
  std::optional<bool> TryGetBoolValue() const { return engine::ParseBool(serializedValue); }

  bool operator==(const DataCastleRewardMetaData&) const = default;

  std::string tag;
  std::string serializedValue;

  static void Describe(engine::TypeOf<DataCastleRewardMetaData>& type);
};

// A table writes one as ["reward_hc", 5], or with notes as ["cosmetic_pack01", 1, [["openInstant", "True"]]].
class CastleReward {
 public:
  using MetaData = std::vector<DataCastleRewardMetaData>;

  CastleReward() = default;
  CastleReward(CastleRewardType type, float magnitude, MetaData metaData = {})
      : rewardType(type), rewardMagnitude(magnitude), rewardMetaData(std::move(metaData)) {}

  CastleRewardType RewardType() const { return rewardType; }
  bool IsCosmeticPack() const {
    return rewardType >= CastleRewardType::cosmetic_pack01 && rewardType <= CastleRewardType::cosmetic_pack03;
  }
  // An amount or a count; for coins the seconds of income, and for a booster its seconds.
  float RewardMagnitude() const { return rewardMagnitude; }
  const MetaData& RewardMetaData() const { return rewardMetaData; }

  // The first entry with that tag, or none.
  const DataCastleRewardMetaData* GetHasMetaData(std::string_view tag) const {
    return TryGetMetaData(tag, rewardMetaData);
  }
  static const DataCastleRewardMetaData* TryGetMetaData(std::string_view tag, const MetaData& entries);
  // An entry with the same tag is replaced in its place.
  void AddMetaData(DataCastleRewardMetaData entry);

  // One of this kind. The additional entries come last, and push out those with their tags.
  CastleReward CreateReward(float magnitude, const MetaData& additional = {}) const;
  // Each of this reward's entries is among them, its value in any letter case. They may have more.
  bool CheckMatch(CastleRewardType type, const MetaData& entries) const;
  // This reward with both magnitudes; none when the other doesn't match.
  std::optional<CastleReward> TryMerge(const CastleReward& other) const;

  bool operator==(const CastleReward&) const = default;

  static void Describe(engine::TypeOf<CastleReward>& type);

 private:
  CastleRewardType rewardType = CastleRewardType::none;
  float rewardMagnitude = 0;
  MetaData rewardMetaData;
};

}  // namespace Gameplay::Castle

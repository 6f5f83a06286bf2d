// The league's tables, in assets/data/social/: when it runs, who the rivals are, and how they play.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/curve.h"
#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/data/store/data_asset.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/economy/data/castle_reward.h"
#include "game/save/serialization/serializable_date_time.h"

namespace Game::Social {

// `Joined` is only known on the device; the remote table has the others.
enum class SocialLeaderboardStatus { Disabled, Preview, Active, Joined, Concluded };

// From the laziest to the keenest: the later, the likelier one has the premium look.
enum class SocialLeaderboardPlayerType { Disengaged, Casual, Engaged, Close, Power };

struct DataSocialLeaderboardConfig {
  float parStarsPerDay = 90;  // What a rival gains whose multiplier is 1.
  // Rivals change their ways: by chance at each step of the simulation, and by so much at most in a day.
  float mutationChance = 0.5f;
  float maxMutationPerDay = 0.2f;
  float chartChangeChance = 0.05f;
  int totalLeaderboardPlaces = 20;  // The player's own comes on top.

  static void Describe(engine::TypeOf<DataSocialLeaderboardConfig>& type);
};

struct DataSocialLeaderboardPlayerType {
  float GenerateRate() const;
  // What a rival of this type wears on the head; empty for none.
  std::string GetHat() const;

  SocialLeaderboardPlayerType playerType{};
  int minCount = 0;
  int maxCount = 0;  // Some more may come when no type has room left.
  float minRate = 0;
  float maxRate = 0;
  std::vector<Gameplay::Cosmetics::DropdownRarity> validHatLevels;  // Or "none".

  static void Describe(engine::TypeOf<DataSocialLeaderboardPlayerType>& type);
};

struct DataSocialLeaderboardProgressionConfig {
  int TotalProgressionOptions() const { return static_cast<int>(dailyProgressionDistributions.size()); }
  // The nearest one for an index that there isn't.
  const engine::Curve& GetDailyProgressionCurve(int index) const;

  engine::Curve progressionDistribution;                     // From a rival's rate to the multiplier of the par.
  std::vector<engine::Curve> dailyProgressionDistributions;  // From the time of day to the share of its stars.
  engine::Curve timeOffsetDistribution;                      // From chance to a time zone, both from 0 to 1.

  static void Describe(engine::TypeOf<DataSocialLeaderboardProgressionConfig>& type);
};

// The remote table's word on the league. Dates are in UTC.
struct DataSocialLeaderboardStatus {
  engine::DateTime StartDate() const { return startDate; }
  engine::DateTime EndDate() const { return endDate; }
  // False for dates that no calendar has, and for a span that no league lasts: rivals play through all of it.
  bool HasSoundDates() const;

  SocialLeaderboardStatus state{};
  Zorv::Serialization::SerializableDateTime startDate;
  Zorv::Serialization::SerializableDateTime endDate;

  static void Describe(engine::TypeOf<DataSocialLeaderboardStatus>& type);
};

struct DataAssetSocialLeaderboardConfig : Zorv::Data::DataAssetSingleData<DataSocialLeaderboardConfig> {};
class DataAssetSocialLeaderboardPlayerType : public Zorv::Data::DataAsset<DataSocialLeaderboardPlayerType> {
  void CheckRow(const DataSocialLeaderboardPlayerType& row) const override;
};
class DataAssetSocialLeaderboardProgressionConfig
    : public Zorv::Data::DataAssetSingleData<DataSocialLeaderboardProgressionConfig> {
  void CheckRow(const DataSocialLeaderboardProgressionConfig& row) const override;
};
// One for each final position, the first place first. The last one is also for whoever comes later.
struct DataAssetSocialLeaderboardRewards : Zorv::Data::DataAsset<Gameplay::Castle::CastleReward> {};
struct DataAssetSocialLeaderboardStatus : Zorv::Data::DataAssetSingleData<DataSocialLeaderboardStatus> {};

class SocialLeaderboardDataAccessor {
 public:
  static const DataSocialLeaderboardConfig& LeaderboardConfig();
  static const DataSocialLeaderboardProgressionConfig& LeaderboardProgressionConfig();
  static const std::vector<DataSocialLeaderboardPlayerType>& PlayerTypesData();
  // The prizes, with each made Payable.
  static std::vector<Gameplay::Castle::CastleReward> LeaderboardRewards();
  // The gems that come with the first prizes: sats alone would be worth less than the fourth place's gems.
  static std::optional<Gameplay::Castle::CastleReward> GemsBeside(const Gameplay::Castle::CastleReward& reward);
  // Gems in place of sats for whoever may earn none.
  static Gameplay::Castle::CastleReward Payable(const Gameplay::Castle::CastleReward& reward);

  static inline engine::StaticEvent<> OnRewardsUpdated;

  static void Initialise();
};

}  // namespace Game::Social

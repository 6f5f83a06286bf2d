/*
 * Gives the rest of the league its tables, and turns the prizes in them into ones the player can
 * be paid. Plain settings are handed out as the store holds them, while rewards pass through
 * Payable on every call, so their answer depends on whether sats are enabled at that moment.
 * Initialise, run by the startup hook, raises OnRewardsUpdated when the remote rewards or that
 * condition change, so whoever keeps a list of prizes must read it again then. The CheckRow
 * overrides state what the drawing code relies on, and the registrations at the end make the table
 * types known to the engine.
 */
#include "game/social/league/social_leaderboard_tables.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"
#include "game/data/store/rows_of.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/social/helpers/social_helper_tables.h"

namespace Game::Social {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Zorv::Conditions::ConditionManager;
using Zorv::Conditions::ConditionIdConstants::SatsSystemEnabled;
using Zorv::Data::DataAccessor;
using Zorv::Data::Require;

static constexpr std::string_view kNoHat = "none";
// A span of exactly 31 days still passes HasSoundDates.
static constexpr double kLongestLeagueInDays = 31;

float DataSocialLeaderboardPlayerType::GenerateRate() const { return engine::Random::Range(minRate, maxRate); }

// Each entry of the list has the same chance, so a rarity listed twice is drawn twice as often.
// "none" is one of the entries: in a list of "none" and one rarity, about half the rivals go
// bareheaded. An empty list would make `at` throw, which is why CheckRow asks for an entry.
std::string DataSocialLeaderboardPlayerType::GetHat() const {
  const Gameplay::Cosmetics::CosmeticPackSet set = RandomSelectableSet();
  const std::string& rarity = validHatLevels.at(engine::Random::Index(validHatLevels.size())).Value();
  return rarity == kNoHat ? "" : RandomItemOrLower(rarity, Gameplay::Cosmetics::CosmeticSlotId::Head, set);
}

// With three curves, index 5 gives the last one and -1 the first. The inner max keeps the upper
// bound from falling to -1 when there are no curves, since std::clamp needs its bounds in order;
// `at` then throws instead of reading past the end.
const engine::Curve& DataSocialLeaderboardProgressionConfig::GetDailyProgressionCurve(int index) const {
  return dailyProgressionDistributions.at(std::clamp(index, 0, std::max(TotalProgressionOptions() - 1, 0)));
}

// Turning a stored date into a DateTime can throw, and that counts as unsound too, so the caller
// gets false and no exception. An end at or before the start fails, as does a span of 31.5 days.
bool DataSocialLeaderboardStatus::HasSoundDates() const {
  try {
    const double days = (EndDate() - StartDate()).TotalDays();
    return days > 0 && days <= kLongestLeagueInDays;
  } catch (const std::exception&) {
    return false;
  }
}

// GetHat and GenerateRate draw from these values without looking at them again. A least equal to
// its most is allowed and gives a fixed count or rate.
void DataAssetSocialLeaderboardPlayerType::CheckRow(const DataSocialLeaderboardPlayerType& row) const {
  Require(!row.validHatLevels.empty(), "a rival has a hat to draw, or none");
  Require(row.minCount <= row.maxCount && row.minRate <= row.maxRate, "no least is above its most");
}

// GetDailyProgressionCurve falls back to the nearest curve, which takes at least one to fall back
// to.
void DataAssetSocialLeaderboardProgressionConfig::CheckRow(const DataSocialLeaderboardProgressionConfig& row) const {
  Require(row.TotalProgressionOptions() > 0, "rivals have a day to live by");
}

const DataSocialLeaderboardConfig& SocialLeaderboardDataAccessor::LeaderboardConfig() {
  return DataAccessor::GetData<DataAssetSocialLeaderboardConfig>("").Data();
}
const DataSocialLeaderboardProgressionConfig& SocialLeaderboardDataAccessor::LeaderboardProgressionConfig() {
  return DataAccessor::GetData<DataAssetSocialLeaderboardProgressionConfig>("").Data();
}
const std::vector<DataSocialLeaderboardPlayerType>& SocialLeaderboardDataAccessor::PlayerTypesData() {
  return DataAccessor::GetData<DataAssetSocialLeaderboardPlayerType>("").Data();
}

// Works on a copy, so the table keeps its sats and can be converted afresh when the condition
// changes. The order stays, because a prize's index is the final position it belongs to.
std::vector<CastleReward> SocialLeaderboardDataAccessor::LeaderboardRewards() {
  std::vector<CastleReward> rewards = DataAccessor::GetData<DataAssetSocialLeaderboardRewards>("").Data();
  std::ranges::transform(rewards, rewards.begin(), &Payable);
  return rewards;
}

// A missing note, or one that isn't a whole number, counts as 0 and gives nothing. Only a prize
// still in sats has gems beside it: one that Payable has converted keeps its note, but its gems
// are already in the sum and must not be paid twice.
std::optional<CastleReward> SocialLeaderboardDataAccessor::GemsBeside(const CastleReward& reward) {
  const auto* note = reward.GetHasMetaData("gemsBeside");
  const int gems = note ? note->TryGetIntValue().value_or(0) : 0;
  if (gems <= 0 || reward.RewardType() != CastleRewardType::reward_sats) return std::nullopt;
  return CastleReward(CastleRewardType::reward_hc, static_cast<float>(gems));
}

// One sat becomes one gem, and the gems beside are added: 100 sats with a note of 50 become 150
// gems. The metadata goes along unchanged.
CastleReward SocialLeaderboardDataAccessor::Payable(const CastleReward& reward) {
  const bool isSats = reward.RewardType() == CastleRewardType::reward_sats;
  // Whoever can earn sats gets the prize as it stands, without the gems beside it; those have to
  // be asked for through GemsBeside.
  if (!isSats || ConditionManager::IsConditionEnabled(SatsSystemEnabled)) return reward;
  const auto beside = GemsBeside(reward);
  const float gems = reward.RewardMagnitude() + (beside ? beside->RewardMagnitude() : 0);
  return {CastleRewardType::reward_hc, gems, reward.RewardMetaData()};
}

// The new state is ignored, since a change either way alters what Payable returns.
static void FollowWhoEarnsSats() {
  ConditionManager::SubscribeToConditionEnableStateChange(
      SatsSystemEnabled, [](bool) { SocialLeaderboardDataAccessor::OnRewardsUpdated().Raise(); });
}

void SocialLeaderboardDataAccessor::Initialise() {
  // Without a rewards table this step is passed over, and the condition is still followed.
  if (auto* table = DataAccessor::GetData<DataAssetSocialLeaderboardRewards>())
    table->DetectedRemoteDataChangeAction += [] { SocialLeaderboardDataAccessor::OnRewardsUpdated().Raise(); };
  // Subscribing waits until the condition manager is ready, which it need not be when the startup
  // hook runs.
  ConditionManager::WhenReady(&FollowWhoEarnsSats);
}
static const engine::StartupHook hook(&SocialLeaderboardDataAccessor::Initialise);

// The strings are the names by which the engine knows the members, so a renamed string must be
// renamed in the data as well.
void DataSocialLeaderboardConfig::Describe(engine::TypeOf<DataSocialLeaderboardConfig>& type) {
  type.Field("parStarsPerDay", &DataSocialLeaderboardConfig::parStarsPerDay)
      .Field("mutationChance", &DataSocialLeaderboardConfig::mutationChance)
      .Field("maxMutationPerDay", &DataSocialLeaderboardConfig::maxMutationPerDay)
      .Field("chartChangeChance", &DataSocialLeaderboardConfig::chartChangeChance)
      .Field("totalLeaderboardPlaces", &DataSocialLeaderboardConfig::totalLeaderboardPlaces);
}

void DataSocialLeaderboardPlayerType::Describe(engine::TypeOf<DataSocialLeaderboardPlayerType>& type) {
  type.Field("playerType", &DataSocialLeaderboardPlayerType::playerType)
      .Field("minCount", &DataSocialLeaderboardPlayerType::minCount)
      .Field("maxCount", &DataSocialLeaderboardPlayerType::maxCount)
      .Field("minRate", &DataSocialLeaderboardPlayerType::minRate)
      .Field("maxRate", &DataSocialLeaderboardPlayerType::maxRate)
      .Field("validHatLevels", &DataSocialLeaderboardPlayerType::validHatLevels);
}

void DataSocialLeaderboardProgressionConfig::Describe(engine::TypeOf<DataSocialLeaderboardProgressionConfig>& type) {
  using Self = DataSocialLeaderboardProgressionConfig;
  type.Field("progressionDistribution", &Self::progressionDistribution)
      .Field("dailyProgressionDistributions", &Self::dailyProgressionDistributions)
      .Field("timeOffsetDistribution", &Self::timeOffsetDistribution);
}

void DataSocialLeaderboardStatus::Describe(engine::TypeOf<DataSocialLeaderboardStatus>& type) {
  type.Field("state", &DataSocialLeaderboardStatus::state)
      .Field("startDate", &DataSocialLeaderboardStatus::startDate)
      .Field("endDate", &DataSocialLeaderboardStatus::endDate);
}

// Nothing reads these objects: they exist for what their construction does.
static const engine::Registered<DataAssetSocialLeaderboardConfig> config;
static const engine::Registered<DataAssetSocialLeaderboardPlayerType> playerTypes;
static const engine::Registered<DataAssetSocialLeaderboardProgressionConfig> progression;
static const engine::Registered<DataAssetSocialLeaderboardRewards> rewards;
static const engine::Registered<DataAssetSocialLeaderboardStatus> status;

}  // namespace Game::Social

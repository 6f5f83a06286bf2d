/*
 * Makes up the rivals of a league and simulates their play. Making them deals out player types
 * from the table and rolls name, rate, clock and hat for each place. Advancing them cuts the time
 * that has passed into steps; in each step a rival may first change his habits and then gains the
 * stars that his daily curve yields for that stretch. Nothing is kept here between calls: the
 * caller holds the rivals and remembers until when they have played.
 */
#include "game/social/league/league_rivals.h"

#include <algorithm>

#include "engine/random/random.h"
#include "game/social/league/social_leaderboard_tables.h"
#include "game/social/names/social_data_accessor.h"

namespace Game::Social {

using engine::DateTime;
using engine::Random;
using Accessor = SocialLeaderboardDataAccessor;
using Rival = DataSocialLeaderboardPlayer;
using TypeRow = DataSocialLeaderboardPlayerType;

namespace {

// Long absences are caught up in long steps, and only the last day in short ones. The threshold is a little less than a
// day, and stays so.
constexpr double kBaseUpdateIncrement = 1800;
// A whole week of 604800 seconds takes 25 long steps, which leave 64800, and then 36 short ones.
constexpr double kSkipUpdateThreshold = 84600;
constexpr double kSkipUpdateIncrement = 21600;
constexpr float kSecondsPerDay = 86400;
constexpr double kLongestLeague = 60 * 86400;  // A save that was changed by hand may have been played in the year 1.

constexpr float kPremiumFrom = 0.4f;

// Deals out the types: first the least of each, in the order of the table, then what else there is room for.
class TypeDraw {
 public:
  // Keeps a reference to the table and pointers to its rows, so the table must outlive the draw
  // and stay unchanged meanwhile.
  explicit TypeDraw(const std::vector<TypeRow>& table) : rows(table) {
    for (const TypeRow& row : rows) {
      mandatory.insert(mandatory.end(), row.minCount, &row);
      optional.push_back({&row, row.maxCount - row.minCount});
    }
  }

  const TypeRow& Next() {
    if (dealt < mandatory.size()) return *mandatory[dealt++];
    // With no option left, the whole table is open again, so that the league fills its places even
    // when the table allows for fewer.
    if (optional.empty()) return rows.at(Random::Index(rows.size()));
    const auto pick = optional.begin() + static_cast<std::ptrdiff_t>(Random::Index(optional.size()));
    const TypeRow& row = *pick->row;
    if (pick->left-- <= 0) optional.erase(pick);
    return row;
  }

 private:
  struct Option {
    const TypeRow* row;
    int left;
  };
  const std::vector<TypeRow>& rows;
  std::vector<const TypeRow*> mandatory;
  std::size_t dealt = 0;
  std::vector<Option> optional;
};

// 18:00 gives 0.75.
float ShareOfDay(DateTime time) { return static_cast<float>(time.TimeOfDay().TotalDays()); }

// The share of a day's stars that lies between two moments less than a day apart.
float ShareBetween(const engine::Curve& day, DateTime from, DateTime to) {
  const float start = ShareOfDay(from);
  const float end = ShareOfDay(to);
  // Equal times of day count as no time at all, so a step of exactly 24 hours would yield nothing.
  // Past midnight, say from 0.9 to 0.1, the rest of the old day and the beginning of the new one
  // are added up.
  if (end >= start) return day.Evaluate(end) - day.Evaluate(start);
  return day.Evaluate(1) - day.Evaluate(start) + day.Evaluate(end) - day.Evaluate(0);
}

Rival WithNewHabits(const Rival& rival, double seconds) {
  const DataSocialLeaderboardConfig& config = Accessor::LeaderboardConfig();
  Rival changed = rival;
  // This chance and the one for the mutation are rolled once per step, however long it is; only
  // the size of the drift follows the length.
  if (Random::Value() < config.chartChangeChance) {
    const int days = Accessor::LeaderboardProgressionConfig().TotalProgressionOptions();
    changed = changed.SetProgressionCurveIndex(Random::Range(0, days));
  }
  if (Random::Value() >= config.mutationChance) return changed;
  // A short step allows 1/48 of the daily maximum, a long one a quarter.
  const float most = static_cast<float>(seconds) / kSecondsPerDay * config.maxMutationPerDay;
  float drift = Random::Range(-most, most);
  // The better of two draws, so premium rivals tend to get faster.
  if (rival.isPremium) drift = std::max(drift, Random::Range(-most, most));
  return changed.MutateProgressionRate(drift);
}

// Both moments are shifted by the rival's own clock: with an offset of 6 he plays at noon what his
// curve holds for 18:00.
Rival AfterPlaying(const Rival& rival, DateTime from, DateTime to, float par) {
  const DataSocialLeaderboardProgressionConfig& progression = Accessor::LeaderboardProgressionConfig();
  const float share = ShareBetween(progression.GetDailyProgressionCurve(rival.progressionCurveIndex),
                                   from.AddHours(rival.timeFactor), to.AddHours(rival.timeFactor));
  const float gain = share * progression.progressionDistribution.Evaluate(rival.progressionRate) * par;
  return gain > 0 ? rival.UpdateScore(gain) : rival;
}

}  // namespace

Rivals MakeRivals() {
  const std::vector<TypeRow>& types = Accessor::PlayerTypesData();
  const DataSocialLeaderboardProgressionConfig& progression = Accessor::LeaderboardProgressionConfig();
  TypeDraw draw(types);
  Rivals rivals;
  for (int index = 0; index < Accessor::LeaderboardConfig().totalLeaderboardPlaces; ++index) {
    const TypeRow& type = draw.Next();
    const float rank = static_cast<float>(type.playerType) / static_cast<float>(types.size());
    Rival rival;
    rival.playerIndex = index;
    rival.playerName = SocialDataAccessor::GenerateName();
    // For a draw between 0 and 1, a rank of 0.4 or less is never premium, and a rank of 0.8 is so
    // half of the time.
    rival.isPremium = Random::Value() * rank > kPremiumFrom;
    rival.progressionRate = type.GenerateRate();
    // A curve value of 0 gives +12 hours, 0.5 gives none and 1 gives -12.
    rival.timeFactor = progression.timeOffsetDistribution.Evaluate(Random::Value()) * -24 + 12;
    rival.progressionCurveIndex = Random::Range(0, progression.TotalProgressionOptions());
    rival.hatId = type.GetHat();
    rivals.push_back(std::move(rival));
  }
  return rivals;
}

void AdvanceRivals(Rivals& rivals, DateTime from, DateTime to, float par) {
  // Negative when `to` lies before `from`, and then the loop doesn't run. Steps are counted back
  // from `to`, so the cap drops the earliest part of a longer span.
  double remaining = std::min((to - from).TotalSeconds(), kLongestLeague);
  while (remaining > 0) {
    const double step = remaining > kSkipUpdateThreshold ? kSkipUpdateIncrement : kBaseUpdateIncrement;
    const double after = std::max(remaining - step, 0.0);
    for (Rival& rival : rivals)
      rival = AfterPlaying(WithNewHabits(rival, step), to.AddSeconds(-remaining), to.AddSeconds(-after), par);
    remaining = after;
  }
}

}  // namespace Game::Social

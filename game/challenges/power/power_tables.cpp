/*
 * Computes the power that a stage asks for, finds the next weekly event start and looks up tips by
 * their id. The curve type in a config row picks the formula, and the row's three numbers feed it.
 * The CheckRow overrides state what a row must fulfil for these computations to make sense, such
 * as a curve that does not fall or a list of starts that is not empty. The Describe functions tie
 * the field names of the data to the members, and the objects at the end register the asset types.
 */
#include "game/challenges/power/power_tables.h"

#include <algorithm>
#include <cmath>

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/data/store/data_rules.h"

namespace Gameplay::PowerFeedback {
namespace {

using engine::DateTime;
using Zorv::Data::Require;

// From 0 for Monday. The calendar's first day, in the year 1, was one.
int WeekdayOf(DateTime date) { return static_cast<int>(date.Ticks() / engine::TimeSpan::kTicksPerDay % 7); }

// Adds the increase and then multiplies, once for each stage, so earlier increases are multiplied
// again. From 10 with an increase of 10 and a multiplier of 1.2, stage 1 gives 24 and stage 2
// gives (24 + 10) * 1.2 = 40.8. Stage 0 gives the baseline.
double CompoundGrowth(const DataPowerFeedbackConfig& config, int stages) {
  double power = config.baselinePower;
  for (int i = 0; i < stages; ++i) {
    power = (power + config.baselineIncreasePerStage) * config.baselineMultiplierPerStage;
  }
  return power;
}

}  // namespace

double DataPowerFeedbackConfig::GetPowerAtStage(int stage) const {
  const auto count = static_cast<float>(stage);
  switch (curveType) {
    // The multiplier plays no part here.
    case PowerFeedbackCurveType::Linear:
      return baselinePower + baselineIncreasePerStage * count;
    // At stage 0 the exponential is 1, so the curve starts at the baseline plus one increase: 20
    // for 10 and 10, not 10.
    case PowerFeedbackCurveType::Exponential:
      return std::exp(static_cast<double>(baselineMultiplierPerStage * count)) * baselineIncreasePerStage +
             baselinePower;
    // Here the stage is the base and the multiplier the exponent. With a positive exponent, stage
    // 0 gives the baseline alone and stage 1 adds exactly one increase.
    case PowerFeedbackCurveType::Power:
      return std::pow(static_cast<double>(stage), static_cast<double>(baselineMultiplierPerStage)) *
                 baselineIncreasePerStage +
             baselinePower;
  }
  // Reached only by a curve type that is none of the three above.
  return CompoundGrowth(*this, stage);
}

// A start that falls exactly on the present moment counts as passed, so the answer then lies
// later.
DateTime DataPowerFeedbackExpectedEventStarts::GetNextStart() const {
  return GetNextOccurrenceUtc(expectedEventStarts, engine::Time::UtcNow(), true);
}

DateTime DataPowerFeedbackExpectedEventStarts::GetNextOccurrenceUtc(
    std::span<const Zorv::Serialization::SerializableDateTime> templatesUtc, DateTime nowUtc, bool exactNowIsPassed) {
  if (templatesUtc.empty()) throw engine::Error("templatesUtc is null or empty.");
  DateTime next = DateTime::MaxValue();
  for (const DateTime weekly : templatesUtc) {
    // Moves the weekly date into the current week, counted from Monday, which may put it in the
    // past. On Friday 8 March 2024 a Monday start gives 0 - 4 = -4 days, so 4 March.
    DateTime start = nowUtc.Date().AddDays(WeekdayOf(weekly) - WeekdayOf(nowUtc));
    // Fractions of a second are dropped, so a start falls on a whole second.
    start += engine::TimeSpan::FromSeconds(std::floor(weekly.TimeOfDay().TotalSeconds()));
    // One week is always enough, since the date above lies at most six days before today.
    if (start < nowUtc || (exactNowIsPassed && start == nowUtc)) start = start.AddDays(7);
    next = std::min(next, start);
  }
  return next;
}

// The first match wins if an id occurs twice. The pointer leads into the tips list and holds only
// while that list is unchanged.
const DataPowerFeedbackTip* DataPowerFeedbackTips::TryGetTip(std::string_view tipId) const {
  const auto found = std::ranges::find(tips, tipId, &DataPowerFeedbackTip::sectionId);
  return found == tips.end() ? nullptr : &*found;
}

// These names must match the ones that PowerFeedbackTipsManager::TryGetTip asks for, or a
// section's table is not found.
std::string DataAssetPowerFeedbackTips::Variant() const {
  return section == PowerFeedbackTipsSection::Cosmetics ? "Cosmetics" : "Sats";
}

void DataAssetPowerFeedbackConfig::CheckRow(const DataPowerFeedbackConfig& config) const {
  Require(config.GetPowerAtStage(0) > 0, "even the first stage asks for some power");
  // Compares neighbours from stage 0 up to stage 20. Equal values pass, so a flat curve is
  // allowed.
  for (int stage = 0; stage < 20; ++stage) {
    Require(config.GetPowerAtStage(stage + 1) >= config.GetPowerAtStage(stage), "a later stage asks for no less");
  }
}

// The baseline must weigh something, while the share of the player's own growth may be 0.
void DataAssetPowerFeedbackBalance::CheckRow(const DataPowerFeedbackBalance& balance) const {
  Require(balance.baselineContribution > 0 && balance.powerDeltaContribution >= 0, "the baseline has a weight");
}

// Looking for the next start in an empty list throws, so the row itself is required to have one.
void DataAssetPowerFeedbackExpectedEventStarts::CheckRow(const DataPowerFeedbackExpectedEventStarts& starts) const {
  Require(!starts.expectedEventStarts.empty(), "events begin some time in the week");
}

void DataPowerFeedbackConfig::Describe(engine::TypeOf<DataPowerFeedbackConfig>& type) {
  // A row may also be written as a bare list, such as "Linear", 200, 0, 0, whose values follow the
  // order of the fields here. Reordering them would change what such rows mean.
  type.Field("curveType", &DataPowerFeedbackConfig::curveType)
      .Field("baselinePower", &DataPowerFeedbackConfig::baselinePower)
      .Field("baselineIncreasePerStage", &DataPowerFeedbackConfig::baselineIncreasePerStage)
      .Field("baselineMultiplierPerStage", &DataPowerFeedbackConfig::baselineMultiplierPerStage);
}

void DataPowerFeedbackBalance::Describe(engine::TypeOf<DataPowerFeedbackBalance>& type) {
  type.Field("baselineContribution", &DataPowerFeedbackBalance::baselineContribution)
      .Field("powerDeltaContribution", &DataPowerFeedbackBalance::powerDeltaContribution)
      .Field("powerInitialCalculationMult", &DataPowerFeedbackBalance::powerInitialCalculationMult)
      .Field("powerStandardCalculationMult", &DataPowerFeedbackBalance::powerStandardCalculationMult);
}

void DataPowerFeedbackColourSettings::Describe(engine::TypeOf<DataPowerFeedbackColourSettings>& type) {
  type.Field("powerGradient", &DataPowerFeedbackColourSettings::powerGradient);
}

void DataPowerFeedbackExpectedEventStarts::Describe(engine::TypeOf<DataPowerFeedbackExpectedEventStarts>& type) {
  type.Field("expectedEventStarts", &DataPowerFeedbackExpectedEventStarts::expectedEventStarts);
}

void DataPowerFeedbackTip::Describe(engine::TypeOf<DataPowerFeedbackTip>& type) {
  type.Field("sectionId", &DataPowerFeedbackTip::sectionId)
      .Field("enabled", &DataPowerFeedbackTip::enabled)
      .Field("priority", &DataPowerFeedbackTip::priority)
      .Field("recommended", &DataPowerFeedbackTip::recommended);
}

void DataPowerFeedbackTips::Describe(engine::TypeOf<DataPowerFeedbackTips>& type) {
  type.Field("tips", &DataPowerFeedbackTips::tips);
}

void DataAssetPowerFeedbackTips::Describe(engine::TypeOf<DataAssetPowerFeedbackTips>& type) {
  // The base describes the rows first, and the section is then added as a field of the asset
  // itself.
  DataAssetSingleData::Describe(type);
  type.Field("section", &DataAssetPowerFeedbackTips::section);
}

static const engine::Registered<DataAssetPowerFeedbackConfig> powerConfig;
static const engine::Registered<DataAssetPowerFeedbackBalance> powerBalance;
static const engine::Registered<DataAssetPowerFeedbackColourSettings> powerColours;
static const engine::Registered<DataAssetPowerFeedbackExpectedEventStarts> powerEventStarts;
static const engine::Registered<DataAssetPowerFeedbackTips> powerTips;

}  // namespace Gameplay::PowerFeedback

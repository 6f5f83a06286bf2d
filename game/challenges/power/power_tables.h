// The tables of the power rating: what power a stage asks for, how that is shown, and the tips.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/math/gradient.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/framework/ids/field_value_select_attribute.h"
#include "game/save/serialization/serializable_date_time.h"

namespace Gameplay::PowerFeedback {

enum class PowerFeedbackCurveType { Linear, Exponential, Power };
enum class PowerFeedbackTipsSection { Cosmetics, Sats };
enum class PowerFeedbackEventPromptType { MiniEvent, MainEvent, Waiting };

// The power that a player should have, in percent. Stages count on through all mines.
struct DataPowerFeedbackConfig {
  double GetPowerAtStage(int stage) const;

  PowerFeedbackCurveType curveType = PowerFeedbackCurveType::Exponential;
  float baselinePower = 10;
  float baselineIncreasePerStage = 10;
  float baselineMultiplierPerStage = 1.2f;

  static void Describe(engine::TypeOf<DataPowerFeedbackConfig>& type);
};

// How much the baseline and the player's own history weigh in the target.
struct DataPowerFeedbackBalance {
  float BaselineContribution() const { return baselineContribution; }
  float PowerDeltaContribution() const { return powerDeltaContribution; }
  float PowerInitialCalculationMult() const { return powerInitialCalculationMult; }
  float PowerStandardCalculationMult() const { return powerStandardCalculationMult; }

  float baselineContribution = 0.5f;
  float powerDeltaContribution = 0.5f;
  float powerInitialCalculationMult = 1.5f;
  float powerStandardCalculationMult = 1.2f;

  static void Describe(engine::TypeOf<DataPowerFeedbackBalance>& type);
};

struct DataPowerFeedbackColourSettings {
  engine::Color GetColourForPower(float normalisedPower) const { return powerGradient.Evaluate(normalisedPower); }

  engine::Gradient powerGradient;

  static void Describe(engine::TypeOf<DataPowerFeedbackColourSettings>& type);
};

// The weekly moments at which events begin. Of each date only the weekday and the time count, in UTC.
struct DataPowerFeedbackExpectedEventStarts {
  engine::DateTime GetNextStart() const;
  // The earliest that is still to come. Without any start there is none, which is an error.
  static engine::DateTime GetNextOccurrenceUtc(std::span<const Zorv::Serialization::SerializableDateTime> templatesUtc,
                                               engine::DateTime nowUtc, bool exactNowIsPassed);

  std::vector<Zorv::Serialization::SerializableDateTime> expectedEventStarts;

  static void Describe(engine::TypeOf<DataPowerFeedbackExpectedEventStarts>& type);
};

struct DataPowerFeedbackTip {
  std::string sectionId;  // The tip's own id within its section.
  bool enabled = false;
  int priority = 0;
  bool recommended = false;

  static void Describe(engine::TypeOf<DataPowerFeedbackTip>& type);
};

struct DataPowerFeedbackTips {
  // None for an unknown id.
  const DataPowerFeedbackTip* TryGetTip(std::string_view tipId) const;

  std::vector<DataPowerFeedbackTip> tips;

  static void Describe(engine::TypeOf<DataPowerFeedbackTips>& type);
};

class DataAssetPowerFeedbackConfig : public Zorv::Data::DataAssetSingleData<DataPowerFeedbackConfig> {
  void CheckRow(const DataPowerFeedbackConfig& config) const override;
};
class DataAssetPowerFeedbackBalance : public Zorv::Data::DataAssetSingleData<DataPowerFeedbackBalance> {
  void CheckRow(const DataPowerFeedbackBalance& balance) const override;
};
class DataAssetPowerFeedbackColourSettings : public Zorv::Data::DataAssetSingleData<DataPowerFeedbackColourSettings> {};
class DataAssetPowerFeedbackExpectedEventStarts
    : public Zorv::Data::DataAssetSingleData<DataPowerFeedbackExpectedEventStarts> {
  void CheckRow(const DataPowerFeedbackExpectedEventStarts& starts) const override;
};

// One for each section, which is its variant.
class DataAssetPowerFeedbackTips : public Zorv::Data::DataAssetSingleData<DataPowerFeedbackTips> {
 public:
  PowerFeedbackTipsSection Section() const { return section; }
  std::string Variant() const override;

  static void Describe(engine::TypeOf<DataAssetPowerFeedbackTips>& type);

 private:
  PowerFeedbackTipsSection section{};
};

// Marks for a text that holds a tip's id.
struct FieldValuePowerFeedbackTipIdAttribute : Zorv::Helper::FieldValueSelectAttribute {
  virtual ~FieldValuePowerFeedbackTipIdAttribute() = default;
  virtual PowerFeedbackTipsSection Section() const = 0;
};
struct FieldValuePowerFeedbackCosmeticTipIdAttribute : FieldValuePowerFeedbackTipIdAttribute {
  PowerFeedbackTipsSection Section() const override { return PowerFeedbackTipsSection::Cosmetics; }
};
struct FieldValuePowerFeedbackSatsTipIdAttribute : FieldValuePowerFeedbackTipIdAttribute {
  PowerFeedbackTipsSection Section() const override { return PowerFeedbackTipsSection::Sats; }
};

}  // namespace Gameplay::PowerFeedback

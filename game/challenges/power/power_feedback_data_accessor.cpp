/*
 * Fetches single figures and colours for the power rating from the balance, config and colour
 * tables in DataAccessor. No value is kept between calls, so a caller that wants a steady figure
 * has to hold on to it. The startup hook is given Initialise, which loads nothing and just raises
 * OnInitialised; whether the data can be read is answered by DataAccessor itself.
 */
#include "game/challenges/power/power_feedback_data_accessor.h"

#include "engine/loop/hooks.h"
#include "game/challenges/power/power_tables.h"
#include "game/data/store/data_accessor.h"

namespace Gameplay::PowerFeedback {
namespace {

using Zorv::Data::DataAccessor;

const engine::StartupHook powerDataHook(&PowerFeedbackDataAccessor::Initialise);

// Read afresh each time: a remote row may come.
const DataPowerFeedbackBalance& Balance() { return DataAccessor::GetData<DataAssetPowerFeedbackBalance>()->Data(); }

}  // namespace

void PowerFeedbackDataAccessor::Initialise() { OnInitialised().Raise(); }
bool PowerFeedbackDataAccessor::IsInitialised() { return DataAccessor::IsInitialized(); }
float PowerFeedbackDataAccessor::BaselineContribution() { return Balance().BaselineContribution(); }
float PowerFeedbackDataAccessor::PowerDeltaContribution() { return Balance().PowerDeltaContribution(); }
float PowerFeedbackDataAccessor::PowerInitialCalculationMult() { return Balance().PowerInitialCalculationMult(); }
float PowerFeedbackDataAccessor::PowerStandardCalculationMult() { return Balance().PowerStandardCalculationMult(); }

// The stage is passed on as it is, without a range check here.
double PowerFeedbackDataAccessor::GetPowerAtStage(int stage) {
  return DataAccessor::GetData<DataAssetPowerFeedbackConfig>()->Data().GetPowerAtStage(stage);
}

engine::Color PowerFeedbackDataAccessor::GetColourForPower(float normalisedPower) {
  return DataAccessor::GetData<DataAssetPowerFeedbackColourSettings>()->Data().GetColourForPower(normalisedPower);
}

}  // namespace Gameplay::PowerFeedback

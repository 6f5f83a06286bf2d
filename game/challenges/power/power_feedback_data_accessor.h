// Reads the tables of the power rating.
#pragma once

#include "engine/base/event.h"
#include "engine/math/color.h"

namespace Gameplay::PowerFeedback {

class PowerFeedbackDataAccessor {
 public:
  static void Initialise();
  static bool IsInitialised();
  static inline engine::StaticEvent<> OnInitialised;

  // Weighs the stage table against the player's own results in the target power. The manager
  // divides by the sum of both weights, so their ratio is what counts.
  static float BaselineContribution();
  static float PowerDeltaContribution();
  static float PowerInitialCalculationMult();
  static float PowerStandardCalculationMult();
  // In percent.
  static double GetPowerAtStage(int stage);
  static engine::Color GetColourForPower(float normalisedPower);
};

}  // namespace Gameplay::PowerFeedback

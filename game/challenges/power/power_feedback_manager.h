// How strong the player's mine is, and how strong it should be by now.
#pragma once

#include <span>

#include "game/challenges/power/base_power_feedback_calculation_module.h"

namespace Gameplay::PowerFeedback {

// Powers are percentages: 0 without any bonus, 100 when profits are doubled.
class PowerFeedbackManager {
 public:
  static double CurrentPower();
  static double TargetPower();
  // With the current and the target power, whenever one of them may have changed.
  static inline engine::StaticEvent<double, double> OnSetCurrentPower;

  static double CalculatePower(std::span<const PowerFeedbackSource> ignoredSources = {});
  static double CalculateMaxPower();
  // The source's factor; false when nothing serves it.
  static bool TryGetCurrentPowerFromSource(PowerFeedbackSource source, double& power);

  static void Initialise();
};

}  // namespace Gameplay::PowerFeedback

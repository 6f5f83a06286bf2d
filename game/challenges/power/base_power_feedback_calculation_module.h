// One source of profit that counts for the power rating.
#pragma once

#include "engine/base/event.h"
#include "engine/types/type_of.h"

namespace Gameplay::PowerFeedback {

enum class PowerFeedbackSource { Cosmetics, Boosters, MineLevel, Artifacts, ProfitBoost, CashOut };

// Both powers are factors. One of 1 or less adds nothing.
class BasePowerFeedbackCalculationModule : public engine::Trackable {
 public:
  virtual PowerFeedbackSource PowerSource() const = 0;
  virtual double CurrentPower() const = 0;
  // The power that the player would have with everything they own put to use.
  virtual double MaxPossiblePower() const = 0;
  // From then on the module tells whenever its power may have changed.
  virtual void Initialise(const engine::Action<>& onPowerUpdated) = 0;

  static void Describe(engine::TypeOf<BasePowerFeedbackCalculationModule>&) {}
};

}  // namespace Gameplay::PowerFeedback

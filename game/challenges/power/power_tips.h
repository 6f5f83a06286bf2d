// Tips on what else brings something in.
#pragma once

#include "game/challenges/power/power_tables.h"

namespace Gameplay::PowerFeedback {

class PowerFeedbackTipsManager {
 public:
  static void Initialise();
  // None for an unknown id, and for a section without a table.
  static const DataPowerFeedbackTip* TryGetTip(PowerFeedbackTipsSection section, std::string_view tipId);
  // When remote rows came.
  static inline engine::StaticEvent<> OnTipsUpdated;
};

}  // namespace Gameplay::PowerFeedback

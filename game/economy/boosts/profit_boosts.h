// The timed boosts on all profit, which pass. What lasts counts as income, and these don't.
#pragma once

#include <algorithm>
#include <string_view>

#include "game/economy/global_buff_manager.h"

namespace Gameplay::Economy {

// 1 while none runs.
inline double ProfitOfTimedBoosts() {
  double factor = 1;
  for (const std::string_view source : {"IncomeBoost_x5", "IncomeBoost_x2"}) {
    factor *= std::max(GlobalBuffManager::GetBuffFromSource(BuffID::BuffAllProfit, source), 1.0);
  }
  return factor;
}

}  // namespace Gameplay::Economy

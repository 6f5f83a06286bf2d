// One lock-out of the wallet, as the save has it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/time/date_time.h"
#include "engine/types/type_of.h"
#include "game/save/values/save_value_of.h"

namespace Game::Vuz {

struct VuzCashOutDelay {
  VuzCashOutDelay() = default;
  VuzCashOutDelay(engine::DateTime claimTime, int sats);

  // Without a time it is the trusted clock's now.
  engine::DateTime CashOutDateTime() const;
  void SetCashOutDateTime(engine::DateTime value);

  // A signed 64-bit number: the ticks, and in its two top bits the kind. A local time has the ticks of UTC.
  std::string cashOutDateTime;
  int satsClaimed = 0;

  static void Describe(engine::TypeOf<VuzCashOutDelay>& type);
};

using SaveValueCashOutTimeOuts = Zorv::Save::SaveValueOf<std::vector<std::optional<VuzCashOutDelay>>>;

}  // namespace Game::Vuz

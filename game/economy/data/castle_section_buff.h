// A lasting bonus on one global buff, from a building or a finished mine.
#pragma once

#include "ids/buff_id.h"

namespace Gameplay::Castle {

struct CastleSectionBuff {
  const std::string& BuffId() const { return buffId.Value(); }
  double Magnitude() const { return magnitude; }

  Economy::BuffID buffId;
  double magnitude = 0;  // 0.25 is a quarter more.

  static void Describe(engine::TypeOf<CastleSectionBuff>& type);
};

}  // namespace Gameplay::Castle

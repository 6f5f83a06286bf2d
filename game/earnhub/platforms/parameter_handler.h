// What the hub tells every offerwall about the player, such as the session.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "game/framework/web/parameters/parameter.h"

namespace Zorv::EarningHub {

class ParameterHandler {
 public:
  static void InitializeParameterRetrieval();
  // In the settings' order, which decides under which number a provider hears of each. A slot whose class is missing
  // stays null.
  static const std::vector<std::shared_ptr<General::Parameters::Parameter>>& ParameterRetrievals();
  static inline engine::StaticEvent<> ParameterUpdated;
};

}  // namespace Zorv::EarningHub

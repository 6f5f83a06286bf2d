// Pays for the time away and welcomes the player back.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Gameplay::Economy {

// TODO(floor): it pays nothing and shows no screen.
class OfflineEarningsProcessor : public engine::Component {
 public:
  // After the claim screen and all the screens that waited behind it.
  static inline engine::StaticEvent<> OnFinalPostCloseActionCompleted;
};

}  // namespace Gameplay::Economy

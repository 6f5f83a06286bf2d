// Pays for the time away and welcomes the player back.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Gameplay::Economy {

// It pays nothing and shows no screen yet.
class OfflineEarningsProcessor : public engine::Component {
 public:
  // After the claim screen and all the screens that waited behind it.
  static inline engine::StaticEvent<> OnFinalPostCloseActionCompleted;
};

}  // namespace Gameplay::Economy

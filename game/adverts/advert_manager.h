// The one door through which the game shows adverts.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "game/adverts/ad_instance_info.h"

namespace Zorv::Adverts {

// It shows none yet.
class AdvertManager {
 public:
  // When an advert was watched to its end.
  static engine::Event<AdInstanceInfo>& AdDisplayEndAction() { return state->adDisplayEndAction; }

 private:
  struct State {
    engine::Event<AdInstanceInfo> adDisplayEndAction;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::Adverts

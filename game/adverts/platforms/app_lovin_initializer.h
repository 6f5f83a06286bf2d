// Starts the mediation service, once a run, for all the platforms that work through it.
#pragma once

#include "engine/base/event.h"

namespace Zorv::Adverts {

class AppLovinInitializer {
 public:
  // Completes at once if the service is ready.
  static void Initialize(const engine::Action<>& onComplete);
  static bool IsInitialized();

  // Right after the first caller was told. It then forgets its handlers.
  static inline engine::StaticEvent<> InitializedAction;
  static void WhenReady(const engine::Action<>& action) {
    IsInitialized() ? action() : InitializedAction().Resubscribe(action);
  }
};

}  // namespace Zorv::Adverts

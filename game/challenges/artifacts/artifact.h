// One artifact of the spellbook.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Gameplay::Artifacts {

// None can be unlocked or levelled up yet.
class Artifact {
 public:
  // After any artifact was unlocked or gained a level.
  static engine::Event<>& OnArtifactPurchaseMade() { return state->onArtifactPurchaseMade; }

 private:
  struct State {
    engine::Event<> onArtifactPurchaseMade;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Gameplay::Artifacts

// The castle and its sections.
#pragma once

#include "game/rewards/castle/castle_section.h"

namespace Gameplay::Castle {

// TODO(rewards): there is no castle.
class CastleManager : public engine::Component {
 public:
  static engine::Ref<CastleManager> Instance() { return {}; }

  engine::Event<engine::Ref<CastleSection>> onSelectSection;
};

}  // namespace Gameplay::Castle

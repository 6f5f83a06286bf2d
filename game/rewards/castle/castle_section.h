// One part of the castle that the player can build.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Gameplay::Castle {

enum class CastleSectionState { Locked, Available, Unlocking, Unlocked, Completed };

// TODO(rewards): it stays in the state that its scene gives it.
class CastleSection : public engine::Component {
 public:
  CastleSectionState CurrentState() const { return currentState; }
  bool IsBuilt() const { return currentState >= CastleSectionState::Unlocking; }
  // Above the section, where the interface attaches.
  engine::Ref<engine::Object> DisplayAnchor() const { return displayAnchor; }

  engine::Event<CastleSectionState> onStateChange;

  static void Describe(engine::TypeOf<CastleSection>& type);

 private:
  CastleSectionState currentState = CastleSectionState::Locked;
  engine::Ref<engine::Object> displayAnchor;
};

}  // namespace Gameplay::Castle

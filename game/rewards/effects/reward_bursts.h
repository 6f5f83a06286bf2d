// The bursts of experience and packs, and the component by which a scene asks for one.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/rewards/effects/castle_reward_generic_custom_burst_visual.h"

namespace Gameplay::Castle {

// XP has the value 0 and is thus what a component uses when its visualType isn't set.
enum class CastleRewardCustomBurstVisualType { XP, Spells, Cosmetic_1, Cosmetic_2, Cosmetic_3 };

class CastleRewardCustomBurstRequestBehaviour : public engine::Component {
 public:
  // With the default limits a count of 40 becomes 15 and a count of 0 becomes 1, so even an empty
  // grant shows one icon.
  void RequestBurst(int count) { OnRequestBurst().Raise(visualType, count < min ? min : std::min(count, max)); }

  // One event serves all types; each visual compares the type with its own and ignores the rest.
  static inline engine::StaticEvent<CastleRewardCustomBurstVisualType, int> OnRequestBurst;

  static void Describe(engine::TypeOf<CastleRewardCustomBurstRequestBehaviour>& type);

 private:
  CastleRewardCustomBurstVisualType visualType{};
  int min = 1;
  int max = 15;
};

// Listens from its start on, so a request raised earlier is lost to it.
class CastleRewardCustomBurstVisual : public CastleRewardGenericCustomBurstVisual {
 public:
  // For each icon that arrives.
  engine::SceneEvent<> onComplete;

  static void Describe(engine::TypeOf<CastleRewardCustomBurstVisual>& type);

 private:
  void WhenStarted() override;
  void HandleRequest(CastleRewardCustomBurstVisualType type, int count);
  void HandleArrival() { onComplete.Raise(); }

  CastleRewardCustomBurstVisualType visualType{};
  Sprites spriteOptions;
};

}  // namespace Gameplay::Castle

// The bursts of experience, packs and spell shards, and the components by which a scene asks for one.
#pragma once

#include "engine/base/ordered_map.h"
#include "engine/scene/scene_event.h"
#include "game/rewards/effects/castle_reward_generic_custom_burst_visual.h"

namespace Gameplay::Castle {

enum class CastleRewardCustomBurstVisualType { XP, Spells, Cosmetic_1, Cosmetic_2, Cosmetic_3 };

class CastleRewardCustomBurstRequestBehaviour : public engine::Component {
 public:
  void RequestBurst(int count) { OnRequestBurst().Raise(visualType, count < min ? min : std::min(count, max)); }

  static inline engine::StaticEvent<CastleRewardCustomBurstVisualType, int> OnRequestBurst;

  static void Describe(engine::TypeOf<CastleRewardCustomBurstRequestBehaviour>& type);

 private:
  CastleRewardCustomBurstVisualType visualType{};
  int min = 1;
  int max = 15;
};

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

// Counts by spell id.
using SpellShards = engine::OrderedMap<std::string, int>;

// Gathers the shards of one grant, to show them in one burst.
class CastleRewardSpellBurstRequestHandler : public engine::Component {
 public:
  void AddSpellShards(const std::string& spellId, int count);
  void Release();

  static inline engine::StaticEvent<SpellShards> OnRequestReleaseShards;

  static void Describe(engine::TypeOf<CastleRewardSpellBurstRequestHandler>& type);

 private:
  SpellShards shardsToRelease;
  int totalCount = 0;
};

class CastleRewardSpellShardVisualReward : public CastleRewardGenericCustomBurstVisual {
 public:
  static constexpr auto VisualType = CastleRewardCustomBurstVisualType::Spells;

  void AddSpellShards(const std::string& spellId, int count);

  static void Describe(engine::TypeOf<CastleRewardSpellShardVisualReward>& type);

 private:
  void WhenStarted() override;
  void HandleRelease(const SpellShards& shards);
  void Forget();

  int maxBurstPerType = 5;
  SpellShards shardsToRelease;
  int totalCount = 0;
};

// Takes a scene's call for one artifact's shards, and shows nothing.
class CastleRewardVisualSpellShardHandler : public engine::Component {
 public:
  void AddShards(float /*magnitude*/) {}

  static void Describe(engine::TypeOf<CastleRewardVisualSpellShardHandler>& type);

 private:
  std::string artifactId;
};

}  // namespace Gameplay::Castle

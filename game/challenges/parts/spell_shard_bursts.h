// The burst of the spell shards that a reward brings.
#pragma once

#include "engine/base/ordered_map.h"
#include "game/rewards/effects/reward_bursts.h"

namespace Gameplay::Castle {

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

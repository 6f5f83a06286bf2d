/*
 * Collects the spell shards of a grant and turns them into one burst of icons. The request handler
 * adds up counts by spell until Release sends them all through a static event, which every started
 * visual hears. The visual caps each spell's count, repeats its icon that many times and plays the
 * list. Shards have to be added before Release, since a release with nothing gathered raises no
 * event.
 */
#include "game/challenges/parts/spell_shard_bursts.h"

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact_manager.h"

namespace Gameplay::Castle {

void CastleRewardSpellBurstRequestHandler::AddSpellShards(const std::string& spellId, int count) {
  totalCount += count;
  shardsToRelease[spellId] += count;
}

void CastleRewardSpellBurstRequestHandler::Release() {
  if (totalCount < 1) return;
  totalCount = 0;
  // The exchange empties the map before a listener runs, so shards added during the event wait for
  // the next release.
  OnRequestReleaseShards().Raise(std::exchange(shardsToRelease, {}));
}

void CastleRewardSpellShardVisualReward::WhenStarted() {
  CastleRewardSpellBurstRequestHandler::OnRequestReleaseShards() +=
      {this, &CastleRewardSpellShardVisualReward::HandleRelease};
}

void CastleRewardSpellShardVisualReward::AddSpellShards(const std::string& spellId, int count) {
  totalCount += count;
  shardsToRelease[spellId] += count;
}

void CastleRewardSpellShardVisualReward::HandleRelease(const SpellShards& shards) {
  // The released counts replace whatever was gathered here before; they are not added to it.
  shardsToRelease = shards;
  totalCount = 0;
  Sprites sprites;
  for (const auto& [spellId, count] : shardsToRelease) {
    // With the cap at 5, 8 shards of one spell show 5 icons and 3 show 3. The cap holds for each
    // spell, not for the whole burst.
    const int shown = std::min(count, maxBurstPerType);
    totalCount += shown;
    const Artifacts::Artifact* artifact = Artifacts::ArtifactManager::GetArtifact(spellId);
    // A spell that isn't found has no icon to show. The check on shown also keeps a negative count
    // from turning into a huge unsigned one in insert.
    if (artifact && shown > 0) sprites.insert(sprites.end(), shown, artifact->IconSprite());
  }
  // Forget goes along as a callback, so clearing the counts is left to the burst.
  StartRoutine(Burst(sprites, {this, &CastleRewardSpellShardVisualReward::Forget}, {}));
}

void CastleRewardSpellShardVisualReward::Forget() {
  shardsToRelease.clear();
  totalCount = 0;
}

void CastleRewardSpellBurstRequestHandler::Describe(engine::TypeOf<CastleRewardSpellBurstRequestHandler>& type) {
  type.Base<engine::Component>().Operation("Release", &CastleRewardSpellBurstRequestHandler::Release);
}
static const engine::Registered<CastleRewardSpellBurstRequestHandler> spellBurstRequestHandler;

void CastleRewardSpellShardVisualReward::Describe(engine::TypeOf<CastleRewardSpellShardVisualReward>& type) {
  type.Base<CastleRewardGenericCustomBurstVisual>().Field("maxBurstPerType",
                                                          &CastleRewardSpellShardVisualReward::maxBurstPerType);
}
static const engine::Registered<CastleRewardSpellShardVisualReward> spellShardVisualReward;

void CastleRewardVisualSpellShardHandler::Describe(engine::TypeOf<CastleRewardVisualSpellShardHandler>& type) {
  type.Base<engine::Component>()
      .Field("artifactId", &CastleRewardVisualSpellShardHandler::artifactId)
      .Operation("AddShards", &CastleRewardVisualSpellShardHandler::AddShards);
}
static const engine::Registered<CastleRewardVisualSpellShardHandler> visualSpellShardHandler;

}  // namespace Gameplay::Castle

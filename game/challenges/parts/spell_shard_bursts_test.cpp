/*
 * Checks that shards of the same spell are added up and that a release hands them over a single
 * time.
 */
#include "game/challenges/parts/spell_shard_bursts.h"

#include "testing/game_fixture.h"

namespace Gameplay::Castle {
namespace {

using SpellShardBurstsTest = GameFixture;

TEST_F(SpellShardBurstsTest, ShardsAreGatheredAndReleasedOnce) {
  auto& handler = engine::Object::Create("Shards").Add<CastleRewardSpellBurstRequestHandler>();
  std::vector<int> released;
  CastleRewardSpellBurstRequestHandler::OnRequestReleaseShards() +=
      [&](const SpellShards& shards) { released.push_back(shards.at("fire")); };
  handler.AddSpellShards("fire", 2);
  handler.AddSpellShards("fire", 3);
  handler.Release();
  // The first release set the total back to 0, so this one returns early. The list therefore holds
  // only 2 + 3 = 5.
  handler.Release();
  EXPECT_THAT(released, testing::ElementsAre(5));
}

}  // namespace
}  // namespace Gameplay::Castle

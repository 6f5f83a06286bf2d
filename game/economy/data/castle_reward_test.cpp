// Tests of the reward record.
#include "game/economy/data/castle_reward.h"

#include "game/save/serialization/serializer.h"
#include "testing/engine_fixture.h"

namespace Gameplay::Castle {
namespace {

using enum CastleRewardType;
using CastleRewardTest = EngineFixture;

TEST_F(CastleRewardTest, NewNotesPushOutOldOnesButAddingOneKeepsItsPlace) {
  CastleReward hat(reward_single_cosmetic, 1, {{"cosmeticId", "hat"}, {"rarity", "rare"}, {"cosmeticType", "head"}});
  EXPECT_EQ(
      hat.CreateReward(5, {{"rarity", "epic"}}),
      CastleReward(reward_single_cosmetic, 5, {{"cosmeticId", "hat"}, {"cosmeticType", "head"}, {"rarity", "epic"}}));
  // CreateReward left `hat` as it was, so rarity is still "rare" and in second place when this
  // replaces it.
  hat.AddMetaData({"rarity", "epic"});
  EXPECT_EQ(hat, CastleReward(reward_single_cosmetic, 1,
                              {{"cosmeticId", "hat"}, {"rarity", "epic"}, {"cosmeticType", "head"}}));
}

TEST_F(CastleRewardTest, MatchingRunsOneWayAndIgnoresTheCaseOfValuesOnly) {
  const CastleReward plain(reward_hc, 2);
  const CastleReward rare(reward_hc, 3, {{"rarity", "rare"}});
  // The extra cosmeticId does no harm, and RARE equals rare because it is a value. Below, the
  // capital is in the tag, so the lookup finds nothing.
  EXPECT_TRUE(rare.CheckMatch(reward_hc, {{"cosmeticId", "hat"}, {"rarity", "RARE"}}));
  EXPECT_FALSE(rare.CheckMatch(reward_hc, {{"Rarity", "rare"}}));
  // The plain reward has no notes to satisfy, so 2 + 3 gives 5 and the rarity is lost. The other
  // way round, rare asks for a rarity that plain lacks.
  EXPECT_EQ(plain.TryMerge(rare), CastleReward(reward_hc, 5));
  EXPECT_FALSE(rare.TryMerge(plain));
  EXPECT_FALSE(plain.TryMerge({reward_xp, 1}));
}

TEST_F(CastleRewardTest, NotesSavedOnAGermanPhoneReadTheSameOnAnother) {
  using Zorv::Serialization::Serializer;
  // German writes a decimal comma, so text made by the culture's rules would be "1,5".
  engine::Culture::SetCurrent("de-DE");
  const std::string saved = Serializer::Serialize(CastleReward(reward_sc, 0.5f, {{"factor", 1.5}, {"instant", true}}));
  EXPECT_THAT(saved, testing::HasSubstr(R"("serializedValue":"1.5")"));

  // Reads the same text under both cultures. 0.5 and 1.5 are exact in binary, so plain equality
  // will do.
  for (const char* culture : {"de-DE", "en-US"}) {
    engine::Culture::SetCurrent(culture);
    const auto reward = Serializer::Deserialize<CastleReward>(saved);
    EXPECT_EQ(reward.RewardMagnitude(), 0.5f);
    EXPECT_EQ(reward.GetHasMetaData("factor")->TryGetDoubleValue(), 1.5);
    EXPECT_EQ(reward.GetHasMetaData("instant")->TryGetBoolValue(), true);
  }
}

}  // namespace
}  // namespace Gameplay::Castle

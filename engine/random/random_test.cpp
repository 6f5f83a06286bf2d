/*
 * Pins down the generator's exact draws and the ends of its ranges, then checks that the shared
 * generator can be seeded for one pick and put back without changing the draws that follow.
 */
#include "engine/random/random.h"

#include <gtest/gtest.h>

#include <array>
#include <limits>

#include "testing/engine_fixture.h"

namespace engine {
namespace {

// These numbers are a promise: were they to change, every seeded stage would look different.
TEST(RandomGenerator, ASeedGivesTheSameDrawsEverywhere) {
  RandomGenerator generator(0);
  // These three lines use up the first, second and third draw, so their order matters. Value keeps
  // the top 24 bits of its draw, here 0x06C45D.
  EXPECT_EQ(generator.NextBits(), 0xE220A8397B1DCDAF);
  EXPECT_EQ(generator.Next(1000), 700);
  EXPECT_EQ(generator.Value(), 0x06C45D / float{0xFFFFFF});
}

TEST(RandomGenerator, WholeNumbersAreEvenlySpreadBelowTheUpperBound) {
  RandomGenerator generator(1);
  std::array<int, 5> counts{};
  // Draws run from -2 to 2, so adding 2 gives the places 0 to 4; at() throws for anything outside.
  for (int i = 0; i < 10000; ++i) ++counts.at(generator.Range(-2, 3) + 2);
  for (const int count : counts) EXPECT_NEAR(count, 2000, 150);
  // The span is 2^32 - 1, more than an int holds, so it has to be counted in 64 bits.
  EXPECT_LT(generator.Range(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()),
            std::numeric_limits<int>::max());
}

TEST(RandomGenerator, AnEmptyRangeGivesItsLowerBoundWithoutADraw) {
  RandomGenerator generator(1);
  EXPECT_EQ(generator.Range(4, 4), 4);
  EXPECT_EQ(generator.Range(4, 1), 4);
  // Equality compares the state, which each draw moves on.
  EXPECT_EQ(generator, RandomGenerator(1));
}

TEST(RandomGenerator, FloatsReachBothEndsAndChancesNeither) {
  // The seeds whose first draw has no bit set, and every bit.
  const RandomGenerator lowest(7046029254386353131);
  const RandomGenerator highest(3558559446808474027);
  EXPECT_EQ(RandomGenerator(lowest).Range(-0.3f, 0.1f), -0.3f);
  EXPECT_EQ(RandomGenerator(highest).Range(-0.3f, 0.1f), 0.1f);
  EXPECT_FALSE(RandomGenerator(lowest).Chance(0));
  // With every bit set the draw becomes (2^53 - 1) / 2^53, which is still below 1.
  EXPECT_TRUE(RandomGenerator(highest).Chance(1));
}

using SharedRandom = EngineFixture;

TEST_F(SharedRandom, ASeededPickLeavesTheOtherDrawsAsTheyWere) {
  RandomGenerator undisturbed(5);
  Random::Seed(5);
  EXPECT_EQ(Random::Value(), undisturbed.Value());

  const RandomGenerator saved = Random::SaveState();
  Random::Seed(70);
  EXPECT_EQ(Random::Range(0, 1000), RandomGenerator(70).Next(1000));
  Random::RestoreState(saved);
  EXPECT_EQ(Random::Value(), undisturbed.Value());
}

TEST_F(SharedRandom, UnseededRunsDiffer) {
  DropStatics();
  const RandomGenerator first = Random::SaveState();
  DropStatics();
  EXPECT_NE(Random::SaveState(), first);
}

}  // namespace
}  // namespace engine

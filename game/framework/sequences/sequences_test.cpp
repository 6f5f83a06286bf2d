// Weighted picks, shuffling and dropping repeats.
#include <map>

#include "game/framework/sequences/linq_extension.h"
#include "game/framework/sequences/shuffle_linq_extension.h"
#include "game/framework/sequences/weighted_list.h"
#include "testing/engine_fixture.h"

namespace Zorv::Helper {
namespace {

using LinqExtension::DistinctBy;
using ShuffleLinqExtension::Shuffle;
using Sequences = EngineFixture;
using Texts = std::vector<std::string>;

TEST_F(Sequences, PicksFollowTheWeightsWithOneDrawEach) {
  WeightedList<char> list;
  list.Add('A', 1);
  list.Add('-', 0);
  list.Add('B', 3);

  engine::Random::Seed(7);
  engine::RandomGenerator twin(7);
  // Of a total of 4, A takes the first quarter, B the rest, and the weightless entry between them
  // nothing. A second draw in any pick would put the twin out of step.
  for (int i = 0; i < 200; ++i) ASSERT_EQ(list.PickRandom(), twin.Value() <= 0.25f ? 'A' : 'B');
}

TEST_F(Sequences, WeightlessEntriesTieAndTheFirstWins) {
  WeightedList<char> list;
  EXPECT_THROW(list.PickRandom(), engine::Error);
  list.Add('A', 0);
  list.Add('B', 0);
  // The total is 0, so the draw becomes 0 and already fits the first entry's weight.
  EXPECT_EQ(list.PickRandom(), 'A');

  list.Add('A', 2);
  list.Remove('A');
  list.Remove('Z');
  // The weightless A went and the later one stayed, which leaves B with 0 and A with 2. Removing
  // the unknown Z changed nothing.
  EXPECT_EQ(list.Count(), 2);
  EXPECT_EQ(list.TotalWeight(), 2);
}

TEST_F(Sequences, EveryOrderIsEquallyLikelyAndEachLoopDrawsAnew) {
  engine::RandomGenerator generator(1);
  const auto shuffled = Shuffle(std::string("abc"), generator);
  std::map<std::vector<char>, int> counts;
  for (int i = 0; i < 3000; ++i) ++counts[shuffled.ToVector()];

  EXPECT_EQ(counts.size(), 6u);
  // 3000 loops over 6 orders make 500 each, with a standard deviation of about 20, so 70 leaves
  // ample room.
  for (const auto& [order, count] : counts) EXPECT_NEAR(count, 500, 70);
}

TEST_F(Sequences, ShufflingDrawsOnlyForWhatIsTaken) {
  engine::RandomGenerator generator(3);
  engine::RandomGenerator twin(3);
  const Texts ores = {"tin", "coal", "gold", "iron"};
  // Must draw nothing, or the twin would no longer match below.
  EXPECT_TRUE(Shuffle(Texts{}, generator).ToVector().empty());

  const auto shuffled = Shuffle(ores, generator);
  EXPECT_EQ(*shuffled.begin(), ores[twin.Next(4)]);
  EXPECT_TRUE(generator == twin);
}

TEST_F(Sequences, DistinctByKeepsTheFirstOfEachKeyAndReadsNoMoreThanAsked) {
  Texts requests = {"A1", "B1", "", "A2"};
  int keysAsked = 0;
  const auto distinct = DistinctBy(requests, [&](const std::string& request) {
    ++keysAsked;
    // No letter is a key like any other, so the first empty request is kept and the second
    // dropped.
    return request.empty() ? std::nullopt : std::optional(request.front());
  });
  // Added after `distinct` was made, yet seen by its loops, because a named source is held by
  // reference.
  requests.insert(requests.end(), {"C1", "", "B2"});

  EXPECT_EQ(*distinct.begin(), "A1");
  EXPECT_EQ(keysAsked, 1);
  EXPECT_EQ(distinct.ToVector(), (Texts{"A1", "B1", "", "C1"}));
  // One key from the look at the first item, and seven from the full pass.
  EXPECT_EQ(keysAsked, 8);

  const auto length = [](const std::string& request) { return request.size(); };
  // A lazy source under another: the lengths 2, 2, 0 and 2 leave the first and the third.
  EXPECT_EQ(DistinctBy(distinct, length).ToVector(), (Texts{"A1", ""}));
  EXPECT_EQ(DistinctBy(Texts{}, length).ToVector(), Texts{});
}

}  // namespace
}  // namespace Zorv::Helper

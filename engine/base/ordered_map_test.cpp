// The map and the set that keep the order of insertion.
#include "engine/base/ordered_map.h"

#include <gtest/gtest.h>

#include <memory>

#include "engine/base/ordered_set.h"

namespace engine {
namespace {

using Stock = OrderedMap<std::string, int>;

TEST(OrderedMap, AssigningKeepsThePlaceAndAddingAgainDoesNot) {
  Stock stock{{"tin", 1}, {"coal", 2}, {"gold", 3}};
  // The missing key is made with the value 0 at the end of the map, then raised to 4.
  stock["iron"] += 4;
  // False means that the key was there already: tin takes the value 5 and stays first, while gold
  // below keeps its 3.
  EXPECT_FALSE(stock.insert_or_assign("tin", 5).second);
  EXPECT_FALSE(stock.try_emplace("gold", 9).second);
  EXPECT_TRUE(stock.erase("coal"));
  EXPECT_FALSE(stock.erase("coal"));
  EXPECT_THROW(stock.at("coal"), Error);
  stock.insert_or_assign("coal", 6);

  EXPECT_EQ(stock, (Stock{{"tin", 5}, {"gold", 3}, {"iron", 4}, {"coal", 6}}));
  // The same entries with the first two exchanged are another map.
  EXPECT_NE(stock, (Stock{{"gold", 3}, {"tin", 5}, {"iron", 4}, {"coal", 6}}));
}

TEST(OrderedMap, CopiesAndMovesOutliveTheOriginal) {
  auto original = std::make_unique<Stock>(Stock{{"tin", 1}});
  Stock copy{{"old", 0}};
  copy = *original;
  const Stock moved = std::move(*original);
  // The index views text keys where they stand in the entries. A copy therefore needs an index of
  // its own, and a move has to take the entries along.
  original.reset();

  copy.at("tin") = 2;
  EXPECT_FALSE(copy.contains("old"));
  EXPECT_EQ(moved.at("tin"), 1);
}

TEST(OrderedMap, ValuesStayPutWhileOthersComeAndGo) {
  OrderedMap<int, std::unique_ptr<int>> owners;
  const std::unique_ptr<int>& first = owners[0] = std::make_unique<int>(7);
  for (int key = 1; key < 100; ++key) owners[key];
  // Keys 1 to 99 hold null and are erased, which leaves the entry that first refers to.
  for (auto entry = owners.begin(); entry != owners.end();) entry = entry->second ? ++entry : owners.erase(entry);

  EXPECT_EQ(owners.size(), 1u);
  EXPECT_FALSE(owners.contains(50));
  EXPECT_EQ(*first, 7);
}

TEST(OrderedSet, KeepsTheFirstOfEqualItems) {
  OrderedSet<std::string> ores{"tin", "coal", "tin", "gold"};
  EXPECT_FALSE(ores.insert("coal").second);
  // Erasing tin gives up its first place, so adding it again puts it behind gold.
  ores.erase("tin");
  ores.insert("tin");
  EXPECT_EQ(std::vector(ores.begin(), ores.end()), (std::vector<std::string>{"coal", "gold", "tin"}));
}

}  // namespace
}  // namespace engine

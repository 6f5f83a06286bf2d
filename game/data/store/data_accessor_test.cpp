#include "game/data/store/data_accessor.h"

#include "game/data/store/data_asset.h"
#include "testing/game_fixture.h"

namespace Zorv::Data {
namespace {

struct OreTable : DataAsset<int> {
  std::string Variant() const override { return variant; }
  // Runs while the store is still being indexed, so it tests that one table can read another at
  // that point.
  void OnInitialize() override { baseTable = DataAccessor::GetData<OreTable>(); }
  static void Describe(engine::TypeOf<OreTable>& type) {
    DataAsset::Describe(type);
    type.Field("variant", &OreTable::variant).Field("price", &OreTable::price);
  }

  std::string variant;
  int price = 0;
  const OreTable* baseTable = nullptr;
};
const engine::Registered<OreTable> oreTable;

struct GemTable : OreTable {
  static void Describe(engine::TypeOf<GemTable>& type) { type.Base<OreTable>(); }
};
const engine::Registered<GemTable> gemTable;

class DataAccessorTest : public GameFixture {
 protected:
  void StartWithTables(const std::string& tables) {
    WriteAsset("Zorv/DataStore.asset", R"({ $type: "DataStore", folders: ["data"], dataAssets: [)" + tables + "] }");
    Start();
  }
};

TEST_F(DataAccessorTest, FindsTablesByClassAndVariantAndTheFirstOfTwoWins) {
  int initializations = 0;
  // Subscribes before the start, since the event is raised only once.
  DataAccessor::OnInitialized() += [&] { ++initializations; };
  // The null is a gap to be skipped, and the second "blue" must lose: its price of 3 may not
  // replace 1.
  StartWithTables(R"({ $type: "OreTable", variant: "blue", price: 1 }, null, { $type: "OreTable", price: 2 },
                     { $type: "OreTable", variant: "blue", price: 3 })");
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::EndsWith("Conflicting VariantId: blue")));
  EXPECT_EQ(DataAccessor::GetData<OreTable>()->price, 2);
  EXPECT_EQ(DataAccessor::GetData<OreTable>("blue").price, 1);
  // The "blue" table is initialised before the one with the empty variant, yet finds it, as
  // indexing comes first.
  EXPECT_EQ(DataAccessor::GetData<OreTable>("blue").baseTable, DataAccessor::GetData<OreTable>());
  EXPECT_EQ(initializations, 1);
}

TEST_F(DataAccessorTest, OnlyTheExactClassCountsAndItsFirstVariantStandsIn) {
  StartWithTables(R"({ $type: "GemTable", variant: "red", price: 1 }, { $type: "GemTable", variant: "blue" })");
  EXPECT_EQ(DataAccessor::GetData<GemTable>()->price, 1);
  EXPECT_EQ(DataAccessor::GetData<OreTable>(), nullptr);
  // Naming the empty variant asks for exactly that one, so "red" doesn't stand in as it does
  // above.
  EXPECT_THAT([] { DataAccessor::GetData<GemTable>(""); },
              testing::ThrowsMessage<engine::Error>("Could not find DataAsset of type GemTable with variant "));
}

}  // namespace
}  // namespace Zorv::Data

/*
 * Checks tables from the text of their asset files to the rows that readers get: lookups by item,
 * remote values, imports and the report of flaws. Tests that need files write them before they
 * start the game, because the store reads its folders at the start, and deliver remote values
 * afterwards. Two small tables, one of many rows and one of a single row, bring rules of their
 * own, so that a test can break them.
 */
#include "engine/assets/resources.h"
#include "game/data/curves/data_asset_curve_type.h"
#include "game/data/store/connection_data.h"
#include "game/data/store/data_asset_game_entity_ids.h"
#include "game/data/store/data_game_entity_wrapper.h"
#include "ids/data_ids_artifact_id.h"
#include "ids/data_ids_cosmetic_id.h"
#include "ids/data_ids_rarity.h"
#include "ids/data_ids_spell_id.h"
#include "ids/data_ids_stage_id.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::Data {
namespace {

using Curves::DataAssetCurveType;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;
using testing::ThrowsMessage;

struct DataPick : DataGameEntity {
  std::string GetItemId() const override { return id; }
  // The order matters: a row written as a list fills the fields in turn, so ["a", 2, "rare"] sets
  // id, price and rarity.
  static void Describe(engine::TypeOf<DataPick>& type) {
    type.Field("id", &DataPick::id)
        .Field("price", &DataPick::price)
        .Field("rarity", &DataPick::rarity)
        .Field("nameLocId", &DataPick::nameLocId);
  }

  std::string id;
  // A row that gives no price, such as ["a"], keeps this one and so passes CheckRow.
  int price = 1;
  ::Data::DataIdsRarity rarity;
  std::string nameLocId;
};

class PickTable : public DataAssetGameEntity<DataPick> {
  // CheckRow has no row to complain about in an empty table, so that case needs a rule here.
  void CheckTable() const override { Require(!Data().empty(), "there is a pick"); }
  void CheckRow(const DataPick& pick) const override {
    Require(pick.price > 0, "a pick has a price");
    // The name is optional, so only an id that was given has to lead to a text.
    if (!pick.nameLocId.empty()) RequireText(pick.nameLocId);
  }
};
const engine::Registered<PickTable> pickTable;

struct DataWage {
  static void Describe(engine::TypeOf<DataWage>& type) { type.Field("coins", &DataWage::coins); }

  int coins = 1;
};

class WageTable : public DataAssetSingleData<DataWage> {
  void CheckRow(const DataWage& wage) const override { Require(wage.coins > 0, "a wage is paid"); }
};
const engine::Registered<WageTable> wageTable;

class DataAssetTest : public GameFixture {
 protected:
  // The fields begin on the file's first line, right after $type. The expected line numbers in the
  // flaw test count on that.
  void WritePicks(const std::string& fields, const std::string& name = "Picks") const {
    WriteAsset("data/tools/" + name + ".asset", R"({ $type: "PickTable", )" + fields + " }");
  }

  // Picks must be on disk before the start. Other files that a test needs have to be written
  // before this call too.
  PickTable& StartWithPicks(const std::string& fields) {
    WritePicks(fields);
    StartWithRemote();
    return *DataAccessor::GetData<PickTable>();
  }

  // The remote table is installed before Start, as tables set up their remote values while the
  // game starts.
  void StartWithRemote() {
    remote = RemoteTable::Install();
    Start();
    Step();
  }

  // Null until StartWithRemote has run, so a test can deliver only after that.
  std::shared_ptr<RemoteTable> remote;
};

TEST_F(DataAssetTest, RowsAreFoundByTheirItem) {
  const PickTable& picks = StartWithPicks(R"(data: [["b", 1], ["a", 2, "rare"], ["b", 3], ["C", 4]])");
  // Case doesn't count in the order; by plain character codes "C" would come first.
  EXPECT_THAT(picks.ItemIds(), ElementsAre("a", "b", "C"));
  // Compares addresses: the lookup gives the table's own rows, in the order of the file.
  EXPECT_THAT(picks.GetDataForItem("b"), ElementsAre(&picks.Data()[0], &picks.Data()[2]));
  EXPECT_TRUE(picks.GetFirstDataForItem("a").rarity == ::Data::DataIdsRarity::Rare);
  // Lookup does heed case, unlike the order of the ids, so "c" doesn't find "C".
  EXPECT_EQ(picks.GetFirstDataForItemOrNull("c"), nullptr);
  EXPECT_THROW(picks.GetFirstDataForItem("c"), engine::Error);

  EXPECT_EQ(DataGameEntityWrapper<DataPick>("b").Data(), picks.GetDataForItem("b"));
  // Making the wrapper looks nothing up; the error comes from the first call of Data.
  EXPECT_THAT([] { DataGameEntityWrapper<DataPick>("c").Data(); },
              ThrowsMessage<engine::Error>("Could not find Game Entity Data for item: 'c' in data asset: Picks"));
}

TEST_F(DataAssetTest, TheStoreTakesItsFoldersButNotWhatIsExcluded) {
  // Draft lies in the same folder as Picks, so only its flag keeps it out.
  WritePicks(R"(excludeFromDataStore: true, data: [["old"]])", "Draft");
  const PickTable& picks = StartWithPicks(R"(data: [["new"]])");
  EXPECT_THAT(picks.ItemIds(), ElementsAre("new"));
  EXPECT_THAT(DataAccessor::GetAllDataAssets<DataAsset<DataPick>>(), ElementsAre(&picks));
  EXPECT_THAT(DataAccessor::GetAllDataVariants<PickTable>(), ElementsAre(&picks));
  EXPECT_EQ(DataAccessor::TryGetData<PickTable>("red"), nullptr);
}

TEST_F(DataAssetTest, RemoteRowsComeAndGoAndOldRowsStayValid) {
  PickTable& picks = StartWithPicks(R"(enableRemoteUpdates: true, remoteJsonData: "picks", data: [["a", 1]])");
  std::string told;
  // Both listeners add to one text, which shows their order as well as their number: the table's
  // own comes first, then the one for all tables.
  picks.DetectedRemoteDataChangeAction += [&] { told += picks.ItemIds().front(); };
  DataAccessor::RemoteDataChangeDetectedAction() += [&] { told += "!"; };

  const std::string rows = R"([{"id": "y", "price": 7}, {"id": "x", "price": 8}])";
  remote->Deliver({{"picks", rows}});
  // The same rows again are no change, so told stays "x!".
  remote->Deliver({{"picks", rows}});
  const DataPick& held = picks.GetFirstDataForItem("y");
  // Resetting neither drops the remote rows nor tells anyone.
  picks.ResetData();
  EXPECT_THAT(picks.ItemIds(), ElementsAre("x", "y"));
  EXPECT_EQ(told, "x!");

  // Replaces the table's own rows, which remain hidden behind the remote ones. Data keeps the
  // delivered order, so its front is "y", although ItemIds begins with "x".
  picks.SetData({picks.Data().front()});
  // Broken JSON withdraws the remote rows. The table falls back to its own, now "y" alone, and the
  // listeners are told of that.
  remote->Deliver({{"picks", "[{"}});
  EXPECT_THAT(picks.ItemIds(), ElementsAre("y"));
  EXPECT_EQ(told, "x!y!");
  // The row belongs to the withdrawn contents, which are kept because they were handed out.
  EXPECT_EQ(held.price, 7);
  EXPECT_FALSE(TakeErrors().empty());
}

TEST_F(DataAssetTest, WithoutRemoteUpdatesOnlyASingleRowIsReplacedAndNobodyIsTold) {
  WriteAsset("data/Cost.asset", R"({ $type: "DataAssetCurveType", id: "cost", remoteJsonData: "cost",
                                     data: { curve: "Quadratic", Factor: 2 } })");
  const PickTable& picks = StartWithPicks(R"(remoteJsonData: "picks", data: [["a"]])");
  const auto& cost = DataAccessor::GetData<DataAssetCurveType>("cost");
  EXPECT_EQ(cost.Data().GetValue(3), 18);

  DataAccessor::RemoteDataChangeDetectedAction() += [] { ADD_FAILURE(); };
  remote->Deliver({{"picks", R"([{"id": "x"}])"}, {"cost", R"({"Factor": 5, "Min": 1})"}});
  EXPECT_THAT(picks.ItemIds(), ElementsAre("a"));
  // 1 + 5 * 3 = 16: the remote record replaces the whole row, so the Quadratic of the file isn't
  // carried over.
  EXPECT_EQ(cost.Data().GetValue(3), 16);
}

TEST_F(DataAssetTest, ARemoteRowThatSaysNothingOrBreaksTheRulesLeavesTheTablesOwn) {
  WriteAsset("data/Cost.asset", R"({ $type: "DataAssetCurveType", id: "cost", remoteJsonData: "cost",
                                     data: { curve: "Quadratic", Factor: 2 } })");
  WriteAsset("data/Wage.asset", R"({ $type: "WageTable", remoteJsonData: "wage", data: { coins: 3 } })");
  StartWithPicks(R"(data: [["a"]])");
  // The curve has no field "Later", so that record says nothing, and 0 coins break the rule of
  // CheckRow. Both tables keep their own row.
  remote->Deliver({{"cost", R"({"Later": 5})"}, {"wage", R"({"coins": 0})"}});
  EXPECT_EQ(DataAccessor::GetData<DataAssetCurveType>("cost").Data().GetValue(3), 18);
  EXPECT_EQ(DataAccessor::GetData<WageTable>("").Data().coins, 3);
  EXPECT_FALSE(TakeErrors().empty());
  // A refused value doesn't stand in the way of a good one that follows.
  remote->Deliver({{"wage", R"({"coins": 4})"}});
  EXPECT_EQ(DataAccessor::GetData<WageTable>("").Data().coins, 4);
}

TEST_F(DataAssetTest, AnImportReplacesTheRowsOrLeavesThemAlone) {
  PickTable& picks = StartWithPicks(R"(data: [["a", 4, "epic"]])");
  const std::string exported = picks.GetDataAsJson();
  std::string error;
  EXPECT_FALSE(picks.TryCreateDataFromJson("[{", error));
  // The message handed back is also logged, and just once.
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(error)));
  EXPECT_EQ(picks.TotalItems(), 1);
  // An empty list is a valid import and clears the table; CheckTable doesn't stop it.
  EXPECT_TRUE(picks.TryCreateDataFromJson("[]", error));
  EXPECT_EQ(picks.TotalItems(), 0);
  EXPECT_TRUE(picks.TryCreateDataFromJson(exported, error));
  EXPECT_EQ(picks.GetFirstDataForItem("a").rarity.Value(), "epic");

  BaseDataAsset::PrintProperties(picks.GetData().at(0));
  EXPECT_THAT(Logged(engine::LogLevel::Info), testing::IsSupersetOf({"price: 4", "rarity:", "  value: epic"}));

  DataAssetCurveType curve;
  // A table of a single row takes the first of a list and ignores the rest. An empty list has none
  // to take, so it fails and Min stays 3.
  EXPECT_TRUE(curve.TryCreateDataFromJson(R"([{"Min": 3}, {"Min": 4}])", error));
  EXPECT_FALSE(curve.TryCreateDataFromJson("[]", error));
  EXPECT_EQ(curve.Data().Min, 3);
}

TEST_F(DataAssetTest, IdsAreImportedByColumn) {
  DataAssetGameEntityIds ids;
  std::string error;
  EXPECT_FALSE(ids.TryCreateDataFromJson("weapons", error));
  EXPECT_THAT(error, StartsWith("Failed to deserialize identifiers "));
  ASSERT_TRUE(
      ids.TryCreateDataFromJson(R"([{"weapon": "sword", "armour": ""}, {"weapon": "axe", "armour": "helm"}])", error));
  // Categories are the column names with a capital, in the order of the columns. An empty cell
  // adds no id, so "Armour" holds "helm" alone.
  EXPECT_THAT(ids.Categories(), ElementsAre("Weapon", "Armour"));
  EXPECT_THAT(ids.GameEntityIdCategoryLookup().at("Weapon"), ElementsAre("sword", "axe"));
  EXPECT_THAT(ids.GameEntityIdCategoryLookup().at("Armour"), ElementsAre("helm"));
  EXPECT_EQ(DownloadDataContainer{.query = "getTable"}.QueryType(), QueryType::getTable);
}

TEST_F(DataAssetTest, AFlawIsToldWithFileAndLine) {
  const std::pair<std::string, std::string> cases[] = {
      {"data: [\n[\"a\"],\n{ id: \"b\",\n prize: 2 }]", "line 4: data: [1]: DataPick has no field prize"},
      {"data: [\n[\"a\", 1, \"mythic\"]]", "line 2: data: [0]: rarity: DataIdsRarity has no id \"mythic\""},
      {"data: [\n[\"a\"],\n// Free.\n[\"b\", 0]]", "line 4: breaks the rule that a pick has a price"},
      {"data: [\n{ nameLocId: \"pick_nameless\" }]", "line 2: there is no text \"pick_nameless\""},
      {"\ndata: []", "line 2: breaks the rule that there is a pick"},
      {"\n\nspreadsheetUrl: \"https://sheets.example\"", "line 3: PickTable has no field spreadsheetUrl"},
  };
  for (const auto& [fields, flaw] : cases) {
    WritePicks(fields);
    Start();
    EXPECT_THAT(FindFlawsInTables(), ElementsAre(HasSubstr("data/tools/Picks.asset: " + flaw)));
    TakeErrors();
    // Each case rewrites the same file, so the game has to start afresh to read it.
    KillAndReopen();
  }
}

TEST(IdVocabularyTest, ConstantsAreNamedByTheirRuleAndKeepTheirOrder) {
  EXPECT_STREQ(::Data::DataIdsArtifactID::Gen_discount, "gen_discount");
  EXPECT_STREQ(::Data::DataIdsSpellID::GenDiscount, "gen_discount");
  EXPECT_STREQ(::Data::DataIdsCosmeticID::CosmeticHeadColander, "cosmetic_head_colander ");
  // The id ends in a space and is compared exactly, so the text without that space isn't found.
  EXPECT_EQ(::Data::DataIdsCosmeticID::IndexOf("cosmetic_head_colander"), -1);
  // Positions count from 0 in the order of the list; by alphabet "stage10" would come right after
  // "stage1".
  EXPECT_EQ(::Data::DataIdsStageID::IndexOf("stage10"), 9);
}

}  // namespace
}  // namespace Zorv::Data

/*
 * Checks what a small drawn level turns into, first as rows in memory and then as the text of the
 * three sheets. Both halves use the same SmallLevel, so their expectations can be read side by
 * side. The rows are flattened to short texts for comparing, while the sheets are compared whole,
 * with headers and line ends. The last test covers the stage ids that must be refused.
 */
#include <gmock/gmock.h>

#include "engine/base/errors.h"
#include "engine/storage/files.h"
#include "engine/text/culture.h"
#include "game/leveleditor/export/level_editor_data_export_handler.h"
#include "game/leveleditor/export/rows_of_level.h"
#include "testing/engine_fixture.h"

namespace LevelEditor {
namespace {

using testing::ElementsAre;

LevelEditorPlaceableData Object(std::string_view type, std::vector<LevelEditorMetaData> tags = {}) {
  return {.objectType = std::string(type), .metaData = std::move(tags)};
}
LevelEditorPlaceableData Station(const char* product, const char* processors) {
  return Object("Station", {{"productId", product}, {"processors", processors}});
}
// The tag is there for false too, since a counter without it would get no unlock.
LevelEditorPlaceableData Counter(bool defaultBuilt) { return Object("Counter", {{"defaultBuilt", defaultBuilt}}); }

// Two places for miners, a station with two places to work at and one with one, and three counters.
LevelEditorLevelData SmallLevel() {
  // The order matters, as numbers follow it. The counter that is built from the start stands
  // between the other two to show that it takes no number: they are still 01 and 02.
  return {.objectsData = {Object("StaffSpawn"), Object("StaffSpawn"), Station("product01", "A,B"), Counter(false),
                          Counter(true), Counter(false), Station("product02", "C")}};
}

template <class Row>
std::vector<std::string> Written(const std::vector<Row>& rows, auto write) {
  std::vector<std::string> texts;
  for (const Row& row : rows) texts.push_back(write(row));
  return texts;
}

TEST(RowsOfLevel, FollowFromTheDrawing) {
  const RowsOfLevel rows(SmallLevel(), "S");
  // The stations are at places 0 and 1: 1 + 0.2 * 0 is 1, with 0 seconds, and 1 + 0.2 * 1 is 1.2,
  // with 60.
  EXPECT_THAT(Written(rows.products,
                      [](const auto& product) {
                        return product.stageID + " " + product.productID + " " +
                               engine::ToText(static_cast<float>(product.processTimeModifier)) + " " +
                               engine::ToText(product.unlockTime);
                      }),
              ElementsAre("S product01 1 0", "S product02 1.2 60"));
  // The first product has two processors, so its star at level 25 adds one and its last, at 50,
  // brings speed. The second has a single processor, so its first star is its last.
  EXPECT_THAT(Written(rows.rewards,
                      [](const auto& star) {
                        std::string text = star.productID + " " + std::to_string(star.unlockLevel);
                        for (const auto& reward : star.LevelRewardInfos()) {
                          text += " " + reward.rewardId + " " + engine::ToText(reward.rewardAmount);
                        }
                        return text;
                      }),
              ElementsAre("product01 25 processorAdd 1 valueBoost 1", "product01 50 speedBoost 0.5",
                          "product02 25 speedBoost 0.5"));
  // The first place for staff has no unlock, so staff begins at 02. Here the order rises with each
  // row, while in the sheet below a station's two unlocks share a number.
  EXPECT_THAT(
      Written(rows.unlocks, [](const auto& unlock) { return std::to_string(unlock.order) + " " + unlock.name; }),
      ElementsAre("1 S_staffadd02", "2 S_productspeed01", "3 S_valueboost01", "4 S_counteradd01", "5 S_counteradd02",
                  "6 S_productspeed02", "7 S_valueboost02"));
}

TEST(RowsOfLevel, AnEmptyLevelHasNone) {
  const RowsOfLevel rows({}, "S");
  EXPECT_TRUE(rows.products.empty() && rows.rewards.empty() && rows.unlocks.empty());
}

// The tests don't make the "sheets" folder themselves, so it is there only once an export has
// written to it.
class SheetsTest : public EngineFixture {
 protected:
  std::string Sheet(const std::string& name) const { return engine::Files::ReadText(folder / "sheets" / name); }
};

TEST_F(SheetsTest, SeedANewStageInEveryCulture) {
  // German writes 1.2 with a comma, which would add a cell to the row and push the later ones out
  // of their columns.
  engine::Culture::SetCurrent("de-DE");
  LevelEditorDataExportManager::Export(SmallLevel(), folder / "sheets", "S");
  EXPECT_EQ(Sheet("S_Products.csv"),
            "stageID,productID,defaultBuilt,isActive,productLevelOffset,costModifier,processTimeModifier,unlockTime\n"
            "S,product01,False,True,0,1,1,0\n"
            "S,product02,False,True,0,1,1.2,60\n");
  // A star has two rewards at most, so the third group keeps an empty id and zeros.
  EXPECT_EQ(Sheet("S_Rewards.csv"),
            "stageID,productID,starNumber,unlockLevel,reward1,reward1Amount,reward1UnlockTime,reward2,reward2Amount,"
            "reward2UnlockTime,reward3,reward3Amount,reward3UnlockTime\n"
            "S,product01,1,25,processorAdd,1,0,valueBoost,1,0,,0,0\n"
            "S,product01,2,50,speedBoost,0.5,0,,0,0,,0,0\n"
            "S,product02,1,25,speedBoost,0.5,0,,0,0,,0,0\n");
  EXPECT_EQ(
      Sheet("S_Unlocks.csv"),
      "stage,order,name,defaultBuilt,stageID,globalUpgradeID,productID,affectsAllProducts,unlockValue,unlockCost\n"
      "0,1,S_staffadd02,False,S,staffAdd,,False,1,0\n"
      "0,2,S_productspeed01,False,S,productSpeed,product01,False,0.5,0\n"
      "0,2,S_valueboost01,False,S,valueBoost,product01,False,1,0\n"
      "0,4,S_counteradd01,False,S,counterAdd,,False,1,0\n"
      "0,5,S_counteradd02,False,S,counterAdd,,False,1,0\n"
      "0,6,S_productspeed02,False,S,productSpeed,product02,False,0.5,0\n"
      "0,6,S_valueboost02,False,S,valueBoost,product02,False,1,0\n");
}

TEST_F(SheetsTest, AStageIdNeitherLeadsElsewhereNorSplitsItsCell) {
  // Two ids with a path in them, an empty one, and one whose comma would break the row.
  for (const char* id : {"../S", "", "a/b", "a,b"}) {
    EXPECT_THROW(LevelEditorDataExportManager::Export({}, folder / "sheets", id), engine::Error) << id;
  }
  // The id is checked before anything is written, so not even the folder has come to be.
  EXPECT_FALSE(engine::Files::FolderExists(folder / "sheets"));
}

}  // namespace
}  // namespace LevelEditor

/*
 * Turns a drawn level into three comma-separated sheets, for products, rewards and unlocks. The
 * manager runs one handler after another, and each goes through the level's objects in their
 * order, collects typed rows and hands them to FormatData. There the headers lead: each is looked
 * up by name among the described fields of the row's type, so a column needs a field of exactly
 * that name. The base class checks the stage id and writes the text, and the handlers supply only
 * columns, file name and rows.
 */
#include "game/leveleditor/export/level_editor_data_export_handler.h"

#include "engine/base/errors.h"
#include "engine/base/log.h"
#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/leveleditor/export/row_rules.h"
#include "game/leveleditor/export/sheet_rows.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace LevelEditor {

using Unlock = Data::DataIdsGlobalUpgradeID;

// In every culture alike: a decimal comma would split the cell.
static std::string FormatCell(const engine::Type& type, const void* value) {
  switch (type.kind) {
    case engine::TypeKind::Bool:
      return engine::ToText(*static_cast<const bool*>(value));
    case engine::TypeKind::Integer:
      return engine::ToText(type.GetInteger(value));
    case engine::TypeKind::Float:
      return engine::ToText(*static_cast<const float*>(value));
    // Whatever is none of the kinds above is read as a std::string, so a row's field of another
    // kind needs its own case first.
    default:
      return *static_cast<const std::string*>(value);
  }
}

void LevelEditorBaseDataExportHandler::Export(const LevelEditorLevelData& level, const std::filesystem::path& folder,
                                              const std::string& stageId) const {
  // This comes before compiling and writing, so a refused id leaves the folder as it was.
  if (!LevelEditorDataExportManager::IsValidStageId(stageId)) {
    throw engine::Error("A stage can't have the id \"" + stageId + "\".");
  }
  // The id goes into the file's name as well as the rows: "S" makes "{0}_Products.csv" into
  // "S_Products.csv".
  engine::Files::WriteText(folder / engine::Replace(FileFormat(), "{0}", stageId), CompileToExport(stageId, level));
}

std::string LevelEditorBaseDataExportHandler::FormatRowHeaders() const { return engine::Join(Headers(), ",") + "\n"; }

std::string LevelEditorBaseDataExportHandler::FormatRow(const engine::Type& type, const void* row) const {
  std::vector<std::string> cells;
  // The cells follow the headers, not the order of the fields in the row.
  for (const std::string_view header : Headers()) {
    const engine::Field* field = type.FindField(header);
    if (!field) engine::Log::Error("Product Field failed on object " + type.fullName);
    // A header without a field still gets an empty cell, so that the later ones stay under their
    // own headers.
    cells.push_back(field ? FormatCell(*field->type, field->In(row)) : "");
  }
  return engine::Join(cells, ",") + "\n";
}

template <class Row>
std::string LevelEditorBaseDataExportHandler::FormatData(const std::vector<Row>& rows) const {
  // The headers are written even without rows, so an empty level gives a sheet of one line.
  std::string text = FormatRowHeaders();
  for (const Row& row : rows) text += FormatRow(engine::TypeFor<Row>(), &row);
  return text;
}

std::vector<std::string_view> LevelEditorProductStageExportHandler::Headers() const {
  return {"stageID",      "productID",           "defaultBuilt", "isActive", "productLevelOffset",
          "costModifier", "processTimeModifier", "unlockTime"};
}

std::string LevelEditorProductStageExportHandler::CompileToExport(const std::string& stageId,
                                                                  const LevelEditorLevelData& level) const {
  std::vector<LevelEditorProductStageData> rows;
  for (const LevelEditorPlaceableData& object : level.objectsData) {
    const std::optional<std::string> productId = TextOf(object, Tags::kProductId);
    if (object.objectType != ObjectTypes::kStation || !productId) continue;
    // Only stations that got a row count, so others leave no gap: the second product gets 1.2 and
    // 60 even if a station without a product lies between.
    const int place = static_cast<int>(rows.size());
    // Fields that aren't named here keep the row's defaults, and are written with them.
    rows.push_back({.stageID = stageId,
                    .productID = *productId,
                    .processTimeModifier = GetTimeModifierAtLevel(place),
                    .unlockTime = GetUnlockTimeAtLevel(place)});
  }
  return FormatData(rows);
}

std::vector<std::string_view> LevelEditorRewardStageExportHandler::Headers() const {
  return {"stageID",       "productID",         "starNumber",       "unlockLevel",   "reward1",
          "reward1Amount", "reward1UnlockTime", "reward2",          "reward2Amount", "reward2UnlockTime",
          "reward3",       "reward3Amount",     "reward3UnlockTime"};
}

std::string LevelEditorRewardStageExportHandler::CompileToExport(const std::string& stageId,
                                                                 const LevelEditorLevelData& level) const {
  std::vector<LevelEditorRewardStageData> rows;
  for (const LevelEditorPlaceableData& object : level.objectsData) {
    const std::optional<std::string> productId = TextOf(object, Tags::kProductId);
    if (object.objectType != ObjectTypes::kStation || !productId) continue;
    // A station without processors has 0 here, so the loop doesn't run and it gets no rows.
    const int last = static_cast<int>(ProcessorsOf(object).size());
    for (int star = 1; star <= last; ++star) {
      // The reference holds only until the next emplace_back, which may move the rows, so it is
      // used within this turn alone.
      LevelEditorRewardStageData& row = rows.emplace_back();
      row.stageID = stageId;
      row.productID = *productId;
      row.starNumber = star;
      row.unlockLevel = star * kRecurringUnlockLevel;
      const auto rewards = RewardsOfStar(star, last);
      // RewardsOfStar gives at least one reward, which front() relies on.
      row.reward1 = rewards.front().rewardId;
      row.reward1Amount = static_cast<float>(rewards.front().rewardAmount);
      // The last star has a single reward, so its second group keeps the defaults.
      if (rewards.size() < 2) continue;
      row.reward2 = rewards[1].rewardId;
      row.reward2Amount = static_cast<float>(rewards[1].rewardAmount);
    }
  }
  engine::Log::Info("Reward Data Count: " + std::to_string(rows.size()));
  return FormatData(rows);
}

std::vector<std::string_view> LevelEditorUnlockStageExportHandler::Headers() const {
  return {"stage",       "order",           "name",      "defaultBuilt",
          "stageID",     "globalUpgradeID", "productID", "affectsAllProducts",
          "unlockValue", "unlockCost"};
}

std::string LevelEditorUnlockStageExportHandler::CompileToExport(const std::string& stageId,
                                                                 const LevelEditorLevelData& level) const {
  std::vector<LevelEditorUnlockStageData> rows;
  ForEachNumbered(level, [&](const LevelEditorPlaceableData& object, int number) {
    // Taken before add runs, so both rows of a station get it, and the next object skips a number.
    // After one row for staff, a station gets 2 and 2, and the counter behind it finds three rows
    // and gets 4.
    const int order = static_cast<int>(rows.size()) + 1;  // A station's two unlocks share one.
    const auto add = [&](const std::string& upgradeId, float value, const std::string& productId = "") {
      rows.push_back({.order = order,
                      .name = NameOfUnlock(stageId, upgradeId, number),
                      .stageID = stageId,
                      .globalUpgradeID = upgradeId,
                      .productID = productId,
                      .unlockValue = value});
    };
    // The first place for staff gets no unlock but is counted, so the names start at 02.
    if (object.objectType == ObjectTypes::kStaffSpawn && number > 1) add(Unlock::StaffAdd, 1);
    if (object.objectType == ObjectTypes::kStation) {
      // Unlike in the other two sheets, a station without a product still gets its rows here, with
      // that cell empty.
      const std::string productId = TextOf(object, Tags::kProductId).value_or("");
      add(Unlock::ProductSpeed, 0.5f, productId);
      add(Unlock::ValueBoost, 1, productId);
    }
    // An empty optional doesn't equal false, so a counter that doesn't say gets no row, though it
    // takes a number.
    if (object.objectType == ObjectTypes::kCounter && IsBuiltFromTheStart(object) == false) add(Unlock::CounterAdd, 1);
  });
  return FormatData(rows);
}

bool LevelEditorDataExportManager::IsValidStageId(std::string_view stageId) {
  // Cells are joined without quotes, so a comma in the id would split the stage's cell in each
  // row.
  return engine::Files::IsPlainName(stageId) && stageId.find(',') == std::string_view::npos;
}

void LevelEditorDataExportManager::Export(const LevelEditorLevelData& level, const std::filesystem::path& folder,
                                          const std::string& stageId) {
  // Each sheet is written before the next is compiled, so if a later one throws, the earlier ones
  // stay.
  LevelEditorProductStageExportHandler().Export(level, folder, stageId);
  LevelEditorRewardStageExportHandler().Export(level, folder, stageId);
  LevelEditorUnlockStageExportHandler().Export(level, folder, stageId);
}

}  // namespace LevelEditor

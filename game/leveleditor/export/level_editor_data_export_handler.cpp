#include "game/leveleditor/export/level_editor_data_export_handler.h"

#include "engine/base/errors.h"
#include "engine/base/log.h"
#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "game/leveleditor/export/numbered_objects.h"
#include "ids/data_ids_global_upgrade_id.h"
#include "ids/data_ids_level_reward_id.h"

namespace LevelEditor {
namespace {

using Unlock = Data::DataIdsGlobalUpgradeID;
using Reward = Data::DataIdsLevelRewardID;

std::string AsCell(const std::string& text) { return text; }
template <class Value>
  requires std::is_arithmetic_v<Value>
std::string AsCell(Value value) {
  return engine::ToText(value);  // In every culture alike: a decimal comma would split the cell.
}

// Lines of cells with commas between them.
class Sheet {
 public:
  explicit Sheet(std::string headers) : text(std::move(headers) + "\n") {}

  template <class... Values>
  void AddRow(const Values&... values) {
    text += engine::Join(std::vector{AsCell(values)...}, ",") + "\n";
    ++rowCount;
  }
  int RowCount() const { return rowCount; }
  std::string Text() && { return std::move(text); }

 private:
  std::string text;
  int rowCount = 0;
};

}  // namespace

void LevelEditorBaseDataExportHandler::Export(const LevelEditorLevelData& level, const std::filesystem::path& folder,
                                              const std::string& stageId) const {
  if (!LevelEditorDataExportManager::IsValidStageId(stageId)) {
    throw engine::Error("A stage can't have the id \"" + stageId + "\".");
  }
  engine::Files::WriteText(folder / engine::Replace(FileFormat(), "{0}", stageId), CompileToExport(stageId, level));
}

std::string LevelEditorProductStageExportHandler::CompileToExport(const std::string& stageId,
                                                                  const LevelEditorLevelData& level) const {
  Sheet sheet("stageID,productID,defaultBuilt,isActive,productLevelOffset,costModifier,processTimeModifier,unlockTime");
  for (const LevelEditorPlaceableData& object : level.objectsData) {
    const std::optional<std::string> productId = TextOf(object, Tags::kProductId);
    if (object.objectType != ObjectTypes::kStation || !productId) continue;
    const int place = sheet.RowCount();
    sheet.AddRow(stageId, *productId, false, true, 0, 1, TimeModifierOfProduct(place), UnlockTimeOfProduct(place));
  }
  return std::move(sheet).Text();
}

std::string LevelEditorRewardStageExportHandler::CompileToExport(const std::string& stageId,
                                                                 const LevelEditorLevelData& level) const {
  const std::string none;
  Sheet sheet(
      "stageID,productID,starNumber,unlockLevel,reward1,reward1Amount,reward1UnlockTime,"
      "reward2,reward2Amount,reward2UnlockTime,reward3,reward3Amount,reward3UnlockTime");
  for (const LevelEditorPlaceableData& object : level.objectsData) {
    const std::optional<std::string> productId = TextOf(object, Tags::kProductId);
    if (object.objectType != ObjectTypes::kStation || !productId) continue;
    const int last = static_cast<int>(ProcessorsOf(object).size());
    for (int star = 1; star < last; ++star) {
      sheet.AddRow(stageId, *productId, star, star * kLevelsBetweenStars, Reward::ProcessorAdd, 1, 0,
                   Reward::ValueBoost, 1, 0, none, 0, 0);
    }
    if (last == 0) continue;
    sheet.AddRow(stageId, *productId, last, last * kLevelsBetweenStars, Reward::SpeedBoost, 0.5, 0, none, 0, 0, none, 0,
                 0);
  }
  engine::Log::Info("Reward Data Count: " + std::to_string(sheet.RowCount()));
  return std::move(sheet).Text();
}

std::string LevelEditorUnlockStageExportHandler::CompileToExport(const std::string& stageId,
                                                                 const LevelEditorLevelData& level) const {
  Sheet sheet(
      "stage,order,name,defaultBuilt,stageID,globalUpgradeID,productID,affectsAllProducts,unlockValue,unlockCost");
  ForEachNumbered(level, [&](const LevelEditorPlaceableData& object, int number) {
    const int order = sheet.RowCount() + 1;  // A station's two unlocks share one.
    const auto add = [&](const std::string& upgradeId, double value, const std::string& productId = "") {
      sheet.AddRow(0, order, NameOfUnlock(stageId, upgradeId, number), false, stageId, upgradeId, productId, false,
                   value, 0);
    };
    if (object.objectType == ObjectTypes::kStaffSpawn && number > 1) add(Unlock::StaffAdd, 1);
    if (object.objectType == ObjectTypes::kStation) {
      const std::string productId = TextOf(object, Tags::kProductId).value_or("");
      add(Unlock::ProductSpeed, 0.5, productId);
      add(Unlock::ValueBoost, 1, productId);
    }
    if (object.objectType == ObjectTypes::kCounter && IsBuiltFromTheStart(object) == false) add(Unlock::CounterAdd, 1);
  });
  return std::move(sheet).Text();
}

bool LevelEditorDataExportManager::IsValidStageId(std::string_view stageId) {
  return engine::Files::IsPlainName(stageId) && stageId.find(',') == std::string_view::npos;
}

void LevelEditorDataExportManager::Export(const LevelEditorLevelData& level, const std::filesystem::path& folder,
                                          const std::string& stageId) {
  LevelEditorProductStageExportHandler().Export(level, folder, stageId);
  LevelEditorRewardStageExportHandler().Export(level, folder, stageId);
  LevelEditorUnlockStageExportHandler().Export(level, folder, stageId);
}

}  // namespace LevelEditor

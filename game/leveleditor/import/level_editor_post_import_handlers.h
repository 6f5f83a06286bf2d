// What is left to do once all objects of a level are made: each kind is handed to its manager of the stage.
#pragma once

#include <memory>
#include <vector>

#include "game/leveleditor/import/level_editor_import_helpers.h"

namespace LevelEditor {

class ILevelEditorHandlePostImport {
 public:
  virtual ~ILevelEditorHandlePostImport() = default;
  // Takes the helpers of its own kind.
  virtual void TryAdd(LevelEditorBaseImportHelper& helper) = 0;
  // A stage without the manager is left as it is.
  virtual void HandlePostLoad() = 0;
};

template <class Helper>
class LevelEditorBasePostImportHandler : public ILevelEditorHandlePostImport {
 public:
  void TryAdd(LevelEditorBaseImportHelper& helper) final {
    if (auto* own = dynamic_cast<Helper*>(&helper)) importHelpers.push_back(own);
  }

 protected:
  std::vector<Helper*> importHelpers;  // In the order of the level.
};

// Those that stand from the start open first.
class LevelEditorCounterPostImportHandler : public LevelEditorBasePostImportHandler<LevelEditorCounterImportHandler> {
  void HandlePostLoad() override;
};

// Joins each pair by one link.
class LevelEditorPortalPostImportHandler : public LevelEditorBasePostImportHandler<LevelEditorPortalImportHelper> {
  void HandlePostLoad() override;
};

// Customers need no handing over: their manager finds the entrances of its scene.
class LevelEditorSpawnerPostImportHandler : public LevelEditorBasePostImportHandler<LevelEditorSpawnerImportHandler> {
  void HandlePostLoad() override;
};

class LevelEditorStationPostImportHandler : public LevelEditorBasePostImportHandler<LevelEditorStationImportHelper> {
  void HandlePostLoad() override;
};

using PostImportHandlers = std::vector<std::unique_ptr<ILevelEditorHandlePostImport>>;
PostImportHandlers MakePostImportHandlers();

}  // namespace LevelEditor

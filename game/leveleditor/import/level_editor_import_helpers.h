// The import helpers, one for each type of object that can be drawn.
#pragma once

#include <vector>

#include "game/leveleditor/import/level_editor_base_import_helper.h"

namespace Gameplay {
class HiderObject;
class ItemSpawner;
class ItemStation;
}  // namespace Gameplay

namespace LevelEditor {

class LevelEditorCounterImportHandler : public LevelEditorBaseImportHelper {
 public:
  void Setup(engine::Vec3 position, const LevelEditorPlaceableData& record) override;
  void HandleMetaData(const LevelEditorPlaceableData& record) override;
  void CompileMarkers(LevelEditorPostImportMarkers& markers, float cellSize) const override;

  // None for a template that has no cover.
  Gameplay::HiderObject* GetCounter() const { return counter.Get(); }
  bool IsBuiltFromTheStart() const { return isBuiltFromTheStart; }

  static void Describe(engine::TypeOf<LevelEditorCounterImportHandler>& type);

 private:
  engine::Ref<Gameplay::HiderObject> counter;
  bool isBuiltFromTheStart = false;
};

class LevelEditorPortalImportHelper : public LevelEditorBaseImportHelper {
 public:
  void PostLoad(const LevelEditorPlaceableData& record, const MadeObjects& madeObjects) override;

  const std::string& ObjectId() const { return objectId; }
  const std::string& LinkedId() const { return linkedId; }
  // None while its partner wasn't made.
  engine::Object* LinkedObject() const { return linkedObject.Get(); }

  static void Describe(engine::TypeOf<LevelEditorPortalImportHelper>& type);

 private:
  std::string objectId;
  std::string linkedId;
  engine::Ref<engine::Object> linkedObject;
};

class LevelEditorSpawnerImportHandler : public LevelEditorBaseImportHelper {
 public:
  void Setup(engine::Vec3 position, const LevelEditorPlaceableData& record) override;
  void CompileMarkers(LevelEditorPostImportMarkers& markers, float cellSize) const override;

  // The type of spawn point.
  const std::string& SpawnerId() const { return spawnerId; }

  static void Describe(engine::TypeOf<LevelEditorSpawnerImportHandler>& type);

 private:
  std::string spawnerId;
};

// Lies on a place to work at.
class LevelEditorProcessorImportHelper : public LevelEditorBaseImportHelper {
 public:
  // It stays hidden until the product's level brings it.
  void CleanUp() override;
  void CompileMarkers(LevelEditorPostImportMarkers& markers, float cellSize) const override;

  static void Describe(engine::TypeOf<LevelEditorProcessorImportHelper>& type);
};

// Moves the station's spawners to where its places to work at were drawn.
class LevelEditorStationImportHelper : public LevelEditorBaseImportHelper {
 public:
  static constexpr std::string_view ProcessorHolderName = "AnimationHolder";

  void PostLoad(const LevelEditorPlaceableData& record, const MadeObjects& madeObjects) override;
  void CompileMarkers(LevelEditorPostImportMarkers& markers, float cellSize) const override;
  void CleanUp() override;

  // None for a template that isn't one.
  Gameplay::ItemStation* TryGetStation() const { return station.Get(); }

  static void Describe(engine::TypeOf<LevelEditorStationImportHelper>& type);

 private:
  using Spawners = std::vector<engine::Ref<Gameplay::ItemSpawner>>;
  Spawners PlaceProcessors(const std::vector<std::string>& processorIds, const MadeObjects& madeObjects);

  engine::Ref<Gameplay::ItemStation> station;
  engine::Ref<engine::Object> processorHolder;
  std::vector<engine::Ref<LevelEditorProcessorImportHelper>> additionalProcessorImporters;
};

}  // namespace LevelEditor

// The registry of all that was placed, by unique id and by cell.
#pragma once

#include <unordered_map>
#include <vector>

#include "game/leveleditor/placeables/level_editor_placeable.h"

namespace LevelEditor {

class LevelEditorPlaceableObjectManager : public engine::Component {
 public:
  using Cell = LevelEditorCoordinate;

  static LevelEditorPlaceableObjectManager& Instance();

  // None on a cell that is taken, and for a type without a template.
  LevelEditorPlaceable* CreateObjectAtCoordinate(std::string_view objectTypeId, Cell cell, float rotationInDegrees = 0,
                                                 engine::Object* parent = nullptr);

  // A record for each object. Those of a type that the editor doesn't know come last, as they were loaded.
  std::vector<LevelEditorPlaceableData> SaveObjects() const;
  void LoadObjects(const std::vector<LevelEditorPlaceableData>& records);
  void ClearObjects();

  LevelEditorPlaceable* GetObjectAtCoordinate(Cell cell) const;
  LevelEditorPlaceable* TryGetObject(std::string_view uniqueId) const;
  // These two in the order of the registry: a new object takes the place of the one that was removed last.
  std::vector<LevelEditorPlaceable*> GetAllObjectsWithObjectId(std::string_view objectTypeId) const;
  template <class Placeable>
  std::vector<Placeable*> GetAllObjectsOfType() const {
    std::vector<Placeable*> found;
    for (const auto& placed : placedObjects) {
      if (Placeable* wanted = dynamic_cast<Placeable*>(placed.object.Get())) found.push_back(wanted);
    }
    return found;
  }
  std::vector<Cell> UsedCoordinates() const;

  // For placeables, which tell where they are.
  void RegisterObject(const std::string& uniqueId, LevelEditorPlaceable& placeable);
  void RegisterObjectAtCoordinate(const std::string& uniqueId, Cell cell);
  void UnregisterObjectAtCoordinate(const std::string& uniqueId, Cell cell);
  void UnregisterObject(const std::string& uniqueId);

  static void Describe(engine::TypeOf<LevelEditorPlaceableObjectManager>& type);

 private:
  struct Placed {
    std::string uniqueId;
    engine::Ref<LevelEditorPlaceable> object;  // None in a place that is free.
  };
  LevelEditorPlaceable* MakeObject(std::string_view objectTypeId, engine::Object* parent) const;

  engine::Ref<engine::Object> rootParent;
  std::vector<Placed> placedObjects;
  std::vector<std::size_t> freePlaces;  // The latest last.
  std::unordered_map<std::string, std::size_t> placeOf;
  std::unordered_map<Cell, std::string> objectLookup;
  std::vector<LevelEditorPlaceableData> unknownRecords;
};

}  // namespace LevelEditor

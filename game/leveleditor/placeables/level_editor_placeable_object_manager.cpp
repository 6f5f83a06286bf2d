/*
 * Keeps placed objects in a list of places that are used again, with one map from unique id to
 * place and another from cell to unique id. Making one copies a template and calls Place or Load
 * on it; placeables report back through the Register and Unregister methods, which fill and empty
 * the maps. A lookup by cell goes through the id, so both maps have to agree. Records of unknown
 * types are carried unchanged from loading to saving.
 */
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/one_in_scene.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

LevelEditorPlaceableObjectManager& LevelEditorPlaceableObjectManager::Instance() {
  return OneInScene<LevelEditorPlaceableObjectManager>();
}

// Copies the object that owns the template and gives back the placeable on the copy, not yet
// placed or loaded. Without a parent the copy goes under rootParent.
LevelEditorPlaceable* LevelEditorPlaceableObjectManager::MakeObject(std::string_view objectTypeId,
                                                                    engine::Object* parent) const {
  const LevelEditorPlaceable* original = LevelEditorManager::Instance().TryGetTemplate(objectTypeId);
  return original ? &original->Owner().Copy(parent ? parent : rootParent.Get()).Require<LevelEditorPlaceable>()
                  : nullptr;
}

LevelEditorPlaceable* LevelEditorPlaceableObjectManager::CreateObjectAtCoordinate(std::string_view objectTypeId,
                                                                                  Cell cell, float rotationInDegrees,
                                                                                  engine::Object* parent) {
  // Unknown records count too, since SaveObjects writes them back: 3 objects and 2 unknown records
  // use up 5 of the limit.
  const bool isFull = placeOf.size() + unknownRecords.size() >= LevelEditorLevelData::kMostObjects;
  if (isFull || GetObjectAtCoordinate(cell)) return nullptr;
  LevelEditorPlaceable* made = MakeObject(objectTypeId, parent);
  if (!made) return nullptr;
  // The turn is set before Place, which so finds the object turned already. Kinds that can't be
  // turned start at 0, whatever was asked.
  made->Owner().SetEuler({0, made->CanBeTurned() ? rotationInDegrees : 0, 0});
  made->Place(cell);
  return made;
}

std::vector<LevelEditorPlaceableData> LevelEditorPlaceableObjectManager::SaveObjects() const {
  std::vector<LevelEditorPlaceableData> records;
  for (const Placed& placed : placedObjects) {
    if (placed.object) records.push_back(placed.object->ObjectData());
  }
  records.insert(records.end(), unknownRecords.begin(), unknownRecords.end());
  return records;
}

// Objects that refer to others find them once all are there.
void LevelEditorPlaceableObjectManager::LoadObjects(const std::vector<LevelEditorPlaceableData>& records) {
  // Nothing is cleared first, so the records add to what is there. The pairs point into the
  // caller's vector, which has to stay as it is until the last PostLoad.
  std::vector<std::pair<LevelEditorPlaceable*, const LevelEditorPlaceableData*>> loaded;
  for (const LevelEditorPlaceableData& record : records) {
    if (LevelEditorPlaceable* made = MakeObject(record.objectType, nullptr)) {
      made->Load(record);
      loaded.emplace_back(made, &record);
    } else {
      unknownRecords.push_back(record);
    }
  }
  for (const auto& [placeable, record] : loaded) placeable->PostLoad(*record);
}

// They last until the end of the frame, and are switched off so that the next level has nothing to do with them.
void LevelEditorPlaceableObjectManager::ClearObjects() {
  // Calling Delete here instead would let a portal or a station delete others with it and change
  // the registry during the loop.
  for (const Placed& placed : placedObjects) {
    if (!placed.object) continue;
    placed.object->Owner().SetActive(false);
    placed.object->Owner().Destroy();
  }
  placedObjects.clear();
  freePlaces.clear();
  placeOf.clear();
  objectLookup.clear();
  unknownRecords.clear();
  LevelEditorGridManager::Instance().ForgetExtent();
  LevelEditorValidationManager::Instance().FlagForRevalidate();
}

LevelEditorPlaceable* LevelEditorPlaceableObjectManager::GetObjectAtCoordinate(Cell cell) const {
  const auto id = objectLookup.find(cell);
  return id == objectLookup.end() ? nullptr : TryGetObject(id->second);
}

LevelEditorPlaceable* LevelEditorPlaceableObjectManager::TryGetObject(std::string_view uniqueId) const {
  const auto place = placeOf.find(std::string(uniqueId));
  return place == placeOf.end() ? nullptr : placedObjects[place->second].object.Get();
}

std::vector<LevelEditorPlaceable*> LevelEditorPlaceableObjectManager::GetAllObjectsWithObjectId(
    std::string_view objectTypeId) const {
  std::vector<LevelEditorPlaceable*> found;
  for (const Placed& placed : placedObjects) {
    if (placed.object && placed.object->ObjectTypeId() == objectTypeId) found.push_back(placed.object.Get());
  }
  return found;
}

std::vector<LevelEditorCoordinate> LevelEditorPlaceableObjectManager::UsedCoordinates() const {
  std::vector<Cell> cells;
  for (const auto& [cell, id] : objectLookup) cells.push_back(cell);
  return cells;
}

// An id that is known already keeps its first object. When no place is free, a new one is added
// and put on the stack, so that both cases take theirs from its end. With places 0 and 2 freed in
// that order, the next object gets 2 and the one after it 0.
void LevelEditorPlaceableObjectManager::RegisterObject(const std::string& uniqueId, LevelEditorPlaceable& placeable) {
  if (placeOf.contains(uniqueId)) return;
  if (freePlaces.empty()) {
    freePlaces.push_back(placedObjects.size());
    placedObjects.emplace_back();
  }
  placeOf[uniqueId] = freePlaces.back();
  placedObjects[freePlaces.back()] = {uniqueId, placeable};
  freePlaces.pop_back();
}

void LevelEditorPlaceableObjectManager::UnregisterObject(const std::string& uniqueId) {
  const auto place = placeOf.find(uniqueId);
  if (place == placeOf.end()) return;
  // The place is emptied and not erased, because placeOf holds indices and erasing would shift
  // those behind it.
  placedObjects[place->second] = {};
  freePlaces.push_back(place->second);
  placeOf.erase(place);
}

void LevelEditorPlaceableObjectManager::RegisterObjectAtCoordinate(const std::string& uniqueId, Cell cell) {
  // The last to register on a cell owns it; an earlier id is overwritten.
  objectLookup[cell] = uniqueId;
  LevelEditorGridManager::Instance().ForgetExtent();
}

void LevelEditorPlaceableObjectManager::UnregisterObjectAtCoordinate(const std::string& uniqueId, Cell cell) {
  const auto entry = objectLookup.find(cell);
  // If A leaves a cell on which B has registered since, the ids differ and B's entry stays.
  if (entry != objectLookup.end() && entry->second == uniqueId) objectLookup.erase(entry);
  LevelEditorGridManager::Instance().ForgetExtent();
}

void LevelEditorPlaceableObjectManager::Describe(engine::TypeOf<LevelEditorPlaceableObjectManager>& type) {
  type.Base<engine::Component>().Field("rootParent", &LevelEditorPlaceableObjectManager::rootParent);
}
static const engine::Registered<LevelEditorPlaceableObjectManager> registered;

}  // namespace LevelEditor

/*
 * Fits made objects to their records, with a helper on each object. Setup places the object and
 * reads its record, PostLoad looks up other made objects by id, CompileMarkers tells where people
 * stand, and CleanUp takes the helper off again. The station's helper does the most: it brings the
 * template's spawners to the drawn places to work at and hands them to its ItemStation. Whatever a
 * helper has gathered must be read before its CleanUp.
 */
#include "game/leveleditor/import/level_editor_import_helpers.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/floor/stations/item_station.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/leveleditor/export/row_rules.h"

namespace LevelEditor {

using engine::Object;
using engine::TypeOf;
using Gameplay::ItemSpawner;
using Gameplay::ItemStation;
using Marker = LevelEditorPostImportMarkerType;

// Counters.

void LevelEditorCounterImportHandler::Setup(engine::Vec3 position, const LevelEditorPlaceableData& record) {
  LevelEditorBaseImportHelper::Setup(position, record);
  // The call above has already run HandleMetaData, so that method can't rely on counter.
  counter = Owner().Get<Gameplay::HiderObject>();
}

void LevelEditorCounterImportHandler::HandleMetaData(const LevelEditorPlaceableData& record) {
  // A record that doesn't say so counts as not built from the start.
  isBuiltFromTheStart = LevelEditor::IsBuiltFromTheStart(record).value_or(false);
}

void LevelEditorCounterImportHandler::CompileMarkers(LevelEditorPostImportMarkers& markers, float cellSize) const {
  // Customers stand in front and staff behind, each one cell from the counter's middle.
  markers.push_back({Marker::Customer, Owner().Position() + Facing() * cellSize, cellSize});
  markers.push_back({Marker::Staff, Owner().Position() - Facing() * cellSize, cellSize});
}

// Portals.

void LevelEditorPortalImportHelper::PostLoad(const LevelEditorPlaceableData& record, const MadeObjects& madeObjects) {
  objectId = record.uniqueId;
  linkedId = TextOf(record, Tags::kTarget).value_or("");
  if (linkedId.empty()) return;
  // linkedId is kept even if the partner wasn't made. The empty linkedObject is what tells later
  // that there is nothing to join.
  if (const auto partner = madeObjects.find(linkedId); partner != madeObjects.end()) linkedObject = partner->second;
}

// Spawn points.

void LevelEditorSpawnerImportHandler::Setup(engine::Vec3 position, const LevelEditorPlaceableData& record) {
  LevelEditorBaseImportHelper::Setup(position, record);
  spawnerId = record.objectType;
}

void LevelEditorSpawnerImportHandler::CompileMarkers(LevelEditorPostImportMarkers& markers, float cellSize) const {
  // Other types of spawn point leave no marker.
  if (spawnerId == ObjectTypes::kStaffSpawn) markers.push_back({Marker::Staff, Owner().Position(), cellSize});
  if (spawnerId == ObjectTypes::kCustomerSpawn) markers.push_back({Marker::Customer, Owner().Position(), cellSize});
}

// Stations.

void LevelEditorProcessorImportHelper::CleanUp() {
  Owner().SetActive(false);
  LevelEditorBaseImportHelper::CleanUp();
}

void LevelEditorProcessorImportHelper::CompileMarkers(LevelEditorPostImportMarkers& markers, float cellSize) const {
  markers.push_back({Marker::Staff, Owner().Position() + Facing() * cellSize, cellSize});
}

void LevelEditorStationImportHelper::PostLoad(const LevelEditorPlaceableData& record, const MadeObjects& madeObjects) {
  station = Owner().Get<ItemStation>();
  Object* holder = Owner().FindBelow(ProcessorHolderName);
  // In a template without the holder, the station's own children serve as the slots.
  processorHolder = holder ? *holder : Owner();

  // Comes before the check for a station, so that the places are put right even on a template that
  // has none.
  Spawners spawners = PlaceProcessors(ProcessorsOf(record), madeObjects);
  if (!station) return;
  const auto stations = Zorv::Lifecycle::SceneHelper::GetComponentsInScene<ItemStation>();
  // The station's number is its index among those of the scene. If it weren't listed, it would get
  // the length of the list.
  station->Arrange(static_cast<int>(std::ranges::find(stations, station.Get()) - stations.begin()),
                   std::move(spawners));
}

static void Remove(Object& object) {
  // Switched off first, so that it is out of play however soon Destroy takes effect.
  object.SetActive(false);
  object.Destroy();
}

// The template has a spawner for each of the first few. Whatever was made for one beyond them serves as it is.
LevelEditorStationImportHelper::Spawners LevelEditorStationImportHelper::PlaceProcessors(
    const std::vector<std::string>& processorIds, const MadeObjects& madeObjects) {
  Spawners spawners;
  // A copy from before the loop, since places that are moved below the holder must not count as
  // slots.
  const std::vector<Object*> slots = processorHolder->Children();
  for (std::size_t i = 0; i < processorIds.size(); ++i) {
    const auto drawn = madeObjects.find(processorIds[i]);
    // The slot of a missing id isn't passed on to the next one. With three slots and the ids P1,
    // GONE and P2, P1 takes slot 0 and P2 slot 2, while slot 1 is removed as a spare at the end.
    if (drawn == madeObjects.end()) continue;
    Object& place = *drawn->second;
    auto* spawner = i < slots.size() ? slots[i]->Get<ItemSpawner>() : nullptr;
    if (!spawner) {
      place.SetParent(processorHolder.Get());
      // A place without a spawner still moves below the holder, but adds nothing to the list.
      if (auto* own = place.GetBelow<ItemSpawner>(engine::Include::Inactive)) spawners.emplace_back(own);
      continue;
    }
    slots[i]->SetPosition(place.Position());
    slots[i]->SetRotation(place.Rotation());
    // The drawn place is removed below, so the slot gets a helper of its own. The station keeps it
    // and passes CompileMarkers and CleanUp on to it.
    additionalProcessorImporters.emplace_back(slots[i]->Add<LevelEditorProcessorImportHelper>());
    spawners.emplace_back(spawner);
    Remove(place);
  }
  // When no spawner was placed, the template keeps all of its own.
  if (spawners.empty()) return spawners;
  for (Object* slot : slots) {
    auto* spare = slot->Get<ItemSpawner>();
    // Children of the holder that aren't spawners stay.
    if (spare && std::ranges::find(spawners, spare) == spawners.end()) Remove(*slot);
  }
  return spawners;
}

void LevelEditorStationImportHelper::CompileMarkers(LevelEditorPostImportMarkers& markers, float cellSize) const {
  for (const auto& processor : additionalProcessorImporters) processor->CompileMarkers(markers, cellSize);
}

void LevelEditorStationImportHelper::CleanUp() {
  // This also switches the slots off, as the processor's CleanUp does.
  for (const auto& processor : additionalProcessorImporters) processor->CleanUp();
  LevelEditorBaseImportHelper::CleanUp();
}

void LevelEditorCounterImportHandler::Describe(TypeOf<LevelEditorCounterImportHandler>& type) {
  type.Base<LevelEditorBaseImportHelper>();
}
void LevelEditorPortalImportHelper::Describe(TypeOf<LevelEditorPortalImportHelper>& type) {
  type.Base<LevelEditorBaseImportHelper>();
}
void LevelEditorSpawnerImportHandler::Describe(TypeOf<LevelEditorSpawnerImportHandler>& type) {
  type.Base<LevelEditorBaseImportHelper>();
}
void LevelEditorProcessorImportHelper::Describe(TypeOf<LevelEditorProcessorImportHelper>& type) {
  type.Base<LevelEditorBaseImportHelper>();
}
void LevelEditorStationImportHelper::Describe(TypeOf<LevelEditorStationImportHelper>& type) {
  type.Base<LevelEditorBaseImportHelper>();
}
static const engine::Registered<LevelEditorCounterImportHandler> registeredCounter;
static const engine::Registered<LevelEditorPortalImportHelper> registeredPortal;
static const engine::Registered<LevelEditorSpawnerImportHandler> registeredSpawner;
static const engine::Registered<LevelEditorProcessorImportHelper> registeredProcessor;
static const engine::Registered<LevelEditorStationImportHelper> registeredStation;

}  // namespace LevelEditor

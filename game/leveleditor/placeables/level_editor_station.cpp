/*
 * Runs a station as one group: a sign with a product, and a list of ids that names its places to
 * work at. New places are tried at fixed offsets from the sign, a drag moves them as far as the
 * sign, and deletion runs both ways between the sign and the last place. The list may name ids
 * without an object, so decisions about how many there are go through Processors().
 */
#include "game/leveleditor/placeables/level_editor_station.h"

#include <algorithm>
#include <array>

#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/manager/level_editor_processor_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/placeables/level_editor_processor.h"
#include "game/leveleditor/placeables/product_model.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

using Cell = LevelEditorCoordinate;

namespace {
// Where a place to work at goes, seen from the sign: before it, where both are seen, and else behind it.
constexpr std::array<Cell, 8> kPlaces{{{-1, -2}, {1, -2}, {3, -2}, {-3, -2}, {-1, 2}, {1, 2}, {3, 2}, {-3, 2}}};

LevelEditorPlaceableObjectManager& Registry() { return LevelEditorPlaceableObjectManager::Instance(); }
std::vector<LevelEditorStation*> Stations() { return Registry().GetAllObjectsOfType<LevelEditorStation>(); }

// With product01 in use this gives product02. When all are taken it falls back on the default, and
// then IsComplete is false for the stations that share it.
std::string FirstFreeProduct() {
  const LevelEditorProcessorManager& products = LevelEditorProcessorManager::Instance();
  const std::vector<LevelEditorStation*> stations = Stations();
  for (const std::string& id : products.ItemIds()) {
    if (std::ranges::find(stations, id, &LevelEditorStation::ProductId) == stations.end()) return id;
  }
  return products.DefaultId();
}
}  // namespace

int LevelEditorStation::ObjectIndex() const {
  const auto stations = Stations();
  return static_cast<int>(std::ranges::find(stations, this) - stations.begin());
}

LevelEditorPlaceableData LevelEditorStation::ObjectData() const {
  LevelEditorPlaceableData record = LevelEditorPlaceable::ObjectData();
  record.metaData.emplace_back(Tags::kProductId, productId);
  record.metaData.emplace_back(Tags::kProcessors, engine::Join(processorIds, ","));
  return record;
}

void LevelEditorStation::Place(Cell cell) {
  LevelEditorPlaceable::Place(cell);
  // The sign has its cell by now, which AddProcessor needs, as it counts from Coordinate().
  SetProduct(FirstFreeProduct());
  while (AddProcessor()) {
  }
}

bool LevelEditorStation::IsComplete() const {
  // The count includes this station, so 1 means that no other has the same product.
  return LevelEditorProcessorManager::Instance().TryGetItemSprite(productId) &&
         std::ranges::count(Stations(), productId, &LevelEditorStation::ProductId) == 1;
}

void LevelEditorStation::PostLoad(const LevelEditorPlaceableData& record) {
  if (const LevelEditorMetaData* processors = record.GetHasMetaData(Tags::kProcessors)) {
    // The ids come before SetProduct, which shows the product on the places it finds through them.
    // Empty pieces are dropped, so A,,B gives two ids.
    processorIds = engine::Split(processors->serializedValue, ',', engine::EmptyPieces::Drop);
  }
  const LevelEditorMetaData* product = record.GetHasMetaData(Tags::kProductId);
  SetProduct(product ? product->serializedValue : "");
}

std::vector<LevelEditorProcessor*> LevelEditorStation::Processors() const {
  std::vector<LevelEditorProcessor*> processors;
  for (const std::string& id : processorIds) {
    if (auto* processor = dynamic_cast<LevelEditorProcessor*>(Registry().TryGetObject(id))) {
      processors.push_back(processor);
    }
  }
  return processors;
}

void LevelEditorStation::SetProduct(std::string id) {
  // The id came by value, so this moves from a copy when AddProcessor passes productId itself.
  productId = std::move(id);
  ShowModel(*signHolder, LevelEditorProcessorManager::Instance().TryGetSignTemplate(productId));
  for (LevelEditorProcessor* processor : Processors()) processor->ShowProduct(productId);
  LevelEditorValidationManager::Instance().FlagForRevalidate();
}

// It is made on the first cell that holds no object, and carried on from there until it stands well.
bool LevelEditorStation::AddProcessor() {
  if (std::ssize(Processors()) >= kMostProcessors) return false;
  const LevelEditorGridManager& grid = LevelEditorGridManager::Instance();
  LevelEditorPlaceable* processor = nullptr;
  for (const Cell place : kPlaces) {
    const Cell cell = Coordinate() + place;
    if (!grid.Contains(cell) || Registry().GetObjectAtCoordinate(cell)) continue;
    // One object is made and carried from cell to cell. For a sign at (10, 10) the first try is
    // (9, 8), then (11, 8).
    if (!processor) {
      processor = Registry().CreateObjectAtCoordinate(ObjectTypes::kProcessor, cell);
      if (!processor) return false;
      processor->BeginDrag();
    }
    processor->Drag(cell);
    if (!processor->IsValid()) continue;
    processor->EndDrag(cell);
    processorIds.push_back(processor->UniqueId());
    // Sets the same product again to show it on the new place and to ask for validation.
    SetProduct(productId);
    return true;
  }
  // It isn't listed yet, so it finds no station and ForgetProcessor isn't called, which would
  // delete a station that has no other places.
  if (processor) processor->Delete();
  return false;
}

void LevelEditorStation::RemoveProcessor() {
  const std::vector<LevelEditorProcessor*> processors = Processors();
  // Deleting the last one would take the station with it.
  if (processors.size() > 1) processors.back()->Delete();
}

void LevelEditorStation::ForgetProcessor(const std::string& uniqueIdOfProcessor) {
  std::erase(processorIds, uniqueIdOfProcessor);
  if (Processors().empty()) Delete();
}

void LevelEditorStation::BeginDrag() {
  LevelEditorPlaceable::BeginDrag();
  for (LevelEditorProcessor* processor : Processors()) processor->BeginDrag();
}

void LevelEditorStation::Drag(Cell cell) {
  // Coordinate() stays as it is during a drag, so the offset is counted from the start and doesn't
  // add up. With the sign carried from (10, 10) to (12, 13), a place at (11, 8) is shown at (13,
  // 11).
  for (LevelEditorProcessor* processor : Processors()) processor->Drag(processor->Coordinate() + (cell - Coordinate()));
  LevelEditorPlaceable::Drag(cell);
}

void LevelEditorStation::EndDrag(Cell cell) {
  // The places go first: once the base has ended the drag, Coordinate() is the new cell and the
  // offset would be zero.
  for (LevelEditorProcessor* processor : Processors()) {
    processor->EndDrag(processor->Coordinate() + (cell - Coordinate()));
  }
  LevelEditorPlaceable::EndDrag(cell);
}

void LevelEditorStation::Delete() {
  const std::vector<LevelEditorProcessor*> processors = Processors();
  // Emptied before the places are deleted, so that their Station() no longer finds this one and
  // none calls back into ForgetProcessor.
  processorIds.clear();
  LevelEditorPlaceable::Delete();
  for (LevelEditorProcessor* processor : processors) processor->Delete();
}

// The pointer keeps the sign on the grid, but not what it brings along.
bool LevelEditorStation::IsValid() const {
  const auto isValid = [&grid = LevelEditorGridManager::Instance()](const LevelEditorProcessor* processor) {
    const engine::Vec3 place = processor->Owner().Position();
    // For a place carried beyond the grid, snapping gives another position than the one shown.
    return Approximately(place, grid.SnapPositionToCoordinate(place)) && processor->IsValid();
  };
  return LevelEditorPlaceable::IsValid() && std::ranges::all_of(Processors(), isValid);
}

void LevelEditorStation::Describe(engine::TypeOf<LevelEditorStation>& type) {
  type.Base<LevelEditorPlaceable>().Field("signHolder", &LevelEditorStation::signHolder);
}
static const engine::Registered<LevelEditorStation> registered;

}  // namespace LevelEditor

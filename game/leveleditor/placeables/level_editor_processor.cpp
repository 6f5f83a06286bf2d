/*
 * Lets a place to work at find its station, take its number from it and tell it when it is
 * deleted. The processor stores no station: the station's list of ids is what ties them, and it is
 * searched anew for each question.
 */
#include "game/leveleditor/placeables/level_editor_processor.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/manager/level_editor_processor_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/placeables/level_editor_station.h"
#include "game/leveleditor/placeables/product_model.h"

namespace LevelEditor {

LevelEditorStation* LevelEditorProcessor::Station() const {
  for (LevelEditorStation* station :
       LevelEditorPlaceableObjectManager::Instance().GetAllObjectsOfType<LevelEditorStation>()) {
    if (std::ranges::find(station->ProcessorIds(), UniqueId()) != station->ProcessorIds().end()) return station;
  }
  return nullptr;
}

int LevelEditorProcessor::ObjectIndex() const {
  const LevelEditorStation* station = Station();
  if (!station) return 0;
  // Counts listed ids, also those without an object: in GONE1,HERE,GONE2 the one called HERE is 1.
  return static_cast<int>(std::ranges::find(station->ProcessorIds(), UniqueId()) - station->ProcessorIds().begin());
}

void LevelEditorProcessor::Delete() {
  LevelEditorStation* station = Station();
  LevelEditorPlaceable::Delete();
  // A station that is being deleted has emptied its list before, so its processors find none and
  // don't call it back.
  if (station) station->ForgetProcessor(UniqueId());
}

void LevelEditorProcessor::ShowProduct(std::string_view productId) {
  ShowModel(*modelHolder, LevelEditorProcessorManager::Instance().TryGetProcessorSpawnerTemplate(productId));
}

void LevelEditorProcessor::Describe(engine::TypeOf<LevelEditorProcessor>& type) {
  type.Base<LevelEditorPlaceable>().Field("modelHolder", &LevelEditorProcessor::modelHolder);
}
static const engine::Registered<LevelEditorProcessor> registered;

}  // namespace LevelEditor

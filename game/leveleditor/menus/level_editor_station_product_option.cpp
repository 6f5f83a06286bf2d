/*
 * Ties one option to a product id, fills in its name and icon from the processor manager, and
 * hands the id to the given action when selected.
 */
#include "game/leveleditor/menus/level_editor_station_product_option.h"

#include "engine/types/describe.h"
#include "game/leveleditor/manager/level_editor_processor_manager.h"

namespace LevelEditor {

void LevelEditorStationProductOption::Setup(std::string id, SelectAction action) {
  productId = std::move(id);
  onSelect = std::move(action);
  const LevelEditorProcessorManager& products = LevelEditorProcessorManager::Instance();
  std::string name;
  // An id without a name raises neither event, so the template's name and icon stay. The id and
  // action are already stored, so the option can still be marked and selected.
  if (!products.TryGetItemName(productId, name)) return;
  onSetDisplayName.Raise(name);
  onSetDisplayIcon.Raise(products.TryGetItemSprite(productId));
}

void LevelEditorStationProductOption::Describe(engine::TypeOf<LevelEditorStationProductOption>& type) {
  type.Base<engine::Component>()
      .Field("onSetCurrentlySelected", &LevelEditorStationProductOption::onSetCurrentlySelected)
      .Field("onSetDisplayIcon", &LevelEditorStationProductOption::onSetDisplayIcon)
      .Field("onSetDisplayName", &LevelEditorStationProductOption::onSetDisplayName)
      .Operation("Select", &LevelEditorStationProductOption::Select);
}
static const engine::Registered<LevelEditorStationProductOption> registered;

}  // namespace LevelEditor

/*
 * Adds to a placeable a number among the counters and a flag for being built from the start. The
 * flag travels in the record's metadata: ObjectData writes it and Load reads it back, each after
 * the base has done its part.
 */
#include "game/leveleditor/placeables/level_editor_counter.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

int LevelEditorCounter::ObjectIndex() const {
  const auto counters = LevelEditorPlaceableObjectManager::Instance().GetAllObjectsOfType<LevelEditorCounter>();
  // The position counts from 0. A counter that isn't in the list gets the list's length.
  return static_cast<int>(std::ranges::find(counters, this) - counters.begin());
}

LevelEditorPlaceableData LevelEditorCounter::ObjectData() const {
  LevelEditorPlaceableData record = LevelEditorPlaceable::ObjectData();
  record.metaData.emplace_back(Tags::kDefaultBuilt, defaultBuilt);
  return record;
}

void LevelEditorCounter::Load(const LevelEditorPlaceableData& record) {
  LevelEditorPlaceable::Load(record);
  const LevelEditorMetaData* isBuilt = record.GetHasMetaData(Tags::kDefaultBuilt);
  // A record without the tag keeps the present value; a tag whose value can't be read as a bool
  // counts as false.
  SetDefaultBuilt(isBuilt ? isBuilt->TryGetBoolValue().value_or(false) : defaultBuilt);
}

// It keeps this number, whichever counters are deleted later.
void LevelEditorCounter::Initialise() {
  // By now Register has run, so the counter can find itself among the registered ones.
  LevelEditorPlaceable::Initialise();
  onSetIndex.Raise("#" + std::to_string(ObjectIndex()));
}

void LevelEditorCounter::SetDefaultBuilt(bool value) {
  defaultBuilt = value;
  // The flag is set before revalidation is asked for, so that checks see the new value.
  LevelEditorValidationManager::Instance().FlagForRevalidate();
  onSetDefaultBuilt.Raise(value);
}

void LevelEditorCounter::Describe(engine::TypeOf<LevelEditorCounter>& type) {
  type.Base<LevelEditorPlaceable>()
      .Field("onSetDefaultBuilt", &LevelEditorCounter::onSetDefaultBuilt)
      .Field("onSetIndex", &LevelEditorCounter::onSetIndex)
      .Field("defaultBuilt", &LevelEditorCounter::defaultBuilt);
}
static const engine::Registered<LevelEditorCounter> registered;

}  // namespace LevelEditor

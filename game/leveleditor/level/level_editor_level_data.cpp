/*
 * Turns a level into the text of its file and back. ToText and FromText hand the whole structure
 * to the serializer, and the Describe methods give it the name and member of each field, nested
 * types included. Those names are the keys in saved files, so a renamed one no longer matches
 * files already written.
 */
#include "game/leveleditor/level/level_editor_level_data.h"

#include <algorithm>

#include "game/save/serialization/serializer.h"

namespace LevelEditor {

using engine::TypeOf;
using Zorv::Serialization::Serializer;

const LevelEditorMetaData* LevelEditorPlaceableData::GetHasMetaData(std::string_view tag) const {
  const auto entry = std::ranges::find(metaData, tag, &LevelEditorMetaData::tag);
  // The pointer leads into metaData, so it holds only as long as that list lives and isn't
  // changed.
  return entry == metaData.end() ? nullptr : &*entry;
}

std::string LevelEditorLevelData::ToText() const { return Serializer::Serialize(*this); }

LevelEditorLevelData LevelEditorLevelData::FromText(std::string_view text) {
  return Serializer::Deserialize<LevelEditorLevelData>(text);
}

void LevelEditorCoordinate::Describe(TypeOf<LevelEditorCoordinate>& type) {
  type.Field("x", &LevelEditorCoordinate::x).Field("y", &LevelEditorCoordinate::y);
}

void LevelEditorMetaData::Describe(TypeOf<LevelEditorMetaData>& type) {
  type.Field("tag", &LevelEditorMetaData::tag).Field("serializedValue", &LevelEditorMetaData::serializedValue);
}

void LevelEditorPlaceableData::Describe(TypeOf<LevelEditorPlaceableData>& type) {
  // The text lists the fields in this order, and a save test matches the order as well as the
  // names.
  type.Field("objectType", &LevelEditorPlaceableData::objectType)
      .Field("coordinate", &LevelEditorPlaceableData::coordinate)
      .Field("uniqueId", &LevelEditorPlaceableData::uniqueId)
      .Field("yRotation", &LevelEditorPlaceableData::yRotation)
      .Field("metaData", &LevelEditorPlaceableData::metaData);
}

void LevelEditorLevelData::Describe(TypeOf<LevelEditorLevelData>& type) {
  type.Field("objectsData", &LevelEditorLevelData::objectsData)
      .Field("wallsData", &LevelEditorLevelData::wallsData)
      .Field("minBound", &LevelEditorLevelData::minBound)
      .Field("maxBound", &LevelEditorLevelData::maxBound)
      .Field("gridSize", &LevelEditorLevelData::gridSize)
      .Field("levelValidated", &LevelEditorLevelData::levelValidated);
}

}  // namespace LevelEditor

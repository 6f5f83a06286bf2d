// What a level file holds: a stage's layout as it was drawn in the level editor.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/values.h"
#include "game/leveleditor/grid/level_editor_coordinate.h"

namespace LevelEditor {

// One tagged value of a placed object, as text.
struct LevelEditorMetaData {
  std::string tag;
  std::string serializedValue;

  LevelEditorMetaData() = default;
  LevelEditorMetaData(std::string tag, std::string value) : tag(std::move(tag)), serializedValue(std::move(value)) {}
  LevelEditorMetaData(std::string tag, const char* value) : LevelEditorMetaData(std::move(tag), std::string(value)) {}
  // A number or a truth value, alike in every culture.
  template <class Value>
  LevelEditorMetaData(std::string tag, Value value) : LevelEditorMetaData(std::move(tag), engine::ToText(value)) {}

  std::optional<bool> TryGetBoolValue() const { return engine::ParseBool(serializedValue); }
  std::optional<int> TryGetIntValue() const { return engine::ParseInt(serializedValue); }
  std::optional<float> TryGetFloatValue() const { return engine::ParseFloat(serializedValue); }
  std::optional<double> TryGetDoubleValue() const { return engine::ParseDouble(serializedValue); }

  bool operator==(const LevelEditorMetaData&) const = default;
  static void Describe(engine::TypeOf<LevelEditorMetaData>& type);
};

// The types of placed objects, and the tags that they write. Readers pass over any other type.
namespace ObjectTypes {
inline constexpr std::string_view kCounter = "Counter";      // kDefaultBuilt
inline constexpr std::string_view kPortal = "Portal";        // kTarget
inline constexpr std::string_view kStation = "Station";      // kProductId, kProcessors
inline constexpr std::string_view kProcessor = "Processor";  // A place to work at, of the station that names it.
inline constexpr std::string_view kStaffSpawn = "StaffSpawn";
inline constexpr std::string_view kCustomerSpawn = "CustomerSpawn";
inline constexpr std::string_view kIapStaffSpawn = "IAPStaffSpawn";  // For staff bought in the store.
}  // namespace ObjectTypes

namespace Tags {
inline constexpr const char* kDefaultBuilt = "defaultBuilt";  // Whether the counter stands from the beginning.
inline constexpr const char* kTarget = "target";              // The unique id of the other portal.
inline constexpr const char* kProductId = "productId";
inline constexpr const char* kProcessors = "processors";  // Unique ids with commas between them.
}  // namespace Tags

// One placed object.
struct LevelEditorPlaceableData {
  std::string objectType;
  LevelEditorCoordinate coordinate;
  std::string uniqueId;
  float yRotation = 0;  // In degrees.
  std::vector<LevelEditorMetaData> metaData;

  engine::Vec3 EulerAngles() const { return {0, yRotation, 0}; }
  // The first entry with that tag, or none.
  const LevelEditorMetaData* GetHasMetaData(std::string_view tag) const;

  bool operator==(const LevelEditorPlaceableData&) const = default;
  static void Describe(engine::TypeOf<LevelEditorPlaceableData>& type);
};

struct LevelEditorLevelData {
  // Twenty times what a large stage has, and no wait yet.
  static constexpr std::size_t kMostObjects = 1000;

  std::vector<LevelEditorPlaceableData> objectsData;
  std::vector<LevelEditorCoordinate> wallsData;
  engine::Vec3 minBound;  // The extent in world units, counted from the corner of cell (0, 0).
  engine::Vec3 maxBound;
  float gridSize = 0;           // The edge of a cell. A file without it reads as 0.
  bool levelValidated = false;  // Whether the layout was valid when it was saved.

  engine::Vec3 Centre() const { return minBound + (maxBound - minBound) * 0.5f; }
  engine::Vec3 LevelSize() const { return maxBound - minBound; }

  // The text of a level file. Reading one with a flaw is an error; a missing list is empty.
  std::string ToText() const;
  static LevelEditorLevelData FromText(std::string_view text);

  bool operator==(const LevelEditorLevelData&) const = default;
  static void Describe(engine::TypeOf<LevelEditorLevelData>& type);
};

}  // namespace LevelEditor

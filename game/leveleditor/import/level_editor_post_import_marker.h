// Marks on an imported floor: where walls stand, and where people will.
#pragma once

#include <vector>

#include "engine/math/vector.h"
#include "engine/types/type_of.h"

namespace LevelEditor {

enum class LevelEditorPostImportMarkerType { Wall, Staff, Customer };

struct LevelEditorPostImportMarker {
  LevelEditorPostImportMarkerType markerType{};
  engine::Vec3 position;
  float size = 1;

  bool operator==(const LevelEditorPostImportMarker&) const = default;
  static void Describe(engine::TypeOf<LevelEditorPostImportMarker>& type);
};

using LevelEditorPostImportMarkers = std::vector<LevelEditorPostImportMarker>;

}  // namespace LevelEditor

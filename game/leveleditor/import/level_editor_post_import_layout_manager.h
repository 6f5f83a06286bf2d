// Shows on an imported floor where walls stand and where people will, to whoever lays out stages.
#pragma once

#include "engine/math/color.h"
#include "engine/scene/object.h"
#include "game/leveleditor/import/level_editor_post_import_marker.h"

namespace LevelEditor {

// The solid ones, and their outlines.
enum class LevelEditorPostImportMarkerShape { Cube, WireCube, Sphere, WireSphere };

struct LevelEditorPostImportMarkerFormat {
  LevelEditorPostImportMarkerType markerType{};
  LevelEditorPostImportMarkerShape markerShape{};
  engine::Color markerColour;

  // A new object below the parent.
  void Draw(const LevelEditorPostImportMarker& marker, engine::Object& parent) const;

  static void Describe(engine::TypeOf<LevelEditorPostImportMarkerFormat>& type);
};

class LevelEditorPostImportLayoutManager : public engine::Component {
 public:
  // The active scene's; one is made when that has none.
  static LevelEditorPostImportLayoutManager& Instance();

  void Setup(LevelEditorPostImportMarkers markers);
  const LevelEditorPostImportMarkers& Markers() const { return postImportMarkers; }
  // They show while both this and `displayLayoutMarkers` are on.
  void Show(bool isShown);

  static void Describe(engine::TypeOf<LevelEditorPostImportLayoutManager>& type);

 private:
  void DrawMarkers();

  LevelEditorPostImportMarkers postImportMarkers;
  bool displayLayoutMarkers = true;
  std::vector<LevelEditorPostImportMarkerFormat> formats = {
      {LevelEditorPostImportMarkerType::Wall, LevelEditorPostImportMarkerShape::WireCube, {0.5f, 0.5f, 0.5f, 1}},
      {LevelEditorPostImportMarkerType::Staff, LevelEditorPostImportMarkerShape::WireSphere, {0, 1, 0, 1}},
      {LevelEditorPostImportMarkerType::Customer, LevelEditorPostImportMarkerShape::WireSphere, {0, 0, 1, 1}},
  };
  engine::Ref<engine::Object> drawing;
};

}  // namespace LevelEditor

// One of two portals between which staff and customers walk as if they stood side by side.
#pragma once

#include "game/leveleditor/placeables/i_level_editor_linkable.h"
#include "game/leveleditor/placeables/level_editor_placeable.h"

namespace LevelEditor {

class LevelEditorLinkPreview;

class LevelEditorPortal : public LevelEditorPlaceable, public ILevelEditorLinkable {
 public:
  std::string_view ObjectTypeId() const override { return ObjectTypes::kPortal; }
  int ObjectIndex() const override { return 0; }
  bool IsComplete() const override { return Target() != nullptr; }
  LevelEditorPlaceableData ObjectData() const override;

  // The first of a pair that is placed by hand asks for its partner at once.
  void Place(LevelEditorCoordinate cell) override;
  void PostLoad(const LevelEditorPlaceableData& record) override;
  void Move(LevelEditorCoordinate cell) override;
  void Drag(LevelEditorCoordinate cell) override;
  // Its partner goes with it.
  void Delete() override;

  const std::string& UniqueId() const override { return LevelEditorPlaceable::UniqueId(); }
  void Link(const std::string& uniqueIdOfOther) override;

  static void Describe(engine::TypeOf<LevelEditorPortal>& type);

 private:
  LevelEditorPortal* Target() const;
  void SetCellsLinked(bool areLinked);
  void ShowLink();

  engine::Ref<LevelEditorLinkPreview> linkPreview;
  std::string targetPortal;  // The other's unique id; empty while there is none.
};

}  // namespace LevelEditor

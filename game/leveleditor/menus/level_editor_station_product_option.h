// One product that a station can be given.
#pragma once

#include <memory>
#include <string>

#include "engine/draw/sprite.h"
#include "engine/scene/scene_event.h"

namespace LevelEditor {

class LevelEditorStationProductOption : public engine::Component {
 public:
  using SelectAction = engine::Action<std::string>;

  void Setup(std::string id, SelectAction action);
  // The panel gives the same id to each of its options, so marking the new choice also unmarks the
  // old one.
  void SetSelectedId(const std::string& id) { SetSelected(id == productId); }
  void SetSelected(bool isSelected) { onSetCurrentlySelected.Raise(isSelected); }
  // Setup must come first, since it supplies both the action and the id. The option doesn't mark
  // itself; its owner does that through SetSelectedId.
  void Select() { onSelect(productId); }

  static void Describe(engine::TypeOf<LevelEditorStationProductOption>& type);

 private:
  engine::SceneEvent<bool> onSetCurrentlySelected;
  engine::SceneEvent<std::shared_ptr<engine::Sprite>> onSetDisplayIcon;
  engine::SceneEvent<std::string> onSetDisplayName;
  SelectAction onSelect;
  std::string productId;
};

}  // namespace LevelEditor

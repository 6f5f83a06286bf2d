// Base of the options panel's sections, each of which is about one kind of object.
#pragma once

#include "engine/scene/object.h"
#include "game/leveleditor/placeables/level_editor_placeable.h"

namespace LevelEditor {

class ILevelEditorOptionsDisplay {
 public:
  virtual ~ILevelEditorOptionsDisplay() = default;
  virtual void Setup(LevelEditorPlaceable& placeable) = 0;
  virtual void Deselect() = 0;
};

// Its own object shows while an object of its kind is selected.
template <class Kind>
class LevelEditorBasePlaceableOptions : public engine::Component, public ILevelEditorOptionsDisplay {
 public:
  void Setup(LevelEditorPlaceable& placeable) override {
    Kind* target = dynamic_cast<Kind*>(&placeable);
    Owner().SetActive(target != nullptr);
    if (!target) return;
    if (currentTarget) DeselectCurrent();
    currentTarget = target;
    SetupDisplayOptions(*target);
  }

  void Deselect() override {
    if (!currentTarget) return;
    DeselectCurrent();
    currentTarget = nullptr;
  }

 protected:
  virtual void SetupDisplayOptions(Kind& target) = 0;
  virtual void DeselectCurrent() {}

  engine::Ref<Kind> currentTarget;  // None while nothing of that kind is selected.
};

}  // namespace LevelEditor

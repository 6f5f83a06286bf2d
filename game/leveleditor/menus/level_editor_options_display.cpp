/*
 * Shows the options of the selected object by passing it to each section found below the panel.
 * SelectObject switches the panel on and sets the sections up; SelectNone makes them let go and
 * switches it off. The sections here, one for placeables in general and one for counters, fill in
 * their controls in SetupDisplayOptions and act on currentTarget when a control is used.
 */
#include "game/leveleditor/menus/level_editor_options_display.h"

#include "engine/types/describe.h"
#include "engine/ui/toggle.h"
#include "game/leveleditor/input/level_editor_standard_input_module.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/placeables/level_editor_counter.h"

namespace LevelEditor {

using namespace engine;

void LevelEditorOptionsDisplay::SelectObject(LevelEditorPlaceable& placeable) {
  SetActive(true);
  // Inactive sections are included, as one that is switched off would otherwise miss the new
  // object.
  for (ILevelEditorOptionsDisplay* section : Owner().AllBelow<ILevelEditorOptionsDisplay>(Include::Inactive)) {
    section->Setup(placeable);
  }
}

void LevelEditorOptionsDisplay::SelectNone() {
  // The sections let go of the object before the panel is hidden, the inactive ones too.
  for (ILevelEditorOptionsDisplay* section : Owner().AllBelow<ILevelEditorOptionsDisplay>(Include::Inactive)) {
    section->Deselect();
  }
  SetActive(false);
}

void LevelEditorOptionsDisplay::Describe(TypeOf<LevelEditorOptionsDisplay>& type) { type.Base<Component>(); }
static const Registered<LevelEditorOptionsDisplay> display;

// For every object: what it is, and the buttons that turn and delete it.
class LevelEditorPlaceableOptions : public LevelEditorBasePlaceableOptions<LevelEditorPlaceable> {
 public:
  // Through the input module, which also ends a drag.
  void Delete() {
    // Null when the standard mode isn't active, in which case the object is deleted directly.
    auto* standard = LevelEditorInputManager::Instance().GetModuleActive<LevelEditorStandardInputModule>(
        LevelEditorInputMode::Standard);
    standard ? standard->DeleteSelection() : currentTarget->Delete();
  }
  // Takes a target for granted, so call it only while an object is selected. Positive degrees turn
  // clockwise.
  void RotateTarget(float degrees) { currentTarget->Rotate(degrees); }
  void RotateClockwise() { RotateTarget(90); }
  void RotateAnticlockwise() { RotateTarget(-90); }

  static void Describe(TypeOf<LevelEditorPlaceableOptions>& type) {
    type.Base<Component>()
        .Field("setObjectDisplayName", &LevelEditorPlaceableOptions::setObjectDisplayName)
        .Field("setObjectSprite", &LevelEditorPlaceableOptions::setObjectSprite)
        .Field("onSetCanBeTurned", &LevelEditorPlaceableOptions::onSetCanBeTurned)
        .Operation("Delete", &LevelEditorPlaceableOptions::Delete)
        .Operation("RotateClockwise", &LevelEditorPlaceableOptions::RotateClockwise)
        .Operation("RotateAnticlockwise", &LevelEditorPlaceableOptions::RotateAnticlockwise);
  }

 private:
  void SetupDisplayOptions(LevelEditorPlaceable& target) override {
    std::string displayName;
    std::shared_ptr<Sprite> displaySprite;
    // The result is ignored on purpose: it is also false for a type that the create menu doesn't
    // offer, such as "Processor", whose name and sprite are still wanted here. For an unknown type
    // the name is "Undefined" and the sprite null.
    LevelEditorManager::Instance().TryGetDisplayInfo(target.ObjectTypeId(), displayName, displaySprite);
    setObjectDisplayName.Raise(displayName);
    setObjectSprite.Raise(displaySprite);
    // Raised for each new target, since the one before may have answered differently.
    onSetCanBeTurned.Raise(target.CanBeTurned());
  }

  SceneEvent<std::string> setObjectDisplayName;
  SceneEvent<std::shared_ptr<Sprite>> setObjectSprite;
  SceneEvent<bool> onSetCanBeTurned;
};
static const Registered<LevelEditorPlaceableOptions> placeableOptions;

// For counters: whether one stands from the beginning.
class LevelEditorCounterOptions : public LevelEditorBasePlaceableOptions<LevelEditorCounter> {
 public:
  void SetDefault(bool value) {
    // The toggle can call this when no counter is selected, and then there is nothing to change.
    if (currentTarget) currentTarget->SetDefaultBuilt(value);
  }

  static void Describe(TypeOf<LevelEditorCounterOptions>& type) {
    type.Base<Component>()
        .Field("isDefault", &LevelEditorCounterOptions::isDefault)
        .Operation("SetDefault", &LevelEditorCounterOptions::SetDefault);
  }

 private:
  // Set silently because the toggle calls SetDefault when it changes, and merely selecting a
  // counter must not count as an edit.
  void SetupDisplayOptions(LevelEditorCounter& target) override { isDefault->SetIsOnSilently(target.DefaultBuilt()); }

  Ref<Toggle> isDefault;  // The scene has it call SetDefault.
};
static const Registered<LevelEditorCounterOptions> counterOptions;

}  // namespace LevelEditor

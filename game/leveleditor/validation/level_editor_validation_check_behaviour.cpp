// A point on a placed object that goes on asking something of the cell under it, and shows whether it gets it.
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_behaviour.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

namespace {
LevelEditorValidationManager& Validation() { return LevelEditorValidationManager::Instance(); }
}  // namespace

class LevelEditorValidationCheckBehaviour : public LevelEditorPlaceableBehaviour {
 public:
  LevelEditorCoordinate Coordinate() const {
    return LevelEditorGridManager::Instance().GetNearestCoordinate(Owner().Position());
  }
  // Sets the value to false when this point isn't valid.
  void Validate(bool& validated) {
    const bool isValid = LevelEditorValidationManager::CheckValidation(Coordinate(), validationType);
    onSetValid.Raise(isValid);
    validated = validated && isValid;
  }

  void OnInitialise(LevelEditorPlaceable&) override { Validation().FlagForRevalidate(); }
  void OnMove(LevelEditorCoordinate) override { Validation().FlagForRevalidate(); }
  void OnRotate() override { Validation().FlagForRevalidate(); }

  static void Describe(engine::TypeOf<LevelEditorValidationCheckBehaviour>& type) {
    type.Base<engine::Component>()
        .Field("validationType", &LevelEditorValidationCheckBehaviour::validationType)
        .Field("onSetValid", &LevelEditorValidationCheckBehaviour::onSetValid);
  }

 private:
  // An object that was deleted is switched off, and asks for nothing any more.
  void WhenEnabled() override {
    Validation().requestValidate += {this, &LevelEditorValidationCheckBehaviour::Validate};
  }
  void WhenDisabled() override {
    Validation().requestValidate -= {this, &LevelEditorValidationCheckBehaviour::Validate};
  }

  LevelEditorGridValidationType validationType = LevelEditorGridValidationType::None;
  engine::SceneEvent<bool> onSetValid;
};
static const engine::Registered<LevelEditorValidationCheckBehaviour> registered;

}  // namespace LevelEditor

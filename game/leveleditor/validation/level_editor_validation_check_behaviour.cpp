#include "game/leveleditor/validation/level_editor_validation_check_behaviour.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"

namespace LevelEditor {

namespace {
LevelEditorValidationManager& Validation() { return LevelEditorValidationManager::Instance(); }
}  // namespace

// An object that was deleted is switched off, and asks for nothing any more.
void LevelEditorValidationCheckBehaviour::WhenEnabled() {
  Validation().requestValidate += {this, &LevelEditorValidationCheckBehaviour::Validate};
}
void LevelEditorValidationCheckBehaviour::WhenDisabled() {
  Validation().requestValidate -= {this, &LevelEditorValidationCheckBehaviour::Validate};
}

LevelEditorCoordinate LevelEditorValidationCheckBehaviour::Coordinate() const {
  return LevelEditorGridManager::Instance().GetNearestCoordinate(Owner().Position());
}

void LevelEditorValidationCheckBehaviour::Validate(bool& validated) {
  const bool isValid = LevelEditorValidationManager::CheckValidation(Coordinate(), validationType);
  onSetValid.Raise(isValid);
  validated = validated && isValid;
}

void LevelEditorValidationCheckBehaviour::OnInitialise(LevelEditorPlaceable&) { Validation().FlagForRevalidate(); }
void LevelEditorValidationCheckBehaviour::OnMove(LevelEditorCoordinate) { Validation().FlagForRevalidate(); }
void LevelEditorValidationCheckBehaviour::OnRotate() { Validation().FlagForRevalidate(); }

void LevelEditorValidationCheckBehaviour::Describe(engine::TypeOf<LevelEditorValidationCheckBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("validationType", &LevelEditorValidationCheckBehaviour::validationType)
      .Field("onSetValid", &LevelEditorValidationCheckBehaviour::onSetValid);
}
static const engine::Registered<LevelEditorValidationCheckBehaviour> registered;

}  // namespace LevelEditor

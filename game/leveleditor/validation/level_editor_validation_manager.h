// Tells whether a layout works: whether nothing stands in the way of anything, and all can reach what they need.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/leveleditor/grid/level_editor_coordinate.h"

namespace LevelEditor {

// What is asked of a cell. Several can be asked at once.
enum class LevelEditorGridValidationType {
  None = 0,
  RequireEmpty = 2,
  RequireCustomerAccess = 4,  // From every place where customers appear, and there must be one.
  RequireStaffAccess = 8,     // The same for staff.
  RequireNoSolid = 16,
  RequireNotReserved = 32,  // A wall may stand there, but no object and nobody.
};
inline constexpr bool Includes(LevelEditorGridValidationType all, LevelEditorGridValidationType one) {
  return (static_cast<int>(all) & static_cast<int>(one)) != 0;
}
void Describe(engine::TypeOf<LevelEditorGridValidationType>& type);

// Whatever changed within a frame, the layout is looked at once, at the frame's end.
class LevelEditorValidationManager : public engine::Component {
 public:
  static LevelEditorValidationManager& Instance();

  static bool CheckValidation(LevelEditorCoordinate cell, LevelEditorGridValidationType type);

  // Looks at the whole layout now.
  bool ValidationState();
  void RequestValidate() { ValidationState(); }
  void FlagForRevalidate() { revalidateFlag = true; }

  // Raised at every look. A listener that finds a fault sets the value to false.
  engine::Event<bool&> requestValidate;
  // The whole layout was looked at, and this is the answer.
  engine::Event<bool> onValidated;

  static void Describe(engine::TypeOf<LevelEditorValidationManager>& type);

 private:
  void AfterUpdate() override;

  bool revalidateFlag = false;
};

}  // namespace LevelEditor

// Small components of the editor's scene and objects.
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"

namespace LevelEditor {

// Keeps its object turned one way, whatever it stands on does.
class LevelEditorLockRotation : public engine::Component {
 public:
  static void Describe(engine::TypeOf<LevelEditorLockRotation>& type) {
    type.Base<engine::Component>().Field("lockedRotation", &LevelEditorLockRotation::lockedRotation);
  }

 private:
  // Set again on each frame, because whatever else turns the object would otherwise have the last
  // word.
  void EachFrame() override { Owner().SetEuler(lockedRotation); }

  engine::Vec3 lockedRotation;
};
static const engine::Registered<LevelEditorLockRotation> levelEditorLockRotation;

// Makes a label's text of a number.
class LevelEditorValueDisplayFormatter : public engine::Component {
 public:
  void SetValue(int value) {
    // The offset is added as a whole number before the multiplication. With an offset of 1 and a
    // multiplier of 0.5, the value 3 becomes (3 + 1) * 0.5 = 2, and that number is what gets
    // formatted.
    onSetFormattedValue.Raise(engine::Format(format, multiplier * static_cast<float>(value + offset)));
  }

  static void Describe(engine::TypeOf<LevelEditorValueDisplayFormatter>& type) {
    type.Base<engine::Component>()
        .Field("format", &LevelEditorValueDisplayFormatter::format)
        .Field("offset", &LevelEditorValueDisplayFormatter::offset)
        .Field("multiplier", &LevelEditorValueDisplayFormatter::multiplier)
        .Field("onSetFormattedValue", &LevelEditorValueDisplayFormatter::onSetFormattedValue)
        .Operation("SetValue", &LevelEditorValueDisplayFormatter::SetValue);
  }

 private:
  // The number takes the place of {0}; what stands around it is kept.
  std::string format = "#{0}";
  // An offset of 1 shows a count that starts at zero as one that starts at one.
  int offset = 0;
  float multiplier = 1;  // Applied last.
  // Raised on each SetValue, even if the text comes out the same as before.
  engine::SceneEvent<std::string> onSetFormattedValue;
};
static const engine::Registered<LevelEditorValueDisplayFormatter> levelEditorValueDisplayFormatter;

}  // namespace LevelEditor

// Shows how to play haptics by type.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/enums.h"
#include "game/device/haptics/haptic_manager.h"

namespace Zorv::Samples {

using Haptic::HapticType;

// Steps through the haptic types in a ring, raising the name of the one selected and asking the
// manager to play it.
class ExampleHaptic : public engine::Component {
 public:
  using StringEvent = engine::SceneEvent<std::string>;

  void IncrementHapticType() { Select(1); }
  void DecrementHapticType() { Select(-1); }
  void DoHaptic() { Haptic::HapticManager::Haptic(currentHapticType); }

  static void Describe(engine::TypeOf<ExampleHaptic>& type) {
    type.Base<engine::Component>()
        .Field("currentHapticType", &ExampleHaptic::currentHapticType)
        .Field("updatedHapticTypeStringEvent", &ExampleHaptic::updatedHapticTypeStringEvent)
        .Operation("IncrementHapticType", &ExampleHaptic::IncrementHapticType)
        .Operation("DecrementHapticType", &ExampleHaptic::DecrementHapticType)
        .Operation("DoHaptic", &ExampleHaptic::DoHaptic);
  }

 private:
  // A step of 0 keeps the type but still raises its name and asks for its haptic.
  void WhenStarted() override { Select(0); }

  void Select(int step) {
    const int count = static_cast<int>(engine::EnumValues<HapticType>().size());
    // Adding count keeps the remainder from going negative: with nine types, a step back from 0
    // gives (0 - 1 + 9) % 9 = 8, where -1 % 9 would be -1. This needs the enum's values to run
    // from 0 without gaps.
    currentHapticType = static_cast<HapticType>((static_cast<int>(currentHapticType) + step + count) % count);
    updatedHapticTypeStringEvent.Raise(engine::EnumName(currentHapticType));
    DoHaptic();
  }

  HapticType currentHapticType = HapticType::Selection;
  StringEvent updatedHapticTypeStringEvent;
};
static const engine::Registered<ExampleHaptic> registered;

}  // namespace Zorv::Samples

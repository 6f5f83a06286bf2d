// Components that turn one scene event into another, or into a call of a service.

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"

using namespace engine;

// Turns a share that is done into the share that is left, for example to let a bar drain where the
// timer reports how much has passed.
class TimerPercentageInverter : public Component {
 public:
  // 0.25 becomes 0.75. The value isn't clamped, so 1.2 would go on as -0.2.
  void InvertPercentage(float value) { onInvert.Raise(1 - value); }

  static void Describe(TypeOf<TimerPercentageInverter>& type) {
    type.Base<Component>()
        .Field("onInvert", &TimerPercentageInverter::onInvert)
        .Operation("InvertPercentage", &TimerPercentageInverter::InvertPercentage);
  }

 private:
  SceneEvent<float> onInvert;
};
static const Registered<TimerPercentageInverter> timerPercentageInverter;

// Lets a listener that needs the opposite of a flag hang on the same event as one that takes it as
// it is.
class BoolEventInverter : public Component {
 public:
  void Invert(bool value) { onInverted.Raise(!value); }

  static void Describe(TypeOf<BoolEventInverter>& type) {
    type.Base<Component>()
        .Field("onInverted", &BoolEventInverter::onInverted)
        .Operation("Invert", &BoolEventInverter::Invert);
  }

 private:
  SceneEvent<bool> onInverted;
};
static const Registered<BoolEventInverter> boolEventInverter;

namespace Project::General {

// Gives a caller a single operation without arguments, behind which the scene can put whatever
// reactions it likes. The caller then needn't know the objects that react.
class AnimationTriggerAction : public Component {
 public:
  void Trigger() { eventAction.Raise(); }

  static void Describe(TypeOf<AnimationTriggerAction>& type) {
    type.Base<Component>()
        .Field("eventAction", &AnimationTriggerAction::eventAction)
        .Operation("Trigger", &AnimationTriggerAction::Trigger);
  }

 private:
  SceneEvent<> eventAction;
};
static const Registered<AnimationTriggerAction> animationTriggerAction;

}  // namespace Project::General

namespace Game::Utilities {

// Splits one flag into two events without arguments, for listeners that can't take a bool.
class ToggleAction : public Component {
 public:
  // Raises exactly one of the two on every call. No last state is kept, so a second true in a row
  // raises onSetActive again. The component's own object isn't switched.
  void SetActive(bool active) { (active ? onSetActive : onSetInactive).Raise(); }

  static void Describe(TypeOf<ToggleAction>& type) {
    type.Base<Component>()
        .Field("onSetActive", &ToggleAction::onSetActive)
        .Field("onSetInactive", &ToggleAction::onSetInactive)
        .Operation("SetActive", &ToggleAction::SetActive);
  }

 private:
  SceneEvent<> onSetActive;
  SceneEvent<> onSetInactive;
};
static const Registered<ToggleAction> toggleAction;

}  // namespace Game::Utilities

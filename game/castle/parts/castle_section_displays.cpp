/*
 * Shows a section's state through objects, labels and animators that are assigned as fields. A
 * state display switches its own object by comparing the state it is given with TargetState(),
 * then hands the section to its subclass. The buildable highlight listens to the section instead,
 * and sets its objects the same way at each change. The sequential animation walks a list of
 * animators in a coroutine, with an AnimationAction deciding how each one is driven.
 */
#include "game/castle/parts/castle_section_displays.h"

#include "engine/animation/animator.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace Gameplay::Castle {

using namespace engine;

// Buildings are chosen from the offer, so none is ever marked as available or affordable where it stands.
class CastleSectionBuildableHighlight : public CastleSectionStateChangeBehaviour {
 public:
  static void Describe(TypeOf<CastleSectionBuildableHighlight>& type) {
    using Self = CastleSectionBuildableHighlight;
    type.Base<CastleSectionStateChangeBehaviour>()
        .Field("rootObject", &Self::rootObject)
        .Field("affordableObject", &Self::affordableObject)
        .Field("useNotAffordableObject", &Self::useNotAffordableObject)
        .Field("notAffordableObject", &Self::notAffordableObject);
  }

 private:
  void OnSetup(CastleSection& section) override {
    section.OnSetAffordable() += {this, &CastleSectionBuildableHighlight::UpdateAffordability};
  }
  void UpdateState(CastleSectionState /*state*/) override { Refresh(); }
  // The value is ignored on purpose: a change of affordability only puts the objects back to their
  // fixed look.
  void UpdateAffordability(bool /*isAffordable*/) const { Refresh(); }

  // State changes and affordability changes both end here, so the result depends on the fields
  // alone. rootObject and affordableObject must be assigned; only notAffordableObject may be left
  // empty.
  void Refresh() const {
    rootObject->SetActive(false);
    affordableObject->SetActive(false);
    if (notAffordableObject) notAffordableObject->SetActive(useNotAffordableObject);
  }

  Ref<Object> rootObject;
  Ref<Object> affordableObject;
  bool useNotAffordableObject = false;
  Ref<Object> notAffordableObject;
};
static const Registered<CastleSectionBuildableHighlight> buildableHighlight;

void CastleSectionStateDisplay::SetupState(CastleSectionState state, CastleSection& section) {
  // The object is switched before Setup, and Setup runs for the other states too. An override must
  // therefore cope with an object that has just been turned off.
  Owner().SetActive(TargetState() == state);
  Setup(section);
}

void CastleSectionStateDisplay::Describe(TypeOf<CastleSectionStateDisplay>& type) { type.Base<Component>(); }

class CastleSectionGenericStateDisplay : public CastleSectionStateDisplay {
 public:
  static void Describe(TypeOf<CastleSectionGenericStateDisplay>& type) {
    type.Base<CastleSectionStateDisplay>().Field("targetState", &CastleSectionGenericStateDisplay::targetState);
  }

 private:
  CastleSectionState TargetState() const override { return targetState; }

  CastleSectionState targetState{};
};
static const Registered<CastleSectionGenericStateDisplay> genericStateDisplay;

class CastleSectionLockedStateDisplay : public CastleSectionStateDisplay {
 public:
  static void Describe(TypeOf<CastleSectionLockedStateDisplay>& type) {
    type.Base<CastleSectionStateDisplay>().Field("levelRequirementText",
                                                 &CastleSectionLockedStateDisplay::levelRequirementText);
  }

 private:
  CastleSectionState TargetState() const override { return CastleSectionState::Locked; }

  Ref<Label> levelRequirementText;
};
static const Registered<CastleSectionLockedStateDisplay> lockedStateDisplay;

// Nothing counts down here: the caller supplies both values each time and must keep them in step.
// The fraction goes to the bar unchanged, and both fields must be assigned.
void CastleSectionUnlockingState::UpdateTimeRemaining(TimeSpan remaining, float fraction) const {
  remainingTimeText->SetText(FormatRemainingTime(remaining));
  fillBar->SetFillAmount(fraction);
}

std::string CastleSectionUnlockingState::FormatRemainingTime(TimeSpan span) {
  // The totals choose the form and the parts fill it, with smaller units cut off, not rounded.
  // 3725 seconds is over an hour and gives "1h 2m", dropping 5 seconds; 90 seconds gives "1m 30s";
  // 45 seconds falls through to "45s", and zero to "0s".
  if (span.TotalHours() >= 1) return Format("{0}h {1}m", span.Hours(), span.Minutes());
  if (span.TotalMinutes() >= 1) return Format("{0}m {1}s", span.Minutes(), span.Seconds());
  return Format("{0}s", span.Seconds());
}

void CastleSectionUnlockingState::Describe(TypeOf<CastleSectionUnlockingState>& type) {
  type.Base<CastleSectionStateDisplay>()
      .Field("remainingTimeText", &CastleSectionUnlockingState::remainingTimeText)
      .Field("fillBar", &CastleSectionUnlockingState::fillBar);
}
static const Registered<CastleSectionUnlockingState> unlockingState;

enum class AnimationActionType { Trigger, Bool };

struct AnimationAction {
  void ApplyAction(Animator& animator, bool state) const {
    if (actionType == AnimationActionType::Bool) return animator.SetBool(parameterId, state);
    // A trigger can only be fired, so false does nothing for this type. With Bool, false is
    // written to the animator like true.
    if (state) animator.SetTrigger(parameterId);
  }

  AnimationActionType actionType{};
  std::string parameterId;

  static void Describe(TypeOf<AnimationAction>& type) {
    type.Field("actionType", &AnimationAction::actionType).Field("parameterId", &AnimationAction::parameterId);
  }
};

// Reveals several things, one after the other.
class CastleSectionSequentialAnimation : public Component {
 public:
  void SetInitialState(bool state) {
    // This uses startActiveAction while the reveal uses setActiveAction, so a scene can give the
    // resting pose and the animated change different parameters. With a trigger as the start
    // action, a false state leaves the animators untouched.
    for (const auto& animator : animators) startActiveAction.ApplyAction(*animator, state);
  }
  void TriggerReveal() { StartRoutine(Reveal()); }

  static void Describe(TypeOf<CastleSectionSequentialAnimation>& type) {
    using Self = CastleSectionSequentialAnimation;
    type.Base<Component>()
        .Field("delay", &Self::delay)
        .Field("startActiveAction", &Self::startActiveAction)
        .Field("setActiveAction", &Self::setActiveAction)
        .Field("animators", &Self::animators)
        .Operation("SetInitialState", &Self::SetInitialState)
        .Operation("TriggerReveal", &Self::TriggerReveal);
  }

 private:
  Routine Reveal() {
    // The loop stays open across the waits, so the list must not change while a reveal is running.
    for (const auto& animator : animators) {
      setActiveAction.ApplyAction(*animator, true);
      // The wait follows each animator, the last one included. Three animators with a delay of 1
      // fire at about 0, 1 and 2 seconds, and the routine ends at about 3.
      co_await Seconds{delay};
    }
  }

  float delay = 1;
  AnimationAction startActiveAction;
  AnimationAction setActiveAction;
  std::vector<Ref<Animator>> animators;
};
static const Registered<CastleSectionSequentialAnimation> sequentialAnimation;

// Only marks its object.
class SectionUnlockUIBlocker : public Component {
 public:
  static void Describe(TypeOf<SectionUnlockUIBlocker>& type) { type.Base<Component>(); }
};
static const Registered<SectionUnlockUIBlocker> uiBlocker;

}  // namespace Gameplay::Castle

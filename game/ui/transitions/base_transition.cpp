/*
 * Runs the course shared by the transitions: it numbers each start, switches the target object,
 * raises the events and decides whether a completion still counts. A subclass does the visible
 * part in StartTransitionIn and StartTransitionOut and reports back through the action it is
 * given. The start number travels with that action, so a report from an overtaken start is
 * ignored. Following another transition means subscribing to its starts.
 */
#include "game/ui/transitions/base_transition.h"

#include <set>

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Zorv::UI {

void BaseTransition::TransitionIn(bool instant, engine::Action<> onComplete) {
  const int start = BeginStart();
  // BeginStart has set transitionIsActive by now, so switching the object on here doesn't make
  // WhenEnabled apply the start state on top.
  SetTargetActive(true);
  screenTransitionInStartEvent.Raise();
  screenTransitionInStartAction.Raise(instant);
  if (start != latestStart) return;  // A listener has turned it round already.

  const engine::Action<> complete(this, [this, start, onComplete] { CompleteIn(start, onComplete); });
  StartTransitionIn(instant, complete);
  // The subclass may have called this already. TakeCompletion then refuses the second call.
  if (instant) complete();
}

void BaseTransition::TransitionOut(bool instant, engine::Action<> onComplete) {
  const int start = BeginStart();
  screenTransitionOutStartEvent.Raise();
  screenTransitionOutStartAction.Raise(instant);
  if (start != latestStart) return;

  const engine::Action<> complete(this, [this, start, onComplete] { CompleteOut(start, onComplete); });
  StartTransitionOut(instant, complete);
  if (instant) complete();
}

// Returns the number of the new start. A start is current as long as its number equals
// latestStart.
int BaseTransition::BeginStart() {
  transitionIsActive = true;
  return ++latestStart;
}

void BaseTransition::CompleteIn(int start, const engine::Action<>& onComplete) {
  if (!TakeCompletion(start)) return;
  screenTransitionInCompleteAction.Raise();
  screenTransitionInCompleteEvent.Raise();
  EndStart(start, onComplete);
}

void BaseTransition::CompleteOut(int start, const engine::Action<>& onComplete) {
  if (!TakeCompletion(start)) return;
  // Before anybody is told, so that a listener which calls TransitionIn doesn't have its object
  // switched off again afterwards.
  SetTargetActive(false);
  screenTransitionOutCompleteEvent.Raise();
  screenTransitionOutCompleteAction.Raise();
  EndStart(start, onComplete);
}

// With latestStart 3 and completedStart 2, the first call for start 3 gets 2 back from the
// exchange and passes, and a second gets 3 and fails. A late call for start 2 fails at the first
// comparison and leaves completedStart as it is.
bool BaseTransition::TakeCompletion(int start) {
  return start == latestStart && std::exchange(completedStart, start) != start;
}

void BaseTransition::EndStart(int start, const engine::Action<>& onComplete) {
  // A listener of the completion may have begun another start, to which the flag then belongs. The
  // caller's action runs in either case.
  if (start == latestStart) transitionIsActive = false;
  onComplete();
}

void BaseTransition::SetTargetActive(bool active) {
  if (disableObjectOnFullyOut) (disableObject ? *disableObject : Owner()).SetActive(active);
}

void BaseTransition::WhenStarted() {
  // Leaves hasProcessedStart false, so WhenEnabled won't apply the start state to this transition
  // either.
  if (TransitionHasBeenCalled()) return;
  ApplyStartSyncState();
  hasProcessedStart = true;
}

void BaseTransition::WhenEnabled() {
  // An enabling that comes from a running start is left alone.
  if (!transitionIsActive && applyStartSyncStateOnEnable && hasProcessedStart) ApplyStartSyncState();
}

void BaseTransition::ApplyStartSyncState() {
  if (StartSyncState == SyncState::In) {
    TransitionIn(/*instant=*/true);
  } else if (StartSyncState == SyncState::Out) {
    TransitionOut(/*instant=*/true);
  }
}

void BaseTransition::SetUpFollowOtherTransition() {
  if (!followOtherTransition) return;
  if (followOtherTransition == this) throw engine::Error("Transition is following itself! Will cause a stack overflow");
  std::set<const BaseTransition*> visited;
  // Walks the chain until it ends or meets a transition twice. If A follows B and B follows A, the
  // walk from A sees B, A and B again, and throws before anything is subscribed.
  for (const BaseTransition* next = followOtherTransition.Get(); next; next = next->followOtherTransition.Get()) {
    if (visited.insert(next).second) continue;
    throw engine::Error(Owner().Name() + " transition follows a transition that eventually references itself");
  }
  BaseTransition& followed = *followOtherTransition;
  // The starts are raised before the leader's own motion begins, and pass on whether it is
  // instant.
  followed.screenTransitionInStartAction += {this, &BaseTransition::OnFollowTransitionScreenTransitionInStart};
  followed.screenTransitionOutStartAction += {this, &BaseTransition::OnFollowTransitionScreenTransitionOutStart};
}

void BaseTransition::Describe(engine::TypeOf<BaseTransition>& type) {
  type.Base<engine::Component>()
      .Field("StartSyncState", &BaseTransition::StartSyncState)
      .Field("applyStartSyncStateOnEnable", &BaseTransition::applyStartSyncStateOnEnable)
      .Field("followOtherTransition", &BaseTransition::followOtherTransition)
      .Field("disableObjectOnFullyOut", &BaseTransition::disableObjectOnFullyOut)
      .Field("disableObject", &BaseTransition::disableObject)
      .Field("screenTransitionInStartEvent", &BaseTransition::screenTransitionInStartEvent)
      .Field("screenTransitionInCompleteEvent", &BaseTransition::screenTransitionInCompleteEvent)
      .Field("screenTransitionOutStartEvent", &BaseTransition::screenTransitionOutStartEvent)
      .Field("screenTransitionOutCompleteEvent", &BaseTransition::screenTransitionOutCompleteEvent)
      .Operation("EventFriendlyTransition", &BaseTransition::EventFriendlyTransition)
      .Operation("EventFriendlyTransitionIn", [](BaseTransition& self) { self.TransitionIn(false); })
      .Operation("EventFriendlyTransitionOut", [](BaseTransition& self) { self.TransitionOut(false); })
      .Operation("EventFriendlyTransitionInInstant", [](BaseTransition& self) { self.TransitionIn(true); })
      .Operation("EventFriendlyTransitionOutInstant", [](BaseTransition& self) { self.TransitionOut(true); });
}
static const engine::Registered<BaseTransition> registered;

}  // namespace Zorv::UI

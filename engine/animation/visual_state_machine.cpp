/*
 * Moves between states that are named by id. ForceState is the one place that sets the current
 * state; the start and the transitions go through it, and each frame updates whatever is current.
 * After reading, CheckTransitions looks up every id that the transitions mention, so a misspelt
 * one fails then and not in the middle of play.
 */
#include "engine/animation/visual_state_machine.h"

#include "engine/types/describe.h"

namespace engine {

void VisualStateMachine::ForceState(std::string_view id) {
  // Looked up before anything is left, so an unknown id throws while the current state is still in
  // place.
  VisualState& next = StateWithId(id);
  // With `current` empty during the exit, a nested ForceState doesn't leave the same state twice,
  // and a state found here afterwards must come from such a call.
  if (VisualState* left = std::exchange(current, nullptr)) {
    left->Exit(*this);
    left->onExit.Raise();
    if (current) return;  // On its way out it forced a state itself, and the later call wins.
  }
  current = &next;
  next.onEnter.Raise();
  // A listener of onEnter may have forced another state. This one has then been left already and
  // must not be entered any more.
  if (current == &next) next.Enter(*this);
}

void VisualStateMachine::WhenStarted() {
  if (!current && !states.empty()) ForceState(states.front()->Id());
}

void VisualStateMachine::EachFrame() {
  if (current) current->Update(*this);
}

bool VisualStateMachine::TakeFirst(std::string VisualTransition::*mark, std::string_view wanted) {
  for (const VisualTransition& transition : transitions) {
    const bool leavesHere = current && (transition.from.empty() || transition.from == current->Id());
    // An empty mark matches nothing. Otherwise it would take the first transition that leaves this
    // mark unset.
    if (!leavesHere || wanted.empty() || transition.*mark != wanted) continue;
    ForceState(transition.to);
    return true;
  }
  return false;
}

VisualState& VisualStateMachine::StateWithId(std::string_view id) const {
  for (const std::shared_ptr<VisualState>& state : states) {
    if (state->Id() == id) return *state;
  }
  throw Error("the state machine has no state " + std::string(id));
}

void VisualStateMachine::CheckTransitions() {
  // The other methods dereference the states without a check, so empty entries have to go first.
  std::erase(states, nullptr);
  for (const VisualTransition& transition : transitions) {
    if (!transition.from.empty()) StateWithId(transition.from);
    StateWithId(transition.to);
  }
}

void VisualState::Describe(TypeOf<VisualState>& type) {
  type.Field("id", &VisualState::id).Field("onEnter", &VisualState::onEnter).Field("onExit", &VisualState::onExit);
}

void VisualTransition::Describe(TypeOf<VisualTransition>& type) {
  type.Field("from", &VisualTransition::from)
      .Field("to", &VisualTransition::to)
      .Field("trigger", &VisualTransition::trigger)
      .Field("label", &VisualTransition::label);
}

void VisualStateMachine::Describe(TypeOf<VisualStateMachine>& type) {
  type.Base<Component>()
      .Field("states", &VisualStateMachine::states)
      .Field("transitions", &VisualStateMachine::transitions)
      .AfterRead(&VisualStateMachine::CheckTransitions)
      .Operation("Trigger", &VisualStateMachine::Trigger)
      .Operation("TryTransitionByLabel", &VisualStateMachine::TryTransitionByLabel)
      .Operation("ForceState", &VisualStateMachine::ForceState);
}
static const Registered<VisualStateMachine> registered;

}  // namespace engine

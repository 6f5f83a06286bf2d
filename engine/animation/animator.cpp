/*
 * Runs a graph of states, each with at most one clip. Once the component has been read, Bind fills
 * ids and values in the order of the graph's parameters and clips in the order of its states, so
 * one index serves both sides. Each step goes through AdvanceBy, which takes at most one
 * transition, moves the time on, poses the clip and makes its calls last. Steps stop while nothing
 * can change, and Set and Enter ask for them again.
 */
#include "engine/animation/animator.h"

#include <algorithm>

#include "engine/animation/animation_step.h"
#include "engine/scene/component_life.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

std::span<const AnimatorParameter> Animator::Parameters() const {
  return graph ? graph->parameters : std::span<const AnimatorParameter>();
}

// The time is a share of the clip: 0.5 of a clip of 2 seconds starts at 1. Enter must come first,
// because it sets the time to 0 and ClipLength reads the state just entered. Calls before that
// point are passed over.
void Animator::Play(std::string_view stateName, float normalizedTime) {
  if (!graph) throw Error(NameInLog() + " has no states.");
  Enter(graph->StateIndex(stateName));
  time = normalizedTime * ClipLength();
}

std::vector<std::string> Animator::PlayingClipNames() const {
  if (!graph || !clips[current]) return {};
  const std::string& name = clips[current]->Clip()->Name();
  // A clip written inside its state goes by the state's name.
  return {name.empty() ? graph->states[current].name : name};
}

void Animator::WhenDisabled() {
  // If only the component is switched off while its object stays active, the state and the
  // parameters are kept.
  if (graph && !Owner().IsActiveInHierarchy()) Reset();
}

void Animator::Advance() {
  AdvanceBy(AnimationStep(unscaledTime));
  // Asked after the step, since the clip's calls may have set a parameter: a transition that it
  // allows keeps the steps coming.
  if (IsAtRest()) ComponentLife::Decline(*this, FrameStep::Advance);
}

void Animator::AdvanceBy(double seconds) {
  if (!graph) return;
  // The first in the graph's order wins, and only one is taken a step, so a chain of two needs two
  // steps.
  const auto allowed = std::ranges::find_if(graph->transitions, [this](const auto& next) { return Allows(next); });
  if (allowed != graph->transitions.end()) {
    for (const AnimatorCondition& condition : allowed->when) {
      const std::size_t index = condition.parameterIndex;
      // Only the triggers of the transition taken are cleared; others stay set for a later one.
      if (graph->parameters[index].type == AnimatorParameterType::Trigger) values[index] = 0;
    }
    Enter(allowed->toIndex);
  }
  if (!clips[current] || hasEnded) return;

  BoundClip& played = *clips[current];
  const double from = time;
  // The time never falls below 0, so a negative speed runs back to the start and stays there. For
  // a looping clip it grows past the length, and Pose wraps it.
  const double to = time = std::max(0.0, time + seconds * speed * graph->states[current].speed);
  // Set before the calls are made, so that a call which enters a state isn't undone: Enter clears
  // this again.
  hasEnded = !played.Clip()->Loops() && to >= ClipLength();
  played.Pose(to);
  played.CallBetween(from, to);
}

bool Animator::Holds(const AnimatorCondition& condition) const {
  const double value = values[condition.parameterIndex];
  switch (condition.test) {
    case AnimatorCondition::Test::On:
      return value != 0;
    case AnimatorCondition::Test::Off:
      return value == 0;
    case AnimatorCondition::Test::Above:
      return value > condition.value;
    case AnimatorCondition::Test::Below:
      return value < condition.value;
    case AnimatorCondition::Test::Equals:
      break;
  }
  // Compared exactly, which suits whole numbers such as those from SetInteger.
  return value == condition.value;
}

bool Animator::Allows(const AnimatorTransition& transition) const {
  if (transition.from.empty()) {
    // Only a trigger starts a state over; a lasting condition would do so every frame.
    const auto isTrigger = [this](const AnimatorCondition& condition) {
      return graph->parameters[condition.parameterIndex].type == AnimatorParameterType::Trigger;
    };
    if (transition.toIndex == current && std::ranges::none_of(transition.when, isTrigger)) return false;
  } else if (transition.fromIndex != current) {
    return false;
  }
  // A state without a clip has length 0 and passes at once. A looping clip passes from the end of
  // its first round on, as its time isn't wrapped.
  if (transition.atEnd && time < ClipLength()) return false;
  // With no conditions this is true, so such a transition waits for nothing but its state and
  // atEnd.
  return std::ranges::all_of(transition.when, [this](const auto& condition) { return Holds(condition); });
}

// With the clip ended or absent the time stands still, so atEnd gives the same answer each step.
// Only a new value or a new state can then allow a transition, and both ask for steps again.
bool Animator::IsAtRest() const {
  if (!graph) return true;
  return (!clips[current] || hasEnded) &&
         std::ranges::none_of(graph->transitions, [this](const auto& next) { return Allows(next); });
}

void Animator::Enter(std::size_t next) {
  // The old clip puts its objects back before the next one reads them as its own state of rest.
  // Entering the same state again skips this and keeps what was read.
  if (clips[current] && next != current) clips[current]->Rest();
  current = next;
  time = 0;
  hasEnded = false;
  ComponentLife::Want(*this, FrameStep::Advance);
}

double Animator::ClipLength() const { return clips[current] ? clips[current]->Clip()->Length() : 0; }

void Animator::Set(AnimatorId id, double value) {
  const auto found = std::ranges::find(ids, id);
  // The new value is stored even as the old one is compared, and an equal one ends here. Ids exist
  // only with a graph, so it needs no check below.
  if (found == ids.end() || std::exchange(values[found - ids.begin()], value) == value) return;
  if (!graph->transitions.empty()) ComponentLife::Want(*this, FrameStep::Advance);
}

double Animator::Get(AnimatorId id) const {
  const auto found = std::ranges::find(ids, id);
  return found == ids.end() ? 0 : values[found - ids.begin()];
}

void Animator::Bind() {
  if (!graph) return;
  for (const AnimatorParameter& parameter : graph->parameters) ids.emplace_back(parameter.name);
  for (const AnimatorState& state : graph->states) {
    // A state without a clip still takes a place, or the later clips would no longer match their
    // states.
    clips.push_back(state.clip ? std::optional(BoundClip(state.clip, Owner())) : std::nullopt);
  }
  Reset();
}

// Needs a graph, which both callers check. State 0 exists, since Link refuses a graph without
// states.
void Animator::Reset() {
  values.clear();
  for (const AnimatorParameter& parameter : graph->parameters) values.push_back(parameter.initial);
  Enter(0);
}

void Animator::Describe(TypeOf<Animator>& type) {
  type.Base<Component>()
      .Field("graph", &Animator::graph)
      .Field("speed", &Animator::speed)
      .Field("unscaledTime", &Animator::unscaledTime)
      .AfterRead(&Animator::Bind)
      .Operation("SetTrigger", [](Animator& animator, std::string_view name) { animator.SetTrigger(name); })
      .Operation("SetBoolOn", [](Animator& animator, std::string_view name) { animator.SetBool(name, true); })
      .Operation("SetBoolOff", [](Animator& animator, std::string_view name) { animator.SetBool(name, false); })
      .Operation("Play", [](Animator& animator, std::string_view stateName) { animator.Play(stateName); })
      .Operation("SetSpeed", &Animator::SetSpeed);
}
static const Registered<Animator> registered;

}  // namespace engine

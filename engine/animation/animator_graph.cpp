/*
 * Turns the names in an animator graph into indices once it has been read, so that animators
 * needn't search by name at each step. Link does this as the last part of reading, and a missing
 * name stops it with an error. The order of states and parameters must not change afterwards,
 * because these indices and the lists in each Animator depend on it.
 */
#include "engine/animation/animator_graph.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// Among equal names the first is found. The kind only words the error, as in "the animator has no
// state Walk".
template <class Named>
std::size_t IndexOf(const std::vector<Named>& all, std::string_view name, const std::string& kind) {
  const auto found = std::ranges::find(all, name, &Named::name);
  if (found == all.end()) throw Error("the animator has no " + kind + " " + std::string(name));
  return found - all.begin();
}

}  // namespace

std::size_t AnimatorGraph::StateIndex(std::string_view stateName) const { return IndexOf(states, stateName, "state"); }

void AnimatorGraph::Link() {
  // Animators enter state 0 without asking whether it exists.
  if (states.empty()) throw Error("an animator needs a state");
  for (AnimatorTransition& transition : transitions) {
    // With an empty name fromIndex stays 0 without meaning the first state, so test the name
    // first, as Animator::Allows does.
    if (!transition.from.empty()) transition.fromIndex = StateIndex(transition.from);
    transition.toIndex = StateIndex(transition.to);
    for (AnimatorCondition& condition : transition.when) {
      // Animator reads its values by this index without a check of the range, so a condition on an
      // unknown parameter has to fail here.
      condition.parameterIndex = IndexOf(parameters, condition.parameter, "parameter");
    }
  }
}

void AnimatorParameter::Describe(TypeOf<AnimatorParameter>& type) {
  type.Field("name", &AnimatorParameter::name)
      .Field("type", &AnimatorParameter::type)
      .Field("initial", &AnimatorParameter::initial);
}

void AnimatorState::Describe(TypeOf<AnimatorState>& type) {
  type.Field("name", &AnimatorState::name).Field("clip", &AnimatorState::clip).Field("speed", &AnimatorState::speed);
}

void AnimatorCondition::Describe(TypeOf<AnimatorCondition>& type) {
  type.Field("parameter", &AnimatorCondition::parameter)
      .Field("test", &AnimatorCondition::test)
      .Field("value", &AnimatorCondition::value);
}

// The two indices aren't fields, because Link derives them: with states Idle and Walk, a
// transition from Idle to Walk gets 0 and 1.
void AnimatorTransition::Describe(TypeOf<AnimatorTransition>& type) {
  type.Field("from", &AnimatorTransition::from)
      .Field("to", &AnimatorTransition::to)
      .Field("when", &AnimatorTransition::when)
      .Field("atEnd", &AnimatorTransition::atEnd);
}

void AnimatorGraph::Describe(TypeOf<AnimatorGraph>& type) {
  type.Base<Asset>()
      .Field("parameters", &AnimatorGraph::parameters)
      .Field("states", &AnimatorGraph::states)
      .Field("transitions", &AnimatorGraph::transitions)
      .AfterRead(&AnimatorGraph::Link);
}
static const Registered<AnimatorGraph> registered;

}  // namespace engine

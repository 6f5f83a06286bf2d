// Chooses its object's clip by parameters that code sets.
#pragma once

#include <optional>
#include <span>

#include "engine/animation/animator_graph.h"
#include "engine/animation/bound_clip.h"
#include "engine/scene/component.h"

namespace engine {

// Switching its object off takes it back to the first state and the initial parameters.
class Animator final : public Component {
 public:
  // Models differ in what they can show: a parameter that this one lacks is ignored, and reads as 0.
  void SetFloat(AnimatorId id, float value) { Set(id, value); }
  void SetInteger(AnimatorId id, int value) { Set(id, value); }
  void SetBool(AnimatorId id, bool value) { Set(id, value); }
  // It stays set until a transition uses it up.
  void SetTrigger(AnimatorId id) { Set(id, 1); }
  float GetFloat(AnimatorId id) const { return static_cast<float>(Get(id)); }
  int GetInteger(AnimatorId id) const { return static_cast<int>(Get(id)); }
  bool GetBool(AnimatorId id) const { return Get(id) != 0; }
  std::span<const AnimatorParameter> Parameters() const;

  float Speed() const { return speed; }
  void SetSpeed(float value) { speed = value; }

  void Play(std::string_view stateName, float normalizedTime = 0);
  // As a frame of that length would, at once: the pose after Play shows before the next frame.
  void AdvanceBy(double seconds);
  // None in a state without a clip.
  std::vector<std::string> PlayingClipNames() const;

  static void Describe(TypeOf<Animator>& type);

 private:
  void WhenDisabled() override;
  void Advance() override;

  void Bind();
  void Reset();
  void Set(AnimatorId id, double value);
  double Get(AnimatorId id) const;
  bool Holds(const AnimatorCondition& condition) const;
  bool Allows(const AnimatorTransition& transition) const;
  // Until a parameter changes or a state is played.
  bool IsAtRest() const;
  void Enter(std::size_t next);
  double ClipLength() const;

  std::shared_ptr<AnimatorGraph> graph;
  float speed = 1;
  bool unscaledTime = false;

  std::vector<AnimatorId> ids;
  std::vector<double> values;
  std::vector<std::optional<BoundClip>> clips;  // One a state.
  std::size_t current = 0;
  double time = 0;
  bool hasEnded = false;
};

}  // namespace engine

// A state machine that a scene lays out, for guiding the player through a screen.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {

class VisualStateMachine;

// A scene can use it as it is, with its events, or name a derived class in "$type".
class VisualState : public Trackable {
 public:
  VisualState() = default;
  const std::string& Id() const { return id; }

  static void Describe(TypeOf<VisualState>& type);

 protected:
  explicit VisualState(std::string id) : id(std::move(id)) {}

 private:
  friend class VisualStateMachine;
  virtual void Enter(VisualStateMachine&) {}
  virtual void Update(VisualStateMachine&) {}
  virtual void Exit(VisualStateMachine&) {}

  std::string id;
  SceneEvent<> onEnter;
  SceneEvent<> onExit;
};

struct VisualTransition {
  std::string from;  // Empty for any state.
  std::string to;
  std::string trigger;
  std::string label;

  static void Describe(TypeOf<VisualTransition>& type);
};

// It enters its first state when it starts, unless it was forced into one before.
class VisualStateMachine final : public Component {
 public:
  // Empty before it has entered one.
  std::string CurrentStateId() const { return current ? current->Id() : ""; }

  // These take the first such transition out of the current state, and answer whether there was one.
  bool Trigger(std::string_view trigger) { return TakeFirst(&VisualTransition::trigger, trigger); }
  bool TryTransitionByLabel(std::string_view label) { return TakeFirst(&VisualTransition::label, label); }
  // An id that it doesn't have is an error.
  void ForceState(std::string_view id);

  static void Describe(TypeOf<VisualStateMachine>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;

  bool TakeFirst(std::string VisualTransition::* mark, std::string_view wanted);
  VisualState& StateWithId(std::string_view id) const;
  void CheckTransitions();

  std::vector<std::shared_ptr<VisualState>> states;
  std::vector<VisualTransition> transitions;
  VisualState* current = nullptr;
};

}  // namespace engine

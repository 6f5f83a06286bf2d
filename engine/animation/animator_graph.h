// The states of an animator, and what leads from one to the next.
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/animation/clip.h"
#include "engine/draw/material.h"

namespace engine {

// A parameter by name, or by the id made from the name once:  constexpr AnimatorId kSpeed("Speed");
struct AnimatorId {
  constexpr AnimatorId(std::string_view name) : value(PropertyId(name)) {}
  constexpr AnimatorId(const char* name) : AnimatorId(std::string_view(name)) {}
  AnimatorId(const std::string& name) : AnimatorId(std::string_view(name)) {}
  bool operator==(const AnimatorId&) const = default;

  int value;
};

enum class AnimatorParameterType { Float, Int, Bool, Trigger };

struct AnimatorParameter {
  std::string name;
  AnimatorParameterType type = AnimatorParameterType::Trigger;
  double initial = 0;

  static void Describe(TypeOf<AnimatorParameter>& type);
};

struct AnimatorState {
  std::string name;
  std::shared_ptr<Clip> clip;  // Without one the objects rest.
  float speed = 1;

  static void Describe(TypeOf<AnimatorState>& type);
};

// Written "Working", ["Working", "Off"] or ["Speed", "Above", 0.1].
struct AnimatorCondition {
  enum class Test { On, Off, Above, Below, Equals };

  std::string parameter;
  Test test = Test::On;
  double value = 0;
  std::size_t parameterIndex = 0;

  static void Describe(TypeOf<AnimatorCondition>& type);
};

// The first whose conditions all hold is taken, and uses its triggers up.
struct AnimatorTransition {
  std::string from;  // Empty for any state.
  std::string to;
  std::vector<AnimatorCondition> when;
  bool atEnd = false;  // Only once the clip has played through.
  std::size_t fromIndex = 0;
  std::size_t toIndex = 0;

  static void Describe(TypeOf<AnimatorTransition>& type);
};

// It begins in its first state.
class AnimatorGraph : public Asset {
 public:
  // A name that it doesn't have is an error.
  std::size_t StateIndex(std::string_view stateName) const;

  static void Describe(TypeOf<AnimatorGraph>& type);

  std::vector<AnimatorParameter> parameters;
  std::vector<AnimatorState> states;
  std::vector<AnimatorTransition> transitions;

 private:
  void Link();
};

}  // namespace engine

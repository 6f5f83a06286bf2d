// A named value about the app, the device, the player or the session, for addresses, analytics and services.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <variant>

#include "engine/base/event.h"
#include "engine/types/type_of.h"

namespace Zorv::General::Parameters {

// A family whose members are made by class name. A member needs no Describe of its own, only its Registered line.
class Parameter : public engine::Trackable, public std::enable_shared_from_this<Parameter> {
 public:
  using AnyValue = std::variant<std::string, bool, int, std::int64_t, float, double>;

  // The id is the remote key, for the parameters that read one.
  void Initialize(engine::Action<> onParameterUpdated, const std::string& id);
  // Drops the subscribers of ParameterUpdatedAction, and of no other event.
  void Dispose();

  std::string Key() const { return overrideKey.empty() ? GetKey() : overrideKey; }
  void SetOverrideKey(std::string key) { overrideKey = std::move(key); }

  // Whether a value is there now.
  virtual bool HasParameter() const = 0;
  virtual AnyValue ValueObject() = 0;
  // Empty without a value. It is meant to be sent, so it doesn't follow the culture.
  std::string ValueString();
  // False when the value only comes after some outside step, such as a login: don't wait for it.
  virtual bool WillPopulateAutomaticallyFromStart() const { return true; }

  engine::Event<>& ParameterUpdatedAction() { return parameterUpdatedAction; }
  engine::Event<Parameter&>& ParameterInstanceUpdatedAction() { return parameterInstanceUpdatedAction; }
  // Both once in the parameter's life, at the first update that leaves it with a value.
  engine::Event<>& ParameterPopulatedForFirstTimeAction() { return parameterPopulatedForFirstTimeAction; }
  engine::Event<Parameter&>& ParameterInstancePopulatedFirstTimeAction() {
    return parameterInstancePopulatedFirstTimeAction;
  }

  static void Describe(engine::TypeOf<Parameter>&) {}
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<Parameter>();
  }

 protected:
  virtual std::string GetKey() const = 0;
  // Starts watching the source; the action is to be called whenever the value changes.
  virtual void OnInitialize(engine::Action<> onParameterUpdated) = 0;
  virtual void OnRemoteKeySet(const std::string& /*remoteId*/) {}
  virtual void OnDispose() = 0;

 private:
  void HandleUpdate();

  engine::Action<> cachedInitializeParameterUpdatedAction;
  engine::Event<> parameterUpdatedAction;
  engine::Event<Parameter&> parameterInstanceUpdatedAction;
  bool hasTriggeredPopulatedForFirstTimeEvent = false;
  engine::Event<> parameterPopulatedForFirstTimeAction;
  engine::Event<Parameter&> parameterInstancePopulatedFirstTimeAction;
  std::string overrideKey;
};

// A parameter with a typed value.
template <class T>
class ParameterOf : public Parameter {
 public:
  virtual T Value() = 0;
  AnyValue ValueObject() override { return Value(); }
};

// One that always has a value, reads it afresh each time, and has nothing to watch.
template <class T>
class ReadyParameter : public ParameterOf<T> {
 public:
  bool HasParameter() const override { return true; }

 protected:
  void OnInitialize(engine::Action<>) override {}
  void OnDispose() override {}
};

}  // namespace Zorv::General::Parameters

// Components that let a scene react to one remote value. Those for single values are in remote_value_components.cpp.
#pragma once

#include <concepts>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "game/data/remote_config/remote_json.h"
#include "game/framework/conditions/conditional_config.h"

namespace Zorv::RemoteConfig {

// The base of the whole family.
class RemoteValueComponentBase : public engine::Component {
 public:
  static void Describe(engine::TypeOf<RemoteValueComponentBase>& type) { type.Base<engine::Component>().Abstract(); }
};

// Reacts at its start, and again to each change that a fetch brings. `Remote` is the kind of remote value, and `T` what
// the entries hold to compare it with.
template <class Remote, class T>
class RemoteValueComponent : public RemoteValueComponentBase {
  using Value = decltype(std::declval<Remote>().Value());

 public:
  const Remote& RemoteValue() const { return remoteValue; }
  engine::SceneEvent<Value>& OnValueSet() { return onValueSet; }
  std::vector<Conditions::ConditionalConfig<T>>& ConditionalConfigurations() { return conditionalConfigurations; }

  template <class Self>
  static void Describe(engine::TypeOf<Self>& type, std::string_view valueName = "remoteValue") {
    type.template Base<RemoteValueComponentBase>()
        .Field(valueName, &RemoteValueComponent::remoteValue)
        .Field("onValueSet", &RemoteValueComponent::onValueSet)
        .Field("conditionalConfigurations", &RemoteValueComponent::conditionalConfigurations)
        .Field("callValueSetIfIsDefaultValue", &RemoteValueComponent::callValueSetIfIsDefaultValue);
  }

 protected:
  // After each reaction.
  virtual void OnValueChange() {}

 private:
  void WhenStarted() override {
    ProcessValueChange();
    remoteValue.SubscribeToValueChangeDetection({this, &RemoteValueComponent::ProcessValueChange});
  }

  void ProcessValueChange() {
    if (remoteValue.IsDefaultValue() && !callValueSetIfIsDefaultValue) return;
    onValueSet.Raise(remoteValue.Value());
    for (const auto& entry : conditionalConfigurations) {
      if constexpr (std::same_as<Value, T>) {
        entry.CheckValue(remoteValue.Value());
      } else if constexpr (std::equality_comparable<T>) {
        if (const Value object = remoteValue.Value()) entry.CheckValue(*object);
      }
    }
    OnValueChange();
  }

  Remote remoteValue;
  engine::SceneEvent<Value> onValueSet;
  std::vector<Conditions::ConditionalConfig<T>> conditionalConfigurations;
  bool callValueSetIfIsDefaultValue = true;
};

// Derive a class for the record and register that. Without an operator== of the record no entry ever matches.
template <class T>
using RemoteJsonComponent = RemoteValueComponent<RemoteJson<T>, T>;

}  // namespace Zorv::RemoteConfig

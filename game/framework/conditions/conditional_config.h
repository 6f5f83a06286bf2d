// An entry of a component's list that raises a scene event for one chosen value.
#pragma once

#include "engine/scene/scene_event.h"
#include "engine/types/type_of.h"

namespace Zorv::Conditions {

template <class T>
struct ConditionalConfig {
  // Fractions are compared exactly too.
  void CheckValue(const T& value) const {
    if (value == checkValue) onValueSelected.Raise();
  }

  static void Describe(engine::TypeOf<ConditionalConfig>& type) {
    type.Field("checkValue", &ConditionalConfig::checkValue)
        .Field("onValueSelected", &ConditionalConfig::onValueSelected);
  }

  T checkValue{};
  engine::SceneEvent<> onValueSelected;
};

}  // namespace Zorv::Conditions

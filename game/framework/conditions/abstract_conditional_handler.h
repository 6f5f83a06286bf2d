// Base of the components that add a requirement to something, such as to the unlock of an artifact.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Zorv::Conditions {

class AbstractConditionalHandler : public engine::Component {
 public:
  virtual bool ConditionMet() const = 0;
  engine::Event<>& ConditionMetChangedAction() { return conditionMetChangedAction; }

  static void Describe(engine::TypeOf<AbstractConditionalHandler>& type);

 protected:
  // A handler calls it when its answer changes.
  void OnConditionMetChanged() const { conditionMetChangedAction.Raise(); }

 private:
  engine::Event<> conditionMetChangedAction;
};

}  // namespace Zorv::Conditions

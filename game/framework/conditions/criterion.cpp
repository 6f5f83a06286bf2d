/*
 * Holds what criteria have in common: reporting a possible change, the settings that data can fill
 * in, and the name used in logs. The setters that return the criterion can be chained when one is
 * built in code.
 */
#include "game/framework/conditions/criterion.h"

#include "engine/types/describe.h"
#include "game/framework/conditions/condition.h"

namespace Zorv::Conditions {

void Criterion::OnRefreshState() {
  // Set before the event is raised, so its handlers already see HasRefreshedState as true.
  hasRefreshedState = true;
  refreshedStateAction.Raise();
}

Criterion& Criterion::EnableInvertCondition() {
  invertCondition = true;
  return *this;
}

Criterion& Criterion::SetAnyGroupIndex(int index) {
  // Changes the index alone; inGroup and isInAnyGroup stay as they were.
  groupId = index;
  return *this;
}

void Criterion::SetTargetCondition(const Condition& condition) { targetCondition = condition; }

std::string Criterion::NameInLog() const {
  return engine::SimpleName(typeid(*this)) + (targetCondition ? " of " + targetCondition->ID() : "");
}

void Criterion::Describe(engine::TypeOf<Criterion>& type) {
  type.Base<engine::Asset>()
      .Field("CriterionSearchGroupCategory", &Criterion::criterionSearchGroupCategory)
      .Field("invertCondition", &Criterion::invertCondition)
      .Field("isInAnyGroup", &Criterion::isInAnyGroup)
      .Field("inGroup", &Criterion::inGroup)
      .Field("groupId", &Criterion::groupId);
}
static const engine::Registered<Criterion> registered;

}  // namespace Zorv::Conditions

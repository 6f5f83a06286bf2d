/*
 * Works out whether a group of criteria holds. Each criterion's answer, with its own inversion
 * applied, goes through Evaluate, and the group's inversion comes last.
 */
#include "game/framework/conditions/criteria_group.h"

#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

void CriteriaGroupData::Describe(engine::TypeOf<CriteriaGroupData>& type) {
  type.Field("groupEvaluation", &CriteriaGroupData::groupEvaluation)
      .Field("invertEnabled", &CriteriaGroupData::invertEnabled);
}

bool CriteriaGroup::GetEnabledState() const {
  const auto holds = [](const Criterion* criterion) { return criterion->GetIsEnabled(); };
  // With ALL, inversion on, and answers true and false, this is false != true, so the group holds.
  return Evaluate(Data.GroupEvaluation(), Criteria, holds) != Data.InvertEnabled();
}

}  // namespace Zorv::Conditions

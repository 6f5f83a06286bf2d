/*
 * Works out a condition's truth from its criteria, first for each group and then over the group
 * results. Reading the asset checks the criteria and binds them to the condition; Initialize later
 * builds the groups, listens to the criteria and starts them. From then on a criterion's report
 * leads to RefreshState, which stores the result and raises the events.
 */
#include "game/framework/conditions/condition.h"

#include "engine/loop/loop.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_short_form.h"

namespace Zorv::Conditions {

void Condition::Initialize() {
  if (IsInitialized() || !engine::Loop::IsGameRunning()) return;
  isEnabled = false;
  BuildGroups();
  // Listening comes before any criterion starts, so a report made while starting is not missed.
  // The groups must exist by then, since RefreshState does nothing without them.
  for (Criterion* criterion : Criteria()) {
    criterion->RefreshedStateAction() += {this, &Condition::OnCriterionRefreshState};
  }
  for (Criterion* criterion : Criteria()) criterion->Initialize();
  RefreshState();
}

void Condition::BuildGroups() {
  // This entry exists even with no ungrouped criteria, which is what makes IsInitialized true. Its
  // id is the lowest int, so it is evaluated first.
  groupLookup[UngroupedId].Data = CriteriaGroupData(groupEvaluation);
  for (Criterion* criterion : Criteria()) {
    CriteriaGroup& group = groupLookup[criterion->InGroup() ? criterion->GroupId() : UngroupedId];
    if (criterion->InGroup()) group.Data = criteriaGroupDataLookup.Item(criterion->GroupId());
    group.Criteria.push_back(criterion);
  }
  cachedGroupEvaluationResults.resize(groupLookup.size());
}

void Condition::RefreshState() {
  if (!IsInitialized()) return;
  // The slots follow the map's order, one for each group, as sized in BuildGroups.
  auto result = cachedGroupEvaluationResults.begin();
  for (const auto& [groupId, group] : groupLookup) *result++ = group.GetEnabledState();

  const bool holds = Evaluate(groupEvaluation, cachedGroupEvaluationResults, [](bool group) { return group; });
  if (holds != isEnabled) {
    // Stored before the event, so subscribers that ask IsEnabled get the new value.
    isEnabled = holds;
    conditionEnabledStateChangeAction.Raise(*this);
  }
  conditionRefreshedStateAction.Raise(*this);
}

const std::vector<Criterion*>& Condition::Criteria() const {
  // An empty cache counts as not yet built.
  if (validCriteriaCache.empty()) {
    for (const std::shared_ptr<Criterion>& criterion : criteria) {
      if (criterion) validCriteriaCache.push_back(criterion.get());
    }
  }
  return validCriteriaCache;
}

bool Condition::HaveAllCriteriaRefreshedState() const {
  return std::ranges::all_of(Criteria(), &Criterion::HasRefreshedState);
}

void Condition::ResetCriteria() {
  // The groups hold raw pointers to the criteria, which clearing would leave dangling.
  if (IsInitialized()) throw engine::Error("The criteria of " + id + " are in use.");
  criteria.clear();
  validCriteriaCache.clear();
}

std::vector<int> Condition::AllGroupIds() const {
  std::vector<int> ids;
  for (const auto& [groupId, group] : groupLookup) ids.push_back(groupId);
  return ids;
}

const CriteriaGroup* Condition::UngroupedCriteria() const {
  return IsInitialized() ? &groupLookup.at(UngroupedId) : nullptr;
}

void Condition::AdoptCriteria() {
  validCriteriaCache.clear();
  for (Criterion* criterion : Criteria()) {
    // Lets BuildGroups look up a group's settings without a check of its own.
    if (criterion->InGroup() && !criteriaGroupDataLookup.ContainsKey(criterion->GroupId())) {
      throw engine::Error(id + " has no settings for group " + std::to_string(criterion->GroupId()));
    }
    criterion->SetTargetCondition(*this);
  }
}

void Condition::Describe(engine::TypeOf<Condition>& type) {
  type.Base<engine::Asset>()
      .Field("id", &Condition::id)
      .Field("groupEvaluation", &Condition::groupEvaluation)
      .Field("criteria", &Condition::criteria)
      .Field("criteriaGroupDataLookup", &Condition::criteriaGroupDataLookup)
      .AfterRead(&Condition::AdoptCriteria)
      .ShortForm(&ReadConditionShortForm);
}
static const engine::Registered<Condition> registered;

}  // namespace Zorv::Conditions

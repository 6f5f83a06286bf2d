// A named rule that opens or closes a feature.
#pragma once

#include <limits>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/framework/conditions/criteria_group.h"
#include "game/framework/conditions/criterion.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::Conditions {

struct CriteriaGroupDictionary : Serialization::SerializableDictionary<int, CriteriaGroupData> {
  using SerializableDictionary::SerializableDictionary;
};

// Combines its criteria into one cached truth value, anew whenever one of them reports. Its mode acts twice: on the
// ungrouped criteria, and then on the results of all groups. Only ALL and ANY come out as one would expect.
class Condition : public engine::Asset, public engine::Trackable {
 public:
  static constexpr int UngroupedId = std::numeric_limits<int>::min();

  const std::string& ID() const { return id; }
  bool IsEnabled() const { return isEnabled; }
  Conditions::GroupEvaluation GroupEvaluation() const { return groupEvaluation; }

  engine::Event<Condition>& ConditionEnabledStateChangeAction() { return conditionEnabledStateChangeAction; }
  // After every evaluation, changed or not.
  engine::Event<Condition>& ConditionRefreshedStateAction() { return conditionRefreshedStateAction; }

  void Initialize();
  bool IsInitialized() const { return !groupLookup.empty(); }
  void RefreshState();
  void OnCriterionRefreshState() { RefreshState(); }

  // Without the empty entries.
  const std::vector<Criterion*>& Criteria() const;
  bool HaveAllCriteriaRefreshedState() const;
  // For tools, before the condition is initialised.
  void ResetCriteria();

  // Those of that class or of one derived from it.
  template <class T>
  std::vector<T*> TryGetCriteria() const {
    std::vector<T*> found;
    for (Criterion* criterion : Criteria()) {
      if (T* wanted = dynamic_cast<T*>(criterion)) found.push_back(wanted);
    }
    return found;
  }
  template <class T>
  T* TryGetCriterion() const {
    const std::vector<T*> found = TryGetCriteria<T>();
    return found.empty() ? nullptr : found.front();
  }

  // The groups in the order of evaluation; none before the condition is initialised.
  std::vector<int> AllGroupIds() const;
  const CriteriaGroup* UngroupedCriteria() const;
  // The groups that have settings.
  std::vector<int> GetAllGroupIds() const { return criteriaGroupDataLookup.Keys(); }

  std::string NameInLog() const override { return "Condition " + id; }
  static void Describe(engine::TypeOf<Condition>& type);

 private:
  void AdoptCriteria();
  void BuildGroups();

  engine::Event<Condition> conditionEnabledStateChangeAction;
  engine::Event<Condition> conditionRefreshedStateAction;
  bool isEnabled = false;
  std::string id;
  Conditions::GroupEvaluation groupEvaluation = Conditions::GroupEvaluation::ALL;
  std::vector<std::shared_ptr<Criterion>> criteria;
  mutable std::vector<Criterion*> validCriteriaCache;
  std::vector<bool> cachedGroupEvaluationResults;
  CriteriaGroupDictionary criteriaGroupDataLookup;
  std::map<int, CriteriaGroup> groupLookup;
};

}  // namespace Zorv::Conditions

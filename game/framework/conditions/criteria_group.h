// How several truth values become one: those of a group's criteria, and those of a condition's groups.
#pragma once

#include <algorithm>
#include <vector>

#include "engine/types/type_of.h"

namespace Zorv::Conditions {

class Criterion;

enum class GroupEvaluation { ANY, ALL, NONE, ALL_OR_NONE };

// Works for any range whose elements `holds` accepts. An empty range gives false for ANY but true
// for the other three modes. The lambdas run only when their mode needs them, and stop at the
// first item that settles the answer.
template <class Items, class Holds>
bool Evaluate(GroupEvaluation mode, const Items& items, Holds holds) {
  const auto all = [&] { return std::all_of(items.begin(), items.end(), holds); };
  const auto none = [&] { return std::none_of(items.begin(), items.end(), holds); };
  switch (mode) {
    case GroupEvaluation::ANY:
      return !none();
    case GroupEvaluation::ALL:
      return all();
    case GroupEvaluation::NONE:
      return none();
    case GroupEvaluation::ALL_OR_NONE:
      // Mixed answers fail both tests: true, false gives false, while true, true or false, false
      // gives true.
      return all() || none();
  }
  // Reached only by a value that is none of the four modes.
  return false;
}

class CriteriaGroupData {
 public:
  CriteriaGroupData() = default;
  explicit CriteriaGroupData(Conditions::GroupEvaluation mode) : groupEvaluation(mode) {}

  Conditions::GroupEvaluation GroupEvaluation() const { return groupEvaluation; }
  void SetEvaluationType(Conditions::GroupEvaluation mode) { groupEvaluation = mode; }
  bool InvertEnabled() const { return invertEnabled; }
  void SetInvertEnabled(bool value) { invertEnabled = value; }

  static void Describe(engine::TypeOf<CriteriaGroupData>& type);

 private:
  Conditions::GroupEvaluation groupEvaluation = Conditions::GroupEvaluation::ANY;
  bool invertEnabled = false;
};

struct CriteriaGroup {
  bool GetEnabledState() const;

  CriteriaGroupData Data;
  // The group doesn't delete these, and evaluating it dereferences them, so none may be null.
  std::vector<Criterion*> Criteria;
};

}  // namespace Zorv::Conditions

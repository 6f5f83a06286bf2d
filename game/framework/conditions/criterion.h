// The base of every test that conditions are made of.
#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "engine/base/event.h"

namespace Zorv::Conditions {

class Condition;

// Answers one question about the game, and reports whenever the answer may have changed. After a game reset it is asked
// without that, since a loaded save state replaces what criteria read. Its handlers end with it.
// One that no other code names needs no header, and one without settings no Describe:
//
//   class CriterionRaining : public Criterion {
//     bool IsEnabled() const override { return Weather::IsRaining(); }
//     void OnInitialize(const engine::Action<>& onRefreshState) override { Weather::Changed() += onRefreshState; }
//   };
//   const engine::Registered<CriterionRaining> raining;
class Criterion : public engine::Asset, public engine::Trackable {
 public:
  // The raw answer; the condition reads GetIsEnabled.
  virtual bool IsEnabled() const = 0;
  // For tools that list criteria.
  virtual std::string CriterionSearchGroupCategory() const { return criterionSearchGroupCategory; }
  virtual std::string CriterionSummaryDisplayString() const { return {}; }

  void Initialize() { OnInitialize({this, &Criterion::OnRefreshState}); }
  // Reports. This is what onRefreshState calls, so no criterion has to keep that.
  void OnRefreshState();
  engine::Event<>& RefreshedStateAction() { return refreshedStateAction; }
  bool HasRefreshedState() const { return hasRefreshedState; }

  bool GetIsEnabled() const { return IsEnabled() != invertCondition; }
  bool InvertCondition() const { return invertCondition; }
  void SetInvertCondition(bool value) { invertCondition = value; }
  Criterion& EnableInvertCondition();

  bool InGroup() const { return inGroup; }
  void SetInGroup(bool value) { inGroup = value; }
  int GroupId() const { return groupId; }
  void SetGroupId(int value) { groupId = value; }
  Criterion& SetAnyGroupIndex(int index);

  void SetTargetCondition(const Condition& condition);
  std::string NameInLog() const override;

  static void Describe(engine::TypeOf<Criterion>& type);
  template <class WithoutSettings>
  static void Describe(engine::TypeOf<WithoutSettings>& type) {
    type.template Base<Criterion>();
  }

 protected:
  // Subscribes to what the criterion watches. onRefreshState can be added to an event with any arguments.
  virtual void OnInitialize(const engine::Action<>& onRefreshState) = 0;

 private:
  engine::Event<> refreshedStateAction;
  std::string criterionSearchGroupCategory;
  engine::Ref<const Condition> targetCondition;
  bool invertCondition = false;
  bool hasRefreshedState = false;
  bool isInAnyGroup = false;
  bool inGroup = false;
  int groupId = 0;
};

}  // namespace Zorv::Conditions

// The asset that lists every condition: assets/Zorv/ConditionsData.asset.
#pragma once

#include <memory>
#include <vector>

#include "engine/assets/asset.h"

namespace Zorv::Conditions {

class Condition;

class ConditionsData : public engine::Asset {
 public:
  // None when there is no such file.
  static std::shared_ptr<ConditionsData> DataAsset();

  const std::vector<std::shared_ptr<Condition>>& Conditions() const { return conditions; }
  // Drops empty entries. An id that stands twice is an error.
  void InitializeConditions();
  void AddNewCondition(std::shared_ptr<Condition> condition) { conditions.push_back(std::move(condition)); }

  static void Describe(engine::TypeOf<ConditionsData>& type);

 private:
  std::vector<std::shared_ptr<Condition>> conditions;
};

}  // namespace Zorv::Conditions

// Lists of conditions: one for each subsystem in assets/conditions/, gathered by assets/Zorv/ConditionsData.asset.
#pragma once

#include <memory>
#include <string>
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
  void TakeInFolder();

  std::vector<std::shared_ptr<Condition>> conditions;
  // The conditions of the lists in it follow this one's own, in the order of their paths.
  std::string folder;
};

}  // namespace Zorv::Conditions

/*
 * Writes a conditions asset that lists every id of AllValues with mode ANY and no criteria, and
 * then the entries the test passes in.
 */
#include "game/framework/conditions/condition_fixture_test.h"

#include "game/framework/conditions/condition_id_constants.h"

namespace Zorv::Conditions {

void ConditionFixture::WriteConditions(std::string_view conditions) const {
  std::string text = R"({ $type: "ConditionsData", conditions: [)";
  for (const std::string_view id : ConditionIdConstants::AllValues) text += "[\"" + std::string(id) + R"(", "ANY"],)";
  WriteAsset("Zorv/ConditionsData.asset", text.append(conditions) + "] }");
}

}  // namespace Zorv::Conditions

// Reads a condition written as [id, mode, term, ...]. The head of assets/Zorv/ConditionsData.asset tells the terms.
#pragma once

namespace engine {
class Json;
}

namespace Zorv::Conditions {

class Condition;

void ReadConditionShortForm(Condition& condition, const engine::Json& json);

}  // namespace Zorv::Conditions

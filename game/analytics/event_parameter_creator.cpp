/*
 * Serializes the object from GetValue into a parameter named by ParameterKey, with an empty text
 * when there is no object.
 */
#include "game/analytics/event_parameter_creator.h"

#include "game/save/serialization/serializer.h"

namespace Zorv::Analytics {

EventParameter EventParameterCreator::GetFormattedValue() const {
  const engine::Any value = GetValue();
  return {ParameterKey(), value ? Serialization::Serializer::Serialize(*value.GetType(), value.Address()) : ""};
}

}  // namespace Zorv::Analytics

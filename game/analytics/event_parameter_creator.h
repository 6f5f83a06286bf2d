// Makes one parameter from an object.
#pragma once

#include "engine/types/any.h"
#include "game/analytics/event_parameter.h"

namespace Zorv::Analytics {

class EventParameterCreator {
 public:
  virtual ~EventParameterCreator() = default;

  virtual std::string ParameterKey() const = 0;
  virtual engine::Any GetValue() const = 0;
  // The value as compact JSON text.
  virtual EventParameter GetFormattedValue() const;
};

}  // namespace Zorv::Analytics

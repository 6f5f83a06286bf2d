// Fixed ways of writing a time span, as components that a screen refers to. timer_display_formatter.cpp has them all.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/time/time_span.h"

namespace Zorv::Timing {

class TimerDisplayFormatter : public engine::Component {
 public:
  virtual std::string FormatDisplayStringFromTimespan(engine::TimeSpan span) const = 0;

  static void Describe(engine::TypeOf<TimerDisplayFormatter>& type);
};

}  // namespace Zorv::Timing

// How each template writes a time span; designers set it in assets/Zorv/TimerFormatDisplayTemplateData.asset.
#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "game/framework/time/time_unit.h"
#include "game/framework/time/timer_display_format_helper.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::Timing {

// For one unit, in place of the general rule.
struct TimerUnitDisplayOptions {
  bool zeroPad = false;  // To two digits at least; without it, not at all.
  bool appendUnitInitial = false;

  static void Describe(engine::TypeOf<TimerUnitDisplayOptions>& type);
};

struct DisplayOptions {
  int totalUnitsToDisplay = 2;
  bool useSeparator = false;
  std::string separator = ":";
  bool spaceSeparateValues = true;
  bool appendUnitInitials = true;
  bool overrideDefaultUnitStringLength = false;
  int unitStringLength = 1;
  Serialization::SerializableDictionary<TimeUnit, TimerUnitDisplayOptions> unitIndividualOptions;

  static void Describe(engine::TypeOf<DisplayOptions>& type);
};

struct TimerFormatDisplayOptions {
  DisplayOptions options;
  // The first unit shown is never smaller.
  TimeUnit minTimeUnit = TimeUnit::Second;
  // By the first unit. The string length and the options for single units stay those above.
  Serialization::SerializableDictionary<TimeUnit, DisplayOptions> overrideMaxDisplayedUnitDisplayOptions;

  static void Describe(engine::TypeOf<TimerFormatDisplayOptions>& type);
};

struct TimerFormatDisplayTemplateData : engine::Asset {
  Serialization::SerializableDictionary<TimerFormatDisplayTemplate, TimerFormatDisplayOptions> templateLookup;

  static void Describe(engine::TypeOf<TimerFormatDisplayTemplateData>& type);
};

namespace TimerFormatDisplayTemplateDataAccessor {

// A template that the asset lacks is an error.
const TimerFormatDisplayOptions& GetTemplate(TimerFormatDisplayTemplate displayTemplate);

}  // namespace TimerFormatDisplayTemplateDataAccessor

}  // namespace Zorv::Timing

// How each template writes a time span; designers set it in assets/Zorv/TimerFormatDisplayTemplateData.asset.
#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "game/framework/time/time_unit.h"
#include "game/localisation/formats/timer_display_format_helper.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::Timing {

// For one unit, in place of the general rule.
struct TimerUnitDisplayOptions {
  bool zeroPad = false;  // To two digits at least; without it, not at all.
  bool appendUnitInitial = false;

  static void Describe(engine::TypeOf<TimerUnitDisplayOptions>& type);
};

struct DisplayOptions {
  using UnitOptions = Serialization::SerializableDictionary<TimeUnit, TimerUnitDisplayOptions>;

  DisplayOptions() = default;
  // An empty separator means the colon.
  DisplayOptions(int totalUnitsToDisplay, bool useSeparator, bool spaceSeparateValues, std::string_view separator = {},
                 UnitOptions unitIndividualOptions = {});

  int totalUnitsToDisplay = 2;
  bool useSeparator = false;
  std::string separator = ":";
  bool spaceSeparateValues = true;
  bool appendUnitInitials = true;
  bool overrideDefaultUnitStringLength = false;
  int unitStringLength = 1;
  UnitOptions unitIndividualOptions;

  static void Describe(engine::TypeOf<DisplayOptions>& type);
};

struct TimerFormatDisplayOptions {
  DisplayOptions options;
  // The first unit shown is never smaller.
  TimeUnit minTimeUnit = TimeUnit::Second;
  // By the first unit. The string length and the options for single units stay those above.
  Serialization::SerializableDictionary<TimeUnit, DisplayOptions> overrideMaxDisplayedUnitDisplayOptions = {};

  int TotalDisplayUnits() const { return options.totalUnitsToDisplay; }
  bool SpaceSeparateValues() const { return options.spaceSeparateValues; }
  bool AppendUnitInitials() const { return options.appendUnitInitials; }
  bool UseSeparator() const { return options.useSeparator; }
  const std::string& Separator() const { return options.separator; }
  bool OverrideDefaultUnitStringLength() const { return options.overrideDefaultUnitStringLength; }
  int UnitStringLength() const { return options.unitStringLength; }
  const DisplayOptions::UnitOptions& UnitIndividualOptions() const { return options.unitIndividualOptions; }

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

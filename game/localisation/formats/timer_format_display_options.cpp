/*
 * Reads the template data from its asset and describes the option types to the engine, so that
 * designers can fill them in. FormatDisplayTime asks GetTemplate for the options on each call, and
 * GetTemplate looks them up in the loaded asset by template.
 */
#include "game/localisation/formats/timer_format_display_options.h"

#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::Timing {

const TimerFormatDisplayOptions& TimerFormatDisplayTemplateDataAccessor::GetTemplate(
    TimerFormatDisplayTemplate displayTemplate) {
  const auto data = Lifecycle::ZorvResourcesHelper::LoadObject<TimerFormatDisplayTemplateData>();
  // Without the asset no template can be written, not even the default one, so this stops here
  // with the path to look for.
  if (!data) throw engine::Error("There is no asset Zorv/TimerFormatDisplayTemplateData.");
  return data->templateLookup.Item(displayTemplate);
}

void TimerUnitDisplayOptions::Describe(engine::TypeOf<TimerUnitDisplayOptions>& type) {
  type.Field("zeroPad", &TimerUnitDisplayOptions::zeroPad)
      .Field("appendUnitInitial", &TimerUnitDisplayOptions::appendUnitInitial);
}

// Fields that are not parameters keep the defaults of the header: initials on, and no string
// length of its own.
DisplayOptions::DisplayOptions(int totalUnitsToDisplay, bool useSeparator, bool spaceSeparateValues,
                               std::string_view separator, UnitOptions unitIndividualOptions)
    : totalUnitsToDisplay(totalUnitsToDisplay),
      useSeparator(useSeparator),
      spaceSeparateValues(spaceSeparateValues),
      unitIndividualOptions(std::move(unitIndividualOptions)) {
  // The parameter hides the member of the same name, hence this->. An empty one leaves the
  // member's ":" in place.
  if (!separator.empty()) this->separator = separator;
}

// These names are the keys in the asset, so a renamed one no longer matches data already written.
void DisplayOptions::Describe(engine::TypeOf<DisplayOptions>& type) {
  type.Field("totalUnitsToDisplay", &DisplayOptions::totalUnitsToDisplay)
      .Field("useSeparator", &DisplayOptions::useSeparator)
      .Field("separator", &DisplayOptions::separator)
      .Field("spaceSeparateValues", &DisplayOptions::spaceSeparateValues)
      .Field("appendUnitInitials", &DisplayOptions::appendUnitInitials)
      .Field("overrideDefaultUnitStringLength", &DisplayOptions::overrideDefaultUnitStringLength)
      .Field("unitStringLength", &DisplayOptions::unitStringLength)
      .Field("unitIndividualOptions", &DisplayOptions::unitIndividualOptions);
}

void TimerFormatDisplayOptions::Describe(engine::TypeOf<TimerFormatDisplayOptions>& type) {
  type.Field("options", &TimerFormatDisplayOptions::options)
      .Field("minTimeUnit", &TimerFormatDisplayOptions::minTimeUnit)
      .Field("overrideMaxDisplayedUnitDisplayOptions",
             &TimerFormatDisplayOptions::overrideMaxDisplayedUnitDisplayOptions);
}

void TimerFormatDisplayTemplateData::Describe(engine::TypeOf<TimerFormatDisplayTemplateData>& type) {
  type.Base<engine::Asset>().Field("templateLookup", &TimerFormatDisplayTemplateData::templateLookup);
}
// Only the asset type is registered here; the option structs are reached through its fields.
static const engine::Registered<TimerFormatDisplayTemplateData> registered;

}  // namespace Zorv::Timing

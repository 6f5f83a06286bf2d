/*
 * Turns a value that arrives with a scene event into text by way of the component's own format,
 * and raises the result on the component's event within the same call. Nothing is kept between
 * calls, so their order doesn't matter. Describe gives fields and operations the names that scene
 * data uses for them, so a name changed there no longer matches the data that mentions it.
 */
#include "game/framework/text/custom_formatters.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"

namespace Zorv::Helper {

void CustomFormatter::SetWithFormat(const std::string& text) { onSetWithFormat.Raise(engine::Format(format, text)); }

void CustomFormatter::Describe(engine::TypeOf<CustomFormatter>& type) {
  type.Base<engine::Component>()
      .Field("format", &CustomFormatter::format)
      .Field("onSetWithFormat", &CustomFormatter::onSetWithFormat)
      .Operation("SetWithFormat", &CustomFormatter::SetWithFormat);
}
static const engine::Registered<CustomFormatter> registered;

void CustomNumberFormatter::SetIntValue(int value) { onSetValue.Raise(engine::Format(format, value)); }

void CustomNumberFormatter::SetFloatValue(float value) { onSetValue.Raise(engine::Format(format, value)); }

// The pattern does the rounding: "{0:N0} m" makes "1,235 m" of 1234.5.
void CustomNumberFormatter::SetDoubleValue(double value) { onSetValue.Raise(engine::Format(format, value)); }

void CustomNumberFormatter::Describe(engine::TypeOf<CustomNumberFormatter>& type) {
  type.Base<engine::Component>()
      .Field("onSetValue", &CustomNumberFormatter::onSetValue)
      .Field("format", &CustomNumberFormatter::format)
      .Operation("SetIntValue", &CustomNumberFormatter::SetIntValue)
      .Operation("SetFloatValue", &CustomNumberFormatter::SetFloatValue)
      .Operation("SetDoubleValue", &CustomNumberFormatter::SetDoubleValue);
}
static const engine::Registered<CustomNumberFormatter> registeredForNumbers;

}  // namespace Zorv::Helper

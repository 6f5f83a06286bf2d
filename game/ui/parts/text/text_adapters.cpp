/*
 * Three adapters that share nothing: one turns a time span into countdown text, one writes a
 * joined caption each time it is enabled, and one parses text and raises events with the numbers
 * found. None keeps a result between calls, so what comes out depends on the argument and the
 * described fields.
 */
#include "game/ui/parts/text/text_adapters.h"

#include <cmath>

#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"

namespace Game::UI {

std::string CountdownTimerFormatter::FormatDisplayStringFromTimespan(engine::TimeSpan span) const {
  // The test uses the unrounded total, so 0.9 s gives `completeText`, and so does a negative span.
  // From one second up, halves round up: 1.4 shows "1" and 1.5 shows "2".
  return span.TotalSeconds() < 1 ? completeText : std::to_string(std::llround(span.TotalSeconds()));
}

void CountdownTimerFormatter::Describe(engine::TypeOf<CountdownTimerFormatter>& type) {
  type.Base<TimerDisplayFormatter>().Field("completeText", &CountdownTimerFormatter::completeText);
}
static const engine::Registered<CountdownTimerFormatter> countdownTimerFormatter;

void AdAvailableDependentButton::WhenEnabled() {
  if (label) label->SetText(adString + rewardString);
}

void AdAvailableDependentButton::Describe(engine::TypeOf<AdAvailableDependentButton>& type) {
  type.Base<engine::Component>()
      .Field("label", &AdAvailableDependentButton::label)
      .Field("adString", &AdAvailableDependentButton::adString)
      .Field("rewardString", &AdAvailableDependentButton::rewardString);
}
static const engine::Registered<AdAvailableDependentButton> adAvailableDependentButton;

void ParseStringToNumberEventHandler::ParseString(const std::string& text) {
  // The two parses are independent, and the int event comes first. Text that neither accepts
  // raises nothing.
  if (const auto whole = engine::ParseInt(text)) onStringParsedInt.Raise(*whole);
  if (const auto number = engine::ParseFloat(text, engine::Culture::Current())) onStringParsedFloat.Raise(*number);
}

void ParseStringToNumberEventHandler::Describe(engine::TypeOf<ParseStringToNumberEventHandler>& type) {
  type.Base<engine::Component>()
      .Field("onStringParsedInt", &ParseStringToNumberEventHandler::onStringParsedInt)
      .Field("onStringParsedFloat", &ParseStringToNumberEventHandler::onStringParsedFloat)
      .Operation("ParseString", &ParseStringToNumberEventHandler::ParseString);
}
static const engine::Registered<ParseStringToNumberEventHandler> parseStringToNumberEventHandler;

}  // namespace Game::UI

/*
 * Keeps the last time span, has TimerDisplayFormatHelper write it, and hands the text first to the
 * scene event and then to the virtual hook of derived classes. Refreshing takes the same path.
 */
#include "game/localisation/formats/timer_display.h"

#include "engine/types/describe.h"

namespace Zorv::Timing {

void TimerDisplay::UpdateDisplay(engine::TimeSpan span) {
  // The clamped span is what is kept, so after -5 seconds LastTimeSpan() is zero too.
  lastTimeSpan = std::max(span, engine::TimeSpan::Zero());
  // A template set in the data counts only together with overrideDefaultTemplate.
  const std::string text = TimerDisplayFormatHelper::FormatDisplayTime(
      lastTimeSpan, overrideDefaultTemplate ? displayTemplate : TimerDisplayFormatHelper::DefaultTemplate);
  timeReadableUpdatedEvent.Raise(text);
  OnUpdateDisplay(text);
}

void TimerDisplay::RefreshDisplay() {
  if (lastTimeSpan != engine::TimeSpan::Zero()) UpdateDisplay(lastTimeSpan);
}

void TimerDisplay::Describe(engine::TypeOf<TimerDisplay>& type) {
  // The three operations share one name and differ in the argument, so an event that carries whole
  // seconds, seconds or a span can call "UpdateDisplay".
  type.Base<engine::Component>()
      .Field("overrideDefaultTemplate", &TimerDisplay::overrideDefaultTemplate)
      .Field("template", &TimerDisplay::displayTemplate)
      .Field("timeReadableUpdatedEvent", &TimerDisplay::timeReadableUpdatedEvent)
      .Operation("UpdateDisplay", [](TimerDisplay& display, int seconds) { display.UpdateDisplay(seconds); })
      .Operation("UpdateDisplay", [](TimerDisplay& display, double seconds) { display.UpdateDisplay(seconds); })
      .Operation("UpdateDisplay", [](TimerDisplay& display, engine::TimeSpan span) { display.UpdateDisplay(span); })
      .Operation("RefreshDisplay", &TimerDisplay::RefreshDisplay)
      .Operation("SetColor", &TimerDisplay::SetColor);
}
static const engine::Registered<TimerDisplay> registered;

}  // namespace Zorv::Timing

// Turns a time span into a text, for its scene event or for a class derived from it to show.
#pragma once

#include <string>

#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/localisation/formats/timer_display_format_helper.h"

namespace Zorv::Timing {

class TimerDisplay : public engine::Component {
 public:
  // A negative span shows as zero.
  void UpdateDisplay(engine::TimeSpan span);
  void UpdateDisplay(double seconds) { UpdateDisplay(engine::TimeSpan::FromSeconds(seconds)); }
  // Shows the last span again, as after a change of language, unless that was zero.
  void RefreshDisplay();
  engine::TimeSpan LastTimeSpan() const { return lastTimeSpan; }
  virtual void SetColor(engine::Color /*color*/) {}

  static void Describe(engine::TypeOf<TimerDisplay>& type);

  engine::SceneEvent<std::string> timeReadableUpdatedEvent;

 protected:
  virtual void OnUpdateDisplay(const std::string& /*text*/) {}

 private:
  bool overrideDefaultTemplate = false;
  TimerFormatDisplayTemplate displayTemplate = TimerDisplayFormatHelper::DefaultTemplate;
  engine::TimeSpan lastTimeSpan;
};

}  // namespace Zorv::Timing

// Small components that turn values into text, and text into values.
#pragma once

#include <string>

#include "engine/scene/scene_event.h"
#include "game/localisation/formats/timer_display_formatter.h"

namespace engine {
class Label;
}

namespace Game::UI {

// "91", "90", ... and a text for the last second.
class CountdownTimerFormatter : public Zorv::Timing::TimerDisplayFormatter {
 public:
  std::string FormatDisplayStringFromTimespan(engine::TimeSpan span) const override;

  static void Describe(engine::TypeOf<CountdownTimerFormatter>& type);

 private:
  std::string completeText = "Starting..";
};

// Captions an advert's button with what it is and what it gives.
class AdAvailableDependentButton : public engine::Component {
 public:
  static void Describe(engine::TypeOf<AdAvailableDependentButton>& type);

 private:
  void WhenEnabled() override;

  engine::Ref<engine::Label> label;
  std::string adString;
  std::string rewardString;
};

class ParseStringToNumberEventHandler : public engine::Component {
 public:
  // In the player's culture. A whole number raises both events.
  void ParseString(const std::string& text);

  engine::SceneEvent<int> onStringParsedInt;
  engine::SceneEvent<float> onStringParsedFloat;

  static void Describe(engine::TypeOf<ParseStringToNumberEventHandler>& type);
};

}  // namespace Game::UI

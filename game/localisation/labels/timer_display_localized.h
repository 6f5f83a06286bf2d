// Timers whose unit letters follow the player's language.
#pragma once

#include "game/localisation/formats/timer_display.h"
#include "game/localisation/labels/localized_label.h"

namespace Zorv::Localization {

class TimerDisplayLocalized : public Timing::TimerDisplay {
 public:
  static void Describe(engine::TypeOf<TimerDisplayLocalized>& type);

 protected:
  void WhenStarted() override;
  void OnUpdateDisplay(const std::string& text) override { OnAssignLocText(text); }
  virtual void OnLocLanguageChanged(const std::string& /*languageCode*/) {}
  virtual void OnAssignLocText(const std::string& text) = 0;

 private:
  void OnLanguageChanged(const std::string& languageCode);
};

// Writes the time on its textDisplay, or else on the label of the same object.
class TimerDisplayLocalizedText : public TimerDisplayLocalized, private LocalizedLabel {
 public:
  void SetColor(engine::Color color) override;

  static void Describe(engine::TypeOf<TimerDisplayLocalizedText>& type);

 protected:
  void WhenStarted() override;
  void OnAssignLocText(const std::string& text) override;
  void OnLocLanguageChanged(const std::string& languageCode) override { FollowLanguage(languageCode); }
};

}  // namespace Zorv::Localization

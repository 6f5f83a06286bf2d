/*
 * Redraws a running timer when the language changes and writes its time on a label in a fitting
 * font. TimerDisplayLocalized subscribes to the change at its start, and OnUpdateDisplay passes
 * the timer's text on to OnAssignLocText, where TimerDisplayLocalizedText sets it on the label.
 */
#include "game/localisation/labels/timer_display_localized.h"

#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_language_manager.h"

namespace Zorv::Localization {

void TimerDisplayLocalized::WhenStarted() {
  LocalizationLanguageManager::LanguageChangedAction() += {this, &TimerDisplayLocalized::OnLanguageChanged};
}

void TimerDisplayLocalized::OnLanguageChanged(const std::string& languageCode) {
  // Goes before the refresh, so that the new text meets a label that already has the new
  // language's font.
  OnLocLanguageChanged(languageCode);
  RefreshDisplay();
}

void TimerDisplayLocalized::Describe(engine::TypeOf<TimerDisplayLocalized>& type) { type.Base<Timing::TimerDisplay>(); }

void TimerDisplayLocalizedText::SetColor(engine::Color color) {
  if (engine::Label* label = EnsureInitialized(Owner())) label->SetColor(color);
}

void TimerDisplayLocalizedText::WhenStarted() {
  TimerDisplayLocalized::WhenStarted();
  // A label initialised before the start, by SetColor for example, has missed any change of
  // language since then, because the subscription is made just above.
  FollowLanguage(LocalizationLanguageManager::CurrentLanguageCode());
}

void TimerDisplayLocalizedText::OnAssignLocText(const std::string& text) {
  if (engine::Label* label = EnsureInitialized(Owner())) label->SetText(text);
}

void TimerDisplayLocalizedText::Describe(engine::TypeOf<TimerDisplayLocalizedText>& type) {
  engine::Ref<engine::Label> TimerDisplayLocalizedText::* const label = &TimerDisplayLocalizedText::textDisplay;
  type.Base<TimerDisplayLocalized>().Field("textDisplay", label);
}
static const engine::Registered<TimerDisplayLocalizedText> registered;

}  // namespace Zorv::Localization

// A component that puts a time into a label's text.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/localisation/formats/timer_display_formatter.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_manager.h"

using Zorv::Localization::LocalizationManager;

// Stands beside a Label. The time takes the place of "()" in the text.
class LocalizedFormattedTimeSpan : public engine::Component {
 public:
  // The label changes in this call alone. Nothing here listens for a change of language, so the
  // caller has to call again to show the new one.
  void UpdateText(engine::TimeSpan span) {
    // The formatter's result is wrapped as a replacement before the lookup: if it writes "2h" and
    // the text is "Ends in ()", the label reads "Ends in 2h".
    const auto time =
        LocalizationManager::GetStringReplaceFormatter(timerFormatter->FormatDisplayStringFromTimespan(span));
    Owner().Require<engine::Label>().SetText(LocalizationManager::GetText(keyLookup, time));
  }

  static void Describe(engine::TypeOf<LocalizedFormattedTimeSpan>& type) {
    type.Base<engine::Component>()
        .Field("keyLookup", &LocalizedFormattedTimeSpan::keyLookup)
        .Field("timerFormatter", &LocalizedFormattedTimeSpan::timerFormatter)
        .Operation("UpdateText", &LocalizedFormattedTimeSpan::UpdateText);
  }

 private:
  Zorv::Localization::LocalizationKeyLookup keyLookup;
  // Must be set in the scene, as UpdateText uses it unchecked.
  engine::Ref<Zorv::Timing::TimerDisplayFormatter> timerFormatter;
};
static const engine::Registered<LocalizedFormattedTimeSpan> registered;

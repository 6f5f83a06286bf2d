// Components that put a time into a label's text, and a label's text on the clipboard.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/types/copy_helper.h"
#include "game/localisation/formats/timer_display_formatter.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_manager.h"

using namespace engine;
using Zorv::Localization::LocalizationManager;

// Stands beside a Label. The time takes the place of "()" in the text.
class LocalizedFormattedTimeSpan : public Component {
 public:
  // Formats the span, wraps the result as a replacement and lets the lookup put it into the
  // localised text. Nothing is kept between calls and no clock runs here, so the caller has to
  // call again whenever the time shown should change.
  void UpdateText(TimeSpan span) {
    const auto time =
        LocalizationManager::GetStringReplaceFormatter(timerFormatter->FormatDisplayStringFromTimespan(span));
    // The label is looked up on this component's own object at each call, so there is no field for
    // it to set in the scene.
    Owner().Require<Label>().SetText(LocalizationManager::GetText(keyLookup, time));
  }

  static void Describe(TypeOf<LocalizedFormattedTimeSpan>& type) {
    // Offering UpdateText by name lets a scene connect it to an event that carries a time span.
    type.Base<Component>()
        .Field("keyLookup", &LocalizedFormattedTimeSpan::keyLookup)
        .Field("timerFormatter", &LocalizedFormattedTimeSpan::timerFormatter)
        .Operation("UpdateText", &LocalizedFormattedTimeSpan::UpdateText);
  }

 private:
  // Names the localised text that the time goes into.
  Zorv::Localization::LocalizationKeyLookup keyLookup;
  // Decides how the span is written out, so labels can share a text and still show time
  // differently.
  Ref<Zorv::Timing::TimerDisplayFormatter> timerFormatter;
};
static const Registered<LocalizedFormattedTimeSpan> localizedFormattedTimeSpan;

// Unlike the component above, this one is given its label through a field, so the label needn't be
// on the same object.
class CopyTextToClipboard : public Component {
 public:
  // Copies first and then opens the dialog, so the message appears once the text has been handed
  // over. The label's text is taken as displayed, with any time or other value already filled in.
  void OnRequestCopyToClipboard() {
    Zorv::Helper::CopyHelper::CopyTextToClipboard(textComponent->Text());
    Zorv::NativeDialog::Dialog::OpenDialog(LocalizationManager::GetText("vivuvovaze_dialog_copy_title"),
                                           LocalizationManager::GetText("vivuvovaze_dialog_copy_body"),
                                           LocalizationManager::GetText("vivuvovaze_dialog_copy_cta"));
  }

  static void Describe(TypeOf<CopyTextToClipboard>& type) {
    type.Base<Component>()
        .Field("textComponent", &CopyTextToClipboard::textComponent)
        .Operation("OnRequestCopyToClipboard", &CopyTextToClipboard::OnRequestCopyToClipboard);
  }

 private:
  Ref<Label> textComponent;
};
static const Registered<CopyTextToClipboard> copyTextToClipboard;
